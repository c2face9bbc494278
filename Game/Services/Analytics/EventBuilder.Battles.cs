/*
 * Writes the battle part of an analytics event: type, number, fleets, waves and outcome.
 * SetBattleTypeInfo reads the state of the mode being played, while SetRadarTypeInfo reads the
 * current battle instance and, for the campaign, the last active mission. Both end in SetType and
 * SetNumber, often through the same helpers. The setters change this builder and return it, so
 * calls can be chained or their result dropped. Where the game has no data, a field is left out or
 * gets a fallback number.
 */
namespace Game.Services;

// Which battle it is, and who fights it.
public sealed partial class EventBuilder
{
    public const string BATTLE_TYPE = "battle_type", BATTLE_NUMBER = "battle_number";

    private const string BATTLE_RESULT = "battle_result";
    /// <summary>
    /// Joins episode and mission into one number: mission 7 of episode 3 becomes 307. Numbers of
    /// different episodes stay apart only while missions count below 100.
    /// </summary>
    internal const int MISSIONS_PER_EPISODE = 100;
    /// <summary>
    /// Sent when the number can't be determined; the counted numbers start at 1, so it can't be
    /// mistaken for one.
    /// </summary>
    private const int UNKNOWN_NUMBER = -1;

    /// <summary>Events tell of a battle only when it belongs to a mode.</summary>
    public static bool IsValidBattleType(BattleType type) => type is not (BattleType.Unknown or BattleType.Custom);

    /// <summary>
    /// Null for an empty slot and for a module without base data, so that GetShip can keep the
    /// slot's place.
    /// </summary>
    public static Dictionary<string, object?>? GetModule(ModuleBase? module) => module?.BaseData == null
        ? null
        : new Dictionary<string, object?> { ["id"] = module.Id, ["level"] = module.Level, ["rank"] = module.Rank };

    /// <summary>
    /// The position in "modules" tells the slot: active, passive, auto, protection. Empty slots
    /// stay as null; dropping them would shift the others.
    /// </summary>
    public static Dictionary<string, object?> GetShip(IUnitInstance unit) => new()
    {
        ["id"] = unit.Id,
        ["level"] = unit.Level,
        ["rank"] = unit.RankEx,
        ["modules"] = new[]
        {
            GetModule(unit.ActiveModule), GetModule(unit.PassiveModule), GetModule(unit.AutoModule), GetModule(unit.ProtectionModule),
        },
    };

    /// <summary>
    /// The list is filled at once, so a lazy sequence is run through here and not when the event is
    /// written.
    /// </summary>
    public static List<Dictionary<string, object?>> GetShips(IEnumerable<Unit> units) => [.. units.Select(unit => GetShip(unit.Instance))];

    public EventBuilder SetEnemyShips(IEnumerable<Unit> units) => SetValue("enemy_ships", GetShips(units));

    public EventBuilder SetWavesTotal(int count) => SetValue("waves_total", count);

    public EventBuilder SetWaveCurrent(int number) => SetValue("wave_current", number);

    public EventBuilder SetBattleTime(long milliseconds) => SetValue("battle_time", milliseconds);

    /// <summary>
    /// The four values go out without keys, so their order is the format and a reader knows them
    /// only by position.
    /// </summary>
    public EventBuilder SetBattleStats(uint damageDealt, uint damageReceived, int playerShipsDestroyed, int enemyShipsDestroyed) =>
        SetValue("battle_stats", new object[] { damageDealt, damageReceived, playerShipsDestroyed, enemyShipsDestroyed });

    /// <summary>
    /// Null and any other result leave the event without this field.
    /// </summary>
    public EventBuilder SetBattleResult(RoundEndType? result) => result switch
    {
        RoundEndType.Victory => SetValue(BATTLE_RESULT, "victory"),
        RoundEndType.Defeat => SetValue(BATTLE_RESULT, "defeat"),
        RoundEndType.Quit => SetValue(BATTLE_RESULT, "quit"),
        _ => this,
    };

    /// <summary>Names the running battle as the player knows it: by mode, and by its number there.</summary>
    public EventBuilder SetBattleTypeInfo(BattleType type) => type switch
    {
        BattleType.Campaign_Mission => SetMission(),
        BattleType.Mine => SetType("mine").SetValue("episode", EpisodeData.Get(Me.Mines.BattleEpisodeId)?.GetNumber() ?? 0),
        BattleType.Dreadnought => SetType("dreadnought"),
        BattleType.Crusade => SetCrusade(),
        BattleType.Challenge => SetChallenge(),
        BattleType.Arena => SetArena(),
        BattleType.Titan => SetType("boss"),
        BattleType.GrandArena => SetType("grand_arena"),
        BattleType.ClanBoss => SetType("clan_boss"),
        BattleType.ClanWar => SetType("clan_war"),
        BattleType.Destroyer => SetType("destroyer").SetValue("try_count", Inventory.GetResource(CurrencyType.DestroyerTry))
            .SetValue("global_wave", Me.Destroyer.GlobalWaveLevel).SetValue("max_waves", Me.Destroyer.MaxWavesCompleted),
        _ => this,
    };

    /// <summary>The same after the battle, on the screen of its trophies.</summary>
    public EventBuilder SetRadarTypeInfo()
    {
        // Also ends here while there is no GameCore, since null doesn't equal Battle.
        if (GameCore.Instance?.GameState != GameState.Battle)
            return this;
        if (BattleCore.BattleInstance is not { } battle)
        {
            KzLog.Warning("BattleInstance is null");
            return this;
        }

        switch (battle.Type)
        {
            // The guard lets a missing mission fall to the next label, which only logs. A mission
            // without a number sets nothing, as the returned bool is ignored.
            case BattleType.Campaign_Mission when Campaign.LastActiveMission is { } mission:
                SetMission(mission, Campaign.LastActiveDifficulty);
                break;
            case BattleType.Campaign_Mission:
                KzLog.Error("Active mission is null");
                break;
            case BattleType.Crusade:
                SetCrusade();
                break;
            case BattleType.Challenge:
                SetChallengeNumber();
                break;
            case BattleType.Arena when Me.ArenaState is { } arena:
                // Counted from 1 in the event: an ActiveBattleNumber of 0 is sent as 1.
                SetType("arena").SetValue("season_id", arena.ActiveSeasonNumber).SetNumber(arena.ActiveBattleNumber + 1);
                break;
        }

        return this;
    }

    /// <summary>False for a mission without a number of its own; nothing is set then.</summary>
    internal bool SetMission(MissionData mission, MissionDifficulty difficulty)
    {
        // Without an episode the number is the mission's alone, 7 instead of 307.
        int episode = mission.Episode?.GetNumber() ?? 0;
        if (mission.IsMain)
        {
            // Every difficulty except Normal is reported as elite.
            SetType(difficulty == MissionDifficulty.Normal ? "campaign_main" : "campaign_elite")
                .SetNumber(episode * MISSIONS_PER_EPISODE + mission.GetMainNumber());
            return true;
        }

        // A side mission borrows the number of the mission before it: after mission 7 of episode 3
        // it is 307 too, and only the battle type tells the two apart. Without a predecessor there
        // is nothing to borrow.
        if (!mission.IsSide || MissionStorage.Instance.GetPrev(mission) is not { } previous)
            return false;
        SetType("campaign_side").SetNumber(episode * MISSIONS_PER_EPISODE + previous.GetMainNumber());
        return true;
    }

    internal EventBuilder SetUnknownBattle(string type) => SetType(type).SetNumber(UNKNOWN_NUMBER);

    internal EventBuilder SetType(string type) => SetValue(BATTLE_TYPE, type);

    internal EventBuilder SetNumber(int number) => SetValue(BATTLE_NUMBER, number);

    private EventBuilder SetMission()
    {
        if (Campaign.ActiveMission is not { } mission)
        {
            KzLog.Warning("Active mission is null");
            return this;
        }

        if (!SetMission(mission, Campaign.ActiveDifficulty))
            return this;
        // At the start the event carries the stars from the player's statistics for this
        // difficulty; once the battle has ended with a result, it carries that result's stars. In
        // between, only type and number are set.
        if (BattleCore.State == BattleCore.StateType.Starting)
            return SetValue("max_stars", Me.GetMissionStats(mission).GetStats(Campaign.ActiveDifficulty).Stars);
        return BattleCore.BattleInstance is { State: BattleInstanceState.IdleEnd, Result: { } result }
            ? SetValue("stars_achived", result.Stars)
            : this;
    }

    /// <summary>
    /// Stages are sent counted from 1. A missing service or instance counts as stage 0 and is
    /// therefore sent as 1.
    /// </summary>
    private EventBuilder SetCrusade() =>
        SetType("crusade").SetNumber((CrusadeService.Instance?.GetCurrentInstance()?.CurrentStage ?? 0) + 1);

    private EventBuilder SetChallenge()
    {
        SetChallengeNumber();
        // Type and number are already set at this point, so without an active challenge only the
        // id is missing.
        return Challenge.Instance.ActiveChallenge is { } challenge ? SetValue("id", challenge.Id) : this;
    }

    /// <summary>
    /// The number is the enum value of the difficulty plus one, so reordering that enum would
    /// change what is sent.
    /// </summary>
    private EventBuilder SetChallengeNumber() =>
        SetType(Challenge.CurrentMode == Challenge.Mode.ShipGraveyard ? "ship_graveyard" : "trial")
            .SetNumber((int)Challenge.Instance.ActiveDifficulty + 1);

    private EventBuilder SetArena()
    {
        if (ArenaState.Instance is not { } arena)
            return SetUnknownBattle("arena");
        // The streak is limited to the last step and then counted from 1: with a maximum of 5, a
        // streak of 0 gives 1, 4 gives 5 and 7 also gives 5. The inner Max keeps the upper limit
        // at 0 or more, because Math.Clamp throws when it lies below the lower one.
        int number = ArenaStateObserverTask.IsValidData && ArenaStateObserverTask.HasEnemy
            ? Math.Clamp(ArenaStateObserverTask.ArenaInfo!.StreakLength, 0, Math.Max(arena.GetMaxStreak() - 1, 0)) + 1
            : UNKNOWN_NUMBER;
        return SetType("arena").SetValue("season_id", arena.ActiveSeasonNumber).SetValue("pick_id", arena.PickNumber)
            .SetValue("try_count", arena.BattleNumber).SetNumber(number);
    }
}
