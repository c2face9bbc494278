namespace Game.Battle;

/// <summary>What a battle is fought for.</summary>
public enum BattleType
{
    Unknown = 0,
    Custom = 1,
    Campaign_Mission = 2,
    Mine = 3,
    Space = 4,
    Inferno = 5,
    Dreadnought = 6,
    Crusade = 7,
    Challenge = 8,
    Arena = 9,
    Titan = 10,
    GrandArena = 11,
    ClanBoss = 12,
    ClanWar = 13,
    Destroyer = 14,
    ImmortalBoss = 15,
    ProfileDefense = 16,
}

/// <summary>How a battle ended for the player.</summary>
public enum BattleEndType { Victory = 0, Defeat = 1, Quit = 2 }

/// <summary>Rules that go by the type of a battle.</summary>
public static class BattleTypeExtension
{
    /// <summary>Whether damage and kills count for no quest.</summary>
    public static bool SkipBattleEvents(this BattleType type) => type == BattleType.ProfileDefense;
}
