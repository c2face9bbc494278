/*
 * Keeps the saved runs and routes calls to them. Init registers the battle mode, lets each stored
 * run listen for the start of a day, and then tries to move an older record over. CurrentMode
 * decides which run GetCurrentInstance returns, and through it which one receives a battle's data,
 * reward and result. The listening and restarting calls go to all stored runs, whichever is
 * current.
 */
namespace Game.Modes;

/// <summary>The player's crusades, one of each kind, and which of them is played.</summary>
public sealed class CrusadeService : IListeningSection, IRestartingSection
{
    public enum Mode { None = 0, Normal = 1, Event = 2 }

    public static CrusadeService? Instance => PlayerData.WorkingCopy?.CrusadeService;

    [Member(1), Key("crusade_states")] public List<CrusadeBase> CrusadeStates { get; set => field = value ?? []; } = [];
    [Member(2), Key("is_crusade_transferred_to_new_format")] public bool IsCrusadeTransferredToNewFormat { get; set; }
    /// <summary>
    /// Also read by GetCurrentConfigAndLeague when a run has no variant yet, so change it before
    /// asking a run for its stages.
    /// </summary>
    [Member(3), Key("current_mode")] public Mode CurrentMode { get; set; } = Mode.Normal;

    /// <summary>Makes the run on first use.</summary>
    public CrusadeBase GetInstance<T>() where T : CrusadeBase, new()
    {
        if (CrusadeStates.OfType<T>().FirstOrDefault() is { } known)
            return known;

        var run = new T();
        // The service's Init reaches only the runs stored at that time. One made later has to
        // subscribe here, or it would miss the start of the day.
        run.Init();
        CrusadeStates.Add(run);
        return run;
    }

    /// <summary>Null when none is chosen.</summary>
    public CrusadeBase? GetCurrentInstance() => CurrentMode switch
    {
        Mode.Normal => GetInstance<RegularCrusade>(),
        Mode.Event => GetInstance<EventCrusade>(),
        _ => null,
    };

    public void Init()
    {
        BattleCore.Modes[BattleType.Crusade] = new BattleMode();
        // A run unsubscribes before it subscribes, so a repeated Init does not make it handle a
        // day twice.
        CrusadeStates.ForEach(run => run.Init());
        // Once true, the flag keeps a later start from copying the old record over newer progress.
        if (!IsCrusadeTransferredToNewFormat)
            IsCrusadeTransferredToNewFormat = TryTransferCrusadeToNewFormat();
    }

    public void StopListening() => CrusadeStates.ForEach(run => run.StopListening());

    public void OnRestart() => CrusadeStates.ForEach(run => run.OnRestart());

    public void CheckAndRestart() => CrusadeStates.ForEach(run => run.CheckAndRestart());

    /// <summary>Moves the single run that older records have. False where there is none, so that the next start tries again.</summary>
    public bool TryTransferCrusadeToNewFormat()
    {
        // The regular run is made here even if there turns out to be nothing to move.
        CrusadeBase target = GetInstance<RegularCrusade>();
        if (PlayerData.Current.Crusade is not { } old)
            return false;

        // The old run goes to the event only if it belonged to one and a crusade event is live
        // now; otherwise the regular run takes it.
        if (old.EventData.IsActive && GameplayEvents.GetActiveEvents(EventType.Crusade, EventActivity.Crusade).Count > 0)
            target = GetInstance<EventCrusade>();
        old.CopyTo(target);
        return true;
    }

    /// <summary>Hands battles over to the run that is played.</summary>
    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new CrusadeLook();

        /// <summary>
        /// Looked up anew at each call, so it follows a change of mode. With no current run, the
        /// calls do nothing and the reward is null.
        /// </summary>
        private static CrusadeBase? Current => Instance?.GetCurrentInstance();

        public void OnInstanceCreated(BattleInstance battle) => Current?.ApplySavedData(battle);

        public BattleReward? GetReward(BattleResult result) => Current?.GetCurrentStageReward();

        public void ProcessResult(BattleResult result) => Current?.ProcessBattleResult(result);

        public void OnLeft() => Instance?.OnRestart();
    }
}
