namespace Game.Battle;

// The end of a battle: reward, hand-over to the mode, save, result window.
public static partial class BattleCore
{
    private const int RESULT_WAIT_TWEEN_ID = 6600;
    private const int SILVER_ITEM_ID = 11490;
    private const int PLAYER_EXPERIENCE_ITEM_ID = 14727;

    private static BattleResult Result => BattleInstance?.Result ?? throw new InvalidOperationException("The battle has no result");

    /// <summary>Attaches the reward that is due. A mode that fails to name it costs the reward, not the end of the battle.</summary>
    public static void SetupReward(BattleResult result)
    {
        if (result.BattleInstance is { } battle && battle.Type != result.BattleType)
            KzLog.Error($"Battle type mistmatch: {battle.Type} vs {result.BattleType}");

        BattleReward? reward = null;
        Attempt("The reward", () => reward = GetReward(result));
        if (reward != null)
            result.SetReward(reward);
    }

    /// <summary>
    /// Hands the result over, saves, and shows the result window. Each step is reached whatever became of the one before,
    /// and nothing is shown as done before it is saved.
    /// </summary>
    public static void OnFinish()
    {
        if (!Expect(StateType.Run, "OnFinish battle state"))
            return;

        State = StateType.WaitForEnd;
        Attempt("The hand-over", () => ProcessResult(Result));
        Attempt("The save", Save);
        Attempt("The result window", () => ShowResult(Result));
    }

    public static void ProcessResult(BattleResult result)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (PlayerData.WorkingCopy is { } player)
            player.VictoryCount = ContinueStreak(player.VictoryCount, result.EndType);
        if (result.BattleInstance is { } battle)
            SendEvents(result, battle);

        GetMode(result.BattleType).ProcessResult(result);
    }

    public static void OnShowVictoryDebriefing(VictoryDebriefingWindow w) => SetUpDebriefing(w);

    public static void OnShowDefeatDebriefing(DefeatDebriefingWindow w) => SetUpDebriefing(w);

    /// <summary>Grants the waiting trophies. It runs again whenever the window returns to the top, and then finds none.</summary>
    public static void OnCampaignShowVictoryDebriefing(CampaignVictoryDebriefingWindow w)
    {
        SetUpDebriefing(w);
        List<SecureItemPack> items = TrophiesState.Instance.AddAllItemsToInventory();
        BattleReward reward = Result.Reward ?? new BattleReward();
        items.AddRange(reward.Items.Where(pack => pack.ItemData is AddExpData).Select(pack => pack.Clone()));
        items.Add(new SecureItemPack(SILVER_ITEM_ID, reward.GetSilver()));
        items.Add(new SecureItemPack(PLAYER_EXPERIENCE_ITEM_ID, reward.PlayerExperience));
        items.Reverse();
        w.Items = items;
        w.CanWatchAds = TrophiesState.Instance.CanWatchAd;
    }

    internal static void SetUpDebriefing(DebriefingWindow window)
    {
        if (window.BattleResult != Result)
            window.ForgetBattle();
        window.BattleResult = Result;
        window.OnContinue = Leave;
    }

    /// <returns>Null, which is what the battle pays.</returns>
    internal static BattleReward? ReportMissingCase(BattleResult result)
    {
        KzLog.Error($"Case for {result.BattleInstance?.Type ?? result.BattleType} not implemented");
        return null;
    }

    private static BattleReward? GetReward(BattleResult result)
    {
        IBattleMode mode = GetMode(result.BattleType);
        return result.EndType == BattleEndType.Victory || mode.PaysForDefeat ? mode.GetReward(result) : null;
    }

    /// <summary>Victories in a row count up from 1, defeats down from -1.</summary>
    private static int ContinueStreak(int streak, BattleEndType end) => end switch
    {
        BattleEndType.Victory => Saturating.Add(Math.Max(streak, 0), 1),
        BattleEndType.Defeat => Saturating.Add(Math.Min(streak, 0), -1),
        _ => streak,
    };

    private static void SendEvents(BattleResult result, BattleInstance battle)
    {
        var kills = new KillUnitsEvent(battle.GetAllDefenders(), battle.GetAllAgressors());
        if (!result.BattleType.SkipBattleEvents())
        {
            GameEventManager.SendEvent(new ToDamageInBattleEvent(battle));
            GameEventManager.SendEvent(kills);
        }

        int? opponentId = result.BattleType == BattleType.ProfileDefense ? PlayerData.WorkingCopy?.ProfileBattleState.LastOpponentId : null;
        GameEventManager.SendEvent(new CompleteBattleEvent(result, battle, kills, opponentId ?? -1));
    }

    private static void Save()
    {
        if (DataSync.IsInit)
            DataSync.LocalSaveAll();
        LocalSettings.Instance.Save();
    }

    private static void ShowResult(BattleResult result)
    {
        if (ResultWindow.For(result) is not { } window)
        {
            Leave();
            GetMode(result.BattleType).Look.AfterQuit(result);
        }
        else if (window.Wait > 0)
            KzTween.Custom(RESULT_WAIT_TWEEN_ID, window.Wait, ignoreTimeScale: true, onComplete: window.Show);
        else
            window.Show();
    }

    // A battle without a scene was never a game state, so there is none to leave.
    private static void Leave()
    {
        if (GameCore.Instance?.GameState == GameState.Battle)
            GameStateTransitionTask.Start(GameState.Context_PreviousState);
    }

    private static void Attempt(string what, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            KzLog.Error($"{what} of a {Type} battle failed: {error}");
        }
    }
}
