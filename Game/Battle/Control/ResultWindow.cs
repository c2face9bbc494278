namespace Game.Battle;

/// <summary>The window that follows a battle, how long it waits for the last explosion, and the music that then begins.</summary>
public sealed record ResultWindow(Type WindowType, Func<WindowTask> CreateTask, float Wait = 0, MusicType Music = MusicType.Unknown)
{
    private const float TITAN_DEATH_TIME = 7;

    /// <summary>Null after a quit, which shows none.</summary>
    public static ResultWindow? For(BattleResult result) => result.EndType switch
    {
        BattleEndType.Victory => BattleCore.GetMode(result.BattleType).Look.AfterVictory(result),
        BattleEndType.Defeat => BattleCore.GetMode(result.BattleType).Look.AfterDefeat(result),
        _ => null,
    };

    /// <param name="setUp">Is given the window before it opens. Without it, the window is only told the result.</param>
    public static ResultWindow Of<T>(Action<T>? setUp = null) where T : DebriefingWindow =>
        new(typeof(T), () => new WindowTask<T>(setUp ?? BattleCore.SetUpDebriefing));

    /// <summary>The window of modes that have none of their own.</summary>
    public static ResultWindow PlainVictory(bool showPlayerExperience) => Of<VictoryDebriefingWindow_Default>(window =>
    {
        BattleCore.SetUpDebriefing(window);
        window.ShowPlayerExperienceReward = showPlayerExperience;
    });

    public void Show()
    {
        WindowStack.Instance?.Push(CreateTask());
        if (Music == MusicType.Unknown)
            return;

        MusicManager.Stop();
        MusicManager.Play(Music);
    }

    /// <summary>Opens when the titan has burnt out.</summary>
    public ResultWindow AfterTitanDeath() => this with { Wait = TITAN_DEATH_TIME, Music = MusicType.Battle_Victory };

    /// <summary>Waits only when the beaten boss dies as slowly as a titan.</summary>
    public ResultWindow AfterBossDeath(BattleResult result) =>
        result.BattleInstance?.GetBossUnit()?.HasTag(UnitTags.Type.TitanDeathAnim) == true ? AfterTitanDeath() : this;
}
