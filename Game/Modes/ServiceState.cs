namespace Game.Modes;

/// <summary>Whether a mode's season is running.</summary>
public enum ServiceState { Inactive = 0, Active = 1 }
