/*
 * Names the lessons and ranks them by number, since start passes walk the values in ascending
 * order: with both waiting, FirstChest (40) starts before Fleet (60).
 */
namespace Game.Modes;

/// <summary>The scripted tutorials.</summary>
public enum TutorialType
{
    /// <summary>
    /// Stands for no lesson: lookups of progress and data return null for it.
    /// </summary>
    None = 0,
    FirstMission = 10,
    SecondMission = 20,
    ThirdMission = 21,
    DragAbility = 30,
    DragAbility2 = 31,
    AutoBattle = 32,
    FirstChest = 40,
    FourthShip = 50,
    Quest = 55,
    Fleet = 60,
    Tips = 70,
    AddExp = 80,
    Raid = 90,
    HardMission = 100,
    BlueprintPurchase = 110,
    ChallengeMode = 500,
    CrusadeMode = 510,
    ClansMode = 520,
    ArenaMode = 530,
    GrandArenaMode = 531,
    TitanBattleMode_OLD = 540,
    ShipGraveyardMode = 550,
    FlappyMode = 560,
    FlappyMode_Finish = 561,
    TitanBattleMode = 570,
    DestroyerMode = 580,
}
