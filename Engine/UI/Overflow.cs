/*
 * Lists four choices; a field left unset holds Shrink, value 0.
 */
namespace Engine;

public enum Overflow { Shrink, Clamp, ResizeFreely, ResizeHeight }
