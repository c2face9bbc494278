namespace Game.Core;

/// <summary>The three passive types name a unit's first, second and third passive ability; one module serves them all.</summary>
public enum ModuleType { Auto = 0, Active = 1, Passive = 2, Protection = 3, Passive2 = 4, Passive3 = 5 }
