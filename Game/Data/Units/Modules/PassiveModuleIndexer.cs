namespace Game.Data;

/// <summary>Which of a unit's passive abilities a passive module kind drives.</summary>
public static class PassiveModuleIndexer
{
    public static int GetModuleIndex(ModuleType moduleType) => moduleType switch
    {
        ModuleType.Passive => 0,
        ModuleType.Passive2 => 1,
        ModuleType.Passive3 => 2,
        _ => throw new KeyNotFoundException($"{moduleType} is not a passive module"),
    };
}
