namespace Game.Modes;

/// <summary>Why a space adventure ended.</summary>
public enum SpaceAdventureEndTrigger { Unknown = 0, ShipDestroyed = 1, TimeIsUp = 2, ExitPointReached = 3, ManualExit = 4 }
