/*
 * Names three choices; a field of this type starts as None.
 */
namespace Engine;

public enum ClickMode { None, Always, SmallMovement }
