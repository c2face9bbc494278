// Shell: the series of battles, lives and the season.
namespace Game.Modes;

/// <summary>What the player record keeps of the grand arena.</summary>
public sealed class GrandArenaState
{
    public enum ResultType { None = 0, Repick = 1, Victory = 2, Defeat = 3, Pending = 4, Draw = 5 }

    public static GrandArenaState? Instance => PlayerData.WorkingCopy?.GrandArenaState;
    public static GrandArenaConfig ArenaConfig => GeneralData.Current.GrandArenaConfig;

    [Member(1), Key("result")] public ResultType Result { get; set; }

    public PlayerLeaderboardInfo? SelectedPlayer { get; set; }
    public bool IsBattleActive { get; set; }
    public int BattleNumber { get; set; }
    public int NumberOfDecks { get; set; }
    public int VictoryCount { get; set; }
    public int DefeatCount => BattleNumber - VictoryCount;
    public int LastRank { get; set; }
    public ResultType LastResult { get; set; }

    public static int GetNumberOfDecksByRank(int rank) => Math.Min((int)ArenaConfig.GetData(rank).Type + 1, HeroCollection.GRAND_ARENA_DECK_COUNT);

    public bool Start() => false;

    public bool StartNextBattle() => false;
}
