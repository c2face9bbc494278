namespace Game.Data;

/// <summary>How often a special pack can be bought.</summary>
public enum SpecialPackTypes { Daily = 0, Weekly = 1 }
