namespace Game.Core;

/// <summary>The player's fleets, one for each kind of battle. Saved as numbers.</summary>
public enum HeroDeckType
{
    Campaign = 0,
    Crusade = 1,
    Arena = 2,
    Titan = 8,
    ImmortalEventBoss = 9,
    PlayerProfileDefense = 10,
    PlayerProfileDefenseBattle = 11,
    ClanWar = 16,
    ClanWar_Def = 17,
    EventCrusade = 20,
    GrandArena_Attack1 = 100,
    GrandArena_Attack2 = 101,
    GrandArena_Attack3 = 102,
    GrandArena_Defense1 = 110,
    GrandArena_Defense2 = 111,
    GrandArena_Defense3 = 112,
    ClanBoss_1 = 120,
    ClanBoss_2 = 121,
    ClanBoss_3 = 122,
    ClanBoss_4 = 123,
    Invalid = int.MaxValue,
}
