/*
 * Chooses how symbols show; with None, TextCursor reads their tokens as characters.
 */
namespace Engine;

public enum SymbolStyle { None, Normal, Colored }
