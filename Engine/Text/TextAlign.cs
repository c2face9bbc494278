/*
 * Names how lines may lie across a TextSetup's width; Left is its default.
 */
namespace Engine;

public enum TextAlign { Automatic, Left, Center, Right, Justified }
