namespace Game.Modes;

/// <summary>After which time activity points are reset.</summary>
public enum QuestActivityTypes { Daily = 0, Weekly = 1 }
