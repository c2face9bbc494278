namespace Game.Data;

/// <summary>How the aiming cursor snaps to ships.</summary>
public enum CursorLockType { NoLock = 0, LockHelp = 10, LockOnly = 20, Predefined = 30 }

/// <summary>Which ships the cursor may lock on.</summary>
public enum CursorLockFilter { None = 0, Ally = 10, AllyExceptCaster = 11, Enemy = 20, Self = 30, Any = int.MaxValue }

/// <summary>The shape of the cursor.</summary>
public enum CursorType { None = 0, Point = 10, LineFirst = 20, LineAll = 22, AoeFirst = 30, AoePoint = 32, Invisible = 40, Custom = 50 }

/// <summary>What the camera does while the player aims.</summary>
public enum CursorCamera { Dinamic = 0, Focused = 10 }

/// <summary>Where on a ship an effect is fastened.</summary>
public enum EffectAnchorType { None = 0, Top = 1, Center = 2, Bottom = 3, RecieverPoint = 4 }
