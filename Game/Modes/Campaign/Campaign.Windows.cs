namespace Game.Modes;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public static partial class Campaign
{
    private const float LAMP_SECONDS = 3;

    /// <summary>Towards the next mission, when the map is open again.</summary>
    private static void TurnShipOnMap() => EpisodeMap.AutoRotateShip = true;

    /// <summary>
    /// Whoever sets out for a mission has given up what he came to the map for. It would lead his ship off after the battle, perhaps into
    /// the episode that he has just opened, and what this one has to say would go unheard.
    /// </summary>
    private static void ForgetErrand() => EpisodeMap.TransitionType = EpisodeMap.TransitionTypes.None;

    private static void Tell(int dialogId) => ModalWindowManager.Instance.AddStoryWindowTask(dialogId);

    /// <summary>
    /// The last mission of an episode lights its Lamp. That burns for a while before anybody speaks, and a hasty tap must not lead away
    /// meanwhile: words that wait are dropped with the map.
    /// </summary>
    private static IEnumerator WatchLamp()
    {
        var cover = new WindowTask<ColliderWindow>();
        cover.Run();
        while (GameStateTransitionTask.Started > 0)
            yield return null;
        if (GameCore.Instance?.GameState == GameState.Campaign_EpisodeMap)
            yield return new WaitForRealTime(LAMP_SECONDS);
        cover.Stop();
    }

    /// <summary>Tells where the last main mission of an episode leads.</summary>
    internal static void AnnounceWhatFollows(MissionData last)
    {
        if (MissionStorage.Instance.GetNextMain(last)?.Episode is not { } next)
            AnnounceEnd();
        else if (last.Episode?.GetNumber() != 1 || !GameplayEvents.HasEventsWithActivity(EventActivity.Halloween))
            AnnounceEpisode(next);
    }

    private static void AnnounceEnd() =>
        QueuePopUp(new WindowTask<MilestoneWindow>(window => window.MessageKey = "CampaignCompleted"));

    private static void AnnounceEpisode(EpisodeData episode)
    {
        if (!IsEpisodeLockDisabled(episode))
        {
            QueuePopUp(new Callback(() => UIHelper.OnEpisodeLockIsActive(episode)));
            return;
        }

        var message = new WindowTask<MilestoneWindow>(window =>
        {
            window.Episode = episode;
            window.MessageKey = "EpisodeUnlocked";
        });
        message.OnCompletedCallback = _ => QueuePopUp(new Callback(() => OpenMap(episode)));
        QueuePopUp(message);
    }

    private static void OpenMap(EpisodeData episode)
    {
        EpisodeMap.EpisodeToLoad = episode;
        EpisodeMap.TransitionType = EpisodeMap.TransitionTypes.None;
        GameStateTransitionTask.Start(GameState.Campaign_EpisodeMap);
    }

    private static void QueuePopUp(TaskBase task) =>
        ModalWindowManager.Instance.AddModalTask(task, ModalWindowManager.s_exceptBattlePredicate);

    /// <summary>Takes its turn among the pop-ups without showing one.</summary>
    private sealed class Callback(Action action) : TaskBase
    {
        protected override IEnumerator Routine()
        {
            action();
            yield break;
        }
    }
}
