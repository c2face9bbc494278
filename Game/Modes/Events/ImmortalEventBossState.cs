// Shell: resets, rewards, buffs and battles.
namespace Game.Modes;

/// <summary>The player's tries against the boss of a live event.</summary>
public sealed class ImmortalEventBossState : IGameplayState<ImmortalEventBossConfig>, ILimitedListElement, IStateTryAccess
{
    public const BattlePos BossUnitBattlePos = BattlePos.Front;

    public const string ID = "id";
    public const string BUFF_LEVEL = "buffLevel";
    public const string TRY_HANDLER = "try_handler";
    public const string BANNED_PLAYER_UNITS = "p_bannedUnits";
    public const string PLAYER_UNITS = "p_units";
    public const string RESET_TIMESTAMP = "reset_timestamp";

    [Member(0), Key(ID)] public string Id { get; set; } = "";
    [Member(1), Key(BUFF_LEVEL)] public int BuffLevel { get; set; }
    [Member(2), Key(TRY_HANDLER)] public PurchasableTryHandler TryHandler { get; set; } = new();

    /// <summary>The ships that have fought since the last reset.</summary>
    [Member(4), Key(BANNED_PLAYER_UNITS)] public List<int> BannedPlayerUnits { get; set => field = value ?? []; } = [];

    [Member(5), Key(PLAYER_UNITS)] public List<UnitInfo> PlayerUnits { get; set => field = value ?? []; } = [];
    [Member(6), Key(RESET_TIMESTAMP)] public long ResetTimestamp { get; set; }

    public int TriesLeft => TryHandler.TriesLeft;

    public int AdditionalTriesLeft => TryHandler.AdditionalTriesLeft;

    public static int GetBossUnitId() => MobData.Exist(MobStorage.Const.JollyRodgerId) ? MobStorage.Const.JollyRodgerId : MobStorage.Const.TitanId;

    public void InitializeMetaGameplay(ImmortalEventBossConfig config) => TryHandler.TryContainer = config.PurchasableTrySource.Clone();

    public void AddTry(int amount) => TryHandler.AddTryFromExternalSource(amount);

    public UnitInfo? GetPlayerUnit(int id) => PlayerUnits.Find(unit => unit.Id == id);

    public void UpdateDeck() => BannedPlayerUnits.ForEach(id => PlayerData.Current.HeroCollection.ImmortalEventBossBattle.RemoveByHeroId(id));

    public bool TryStartBattle() => false;
}
