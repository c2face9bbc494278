namespace Game.Battle;

/// <summary>The window that follows a battle, how long it waits for the last explosion, and the music that then begins.</summary>
public sealed record ResultWindow(Type WindowType, Func<WindowTask> CreateTask, float Wait = 0, MusicType Music = MusicType.Unknown)
{
    private const float TITAN_DEATH_TIME = 7;
    private const float DESTROYER_DEATH_TIME = 2;

    /// <summary>Null after a quit, which shows none.</summary>
    public static ResultWindow? For(BattleResult result) => result.EndType switch
    {
        BattleEndType.Victory => AfterVictory(result),
        BattleEndType.Defeat => AfterDefeat(result),
        _ => null,
    };

    public void Show()
    {
        WindowStack.Instance?.Push(CreateTask());
        if (Music == MusicType.Unknown)
            return;

        MusicManager.Stop();
        MusicManager.Play(Music);
    }

    private static ResultWindow AfterVictory(BattleResult result) => result.BattleType switch
    {
        BattleType.Campaign_Mission => Of<CampaignVictoryDebriefingWindow>(BattleCore.OnCampaignShowVictoryDebriefing),
        BattleType.Mine => Of<MineDebriefingWindow>(),
        BattleType.Space => DefaultVictory(showPlayerExperience: true).AfterTitanDeath(DiesLikeATitan(result)),
        BattleType.Inferno => Of<InfernoVictoryDebriefingWindow>(),
        BattleType.Dreadnought or BattleType.Challenge => DefaultVictory(showPlayerExperience: false),
        BattleType.Crusade => Of<CrusadeDebriefingWindow>(),
        BattleType.Arena => Of<ArenaDebriefingWindow>(),
        BattleType.Titan => Of<DebriefingWindow_Titan>().AfterTitanDeath(true),
        BattleType.GrandArena => Of<GrandArenaDebriefingWindow>(),
        BattleType.ClanBoss => Of<DebriefingWindow_ClanBoss>().AfterTitanDeath(DiesLikeATitan(result)),
        BattleType.ClanWar => Of<ClanWarDebriefingWindow>(),
        BattleType.Destroyer => Destroyer(result),
        BattleType.ImmortalBoss => Of<DebriefingWindow_ImmortalBoss>(),
        BattleType.ProfileDefense => Of<DebriefingWindow_ProfileBattle>(),
        _ => Of<VictoryDebriefingWindow>(BattleCore.OnShowVictoryDebriefing),
    };

    private static ResultWindow AfterDefeat(BattleResult result) => result.BattleType switch
    {
        BattleType.Titan => Of<DebriefingWindow_Titan>(),
        BattleType.GrandArena => Of<GrandArenaDebriefingWindow>(),
        BattleType.ClanBoss => Of<DebriefingWindow_ClanBoss>(),
        BattleType.Destroyer => Destroyer(result) with { Wait = DESTROYER_DEATH_TIME, Music = MusicType.Battle_Defeat },
        BattleType.ImmortalBoss => Of<DebriefingWindow_ImmortalBoss>(),
        BattleType.ProfileDefense => Of<DebriefingWindow_ProfileBattle>(),
        _ => Of<DefeatDebriefingWindow>(BattleCore.OnShowDefeatDebriefing),
    };

    private static ResultWindow DefaultVictory(bool showPlayerExperience) => Of<VictoryDebriefingWindow_Default>(window =>
    {
        BattleCore.SetUpDebriefing(window);
        window.ShowPlayerExperienceReward = showPlayerExperience;
    });

    private static ResultWindow Destroyer(BattleResult result) => Of<DestroyerDebriefingWindow>(window =>
    {
        BattleCore.SetUpDebriefing(window);
        window.WavesCompleted = (result.BattleInstance?.DefenderIndex ?? 0) + (result.EndType == BattleEndType.Victory ? 1 : 0);
    });

    private static ResultWindow Of<T>(Action<T>? setUp = null) where T : DebriefingWindow =>
        new(typeof(T), () => new WindowTask<T>(setUp ?? BattleCore.SetUpDebriefing));

    private static bool DiesLikeATitan(BattleResult result) =>
        result.BattleInstance?.GetBossUnit()?.HasTag(UnitTags.Type.TitanDeathAnim) == true;

    private ResultWindow AfterTitanDeath(bool dies) =>
        dies ? this with { Wait = TITAN_DEATH_TIME, Music = MusicType.Battle_Victory } : this;
}
