// Shell: the saved members, the server's war, repairs and battles.
namespace Game.Modes;

/// <summary>The player's part in a clan war.</summary>
public sealed class ClanWarState
{
    public enum Phase
    {
        Invalid = 0,
        PlayerSkip = 1,
        ClanSkip = 2,
        WaitingForUpdate = 3,
        Phase1 = 4,
        PostPhase1 = 5,
        Phase2 = 6,
        PostPhase2 = 7,
        SeasonChange = 8,
        NotStarted = 9,
    }

    public static ClanWarState? Instance => PlayerData.WorkingCopy?.ClanWar;
    public Phase Current { get; set; }
    public List<UnitInfo> PlayerUnits { get; set; } = [];
    public List<PlayerInfo> Enemies { get; set; } = [];
    public int EnemyIndex { get; set; }

    /// <summary>Who defends the stage that is fought over; null while nobody knows.</summary>
    public IReadOnlyList<PlayerInfo>? CurrentStageDefenders => null;

    public int AllyScore { get; set; }
    public int EnemyScore { get; set; }
    public int AllyScoresBeforeBattle { get; set; }
    public int EnemyScoresBeforeBattle { get; set; }

    public PlayerInfo? GetEnemy(int index) => Enemies.ElementAtOrDefault(index);

    public UnitInfo? GetSavedPlayerUnit(int id) => PlayerUnits.Find(unit => unit.Id == id);

    public void UpdateDeck() =>
        PlayerUnits.FindAll(unit => unit.Health01 <= 0).ForEach(lost => PlayerData.Current.HeroCollection.ClanWarDeck.RemoveByHeroId(lost.Id));

    public void OnRepairShip(int id, Action onRefresh)
    {
        if (PlayerUnits.RemoveAll(unit => unit.Id == id && unit.Health01 <= 0) > 0)
            onRefresh();
    }

    public bool StartBattle() => false;
}
