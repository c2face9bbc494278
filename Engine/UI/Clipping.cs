/*
 * Both values are written out, so reordering the members changes neither.
 */
namespace Engine;

public enum Clipping { None = 0, Soft = 3 }
