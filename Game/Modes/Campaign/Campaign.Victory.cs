namespace Game.Modes;

// What a victory sets off.
public static partial class Campaign
{
    /// <summary>The newcomer's quests begin with this mission, and its own victory must not count for them.</summary>
    private const int NEWCOMER_QUESTS_MISSION_ID = 3569;

    private const float LAMP_SECONDS = 3;

    /// <summary>Pays and records the active mission, and leaves its trophies waiting in <see cref="TrophiesState"/>.</summary>
    public static bool SetMissionComplete(int stars)
    {
        if (ActiveMission is not { } mission)
            return Refuse("CurrentMission is null");

        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        MissionDifficulty difficulty = ActiveDifficulty;
        MissionStats.MissionStatsData stats = GetStats(mission, difficulty);
        bool isFirstWin = stats.CompleteTimes == 0;

        ProcessReward(CurrentReward);
        if (isFirstWin && difficulty == MissionDifficulty.Normal)
            AdvanceStory(mission);
        Me.Inventory.ReduceResource(CurrencyType.Stamina, mission.GetDescription(difficulty).StaminaCost);
        EpisodeMap.AutoRotateShip |= isFirstWin;

        // Listeners see the record as it was before this victory.
        if (mission.Id != NEWCOMER_QUESTS_MISSION_ID || difficulty != MissionDifficulty.Normal)
            GameEventManager.SendEvent(new MissionCompletedEvent(mission, difficulty, isRaid: false, stats.Stars, stars));
        Me.OnMissionComplete(mission, difficulty, stars);

        FillTrophyChest(GetCurrentMissionRewardData(mission, difficulty), isFirstWin, difficulty);
        CancelMission();
        return true;
    }

    private static void FillTrophyChest(MissionRewardData reward, bool isFirstWin, MissionDifficulty difficulty) => Me.Trophies.InitReward(
        isFirstWin && !reward.FirstTimeTrophyItems.IsEmpty ? reward.FirstTimeTrophyItems : reward.TrophyItems,
        radarReward: isFirstWin ? reward.RadarRewardData : null,
        databanksReward: null,
        playerExperienceReward: 0,
        blueprintStepChance: difficulty != MissionDifficulty.Normal,
        firstTimeNotRadarReward: isFirstWin ? reward.FirstTimeNotRadarTrophies : null,
        addToInventory: true);

    private static void AdvanceStory(MissionData mission)
    {
        if (mission.IsMain && MissionStorage.Instance.GetNextMain(mission)?.Episode != mission.Episode)
            QueuePopUp(new DelegateTask(WatchLamp()));
        ModalWindowManager.Instance.AddStoryWindowTask(mission.DialogOnVictory);
        if (mission.Id == TutorialData.Get(TutorialType.FirstChest)?.UnlockMissionId)
            EventManager.SendActivityUnlocked(UIHelper.TGameMode.Containers);
        if (!mission.IsMain)
            return;

        MissionData? next = MissionStorage.Instance.GetNextMain(mission);
        if (next?.Episode is not { } episode)
        {
            QueuePopUp(new WindowTask<MessageWindow>(window => window.MessageKey = "CampaignCompleted"));
        }
        else if (episode == mission.Episode)
        {
            LastCompletedMainMission = mission;
            LastUnlockedMainMission = next;
        }
        else if (mission.Episode?.GetNumber() != 1 || !GameplayEvents.HasEventsWithActivity(EventActivity.Halloween))
        {
            AnnounceEpisode(episode);
        }
    }

    /// <summary>The last mission of an episode lights its Lamp. That burns for a while before anybody speaks.</summary>
    private static IEnumerator WatchLamp()
    {
        while (GameStateTransitionTask.Started > 0)
            yield return null;
        if (GameCore.Instance?.GameState == GameState.Campaign_EpisodeMap)
            yield return new WaitForRealTime(LAMP_SECONDS);
    }

    private static void AnnounceEpisode(EpisodeData episode)
    {
        if (!IsEpisodeLockDisabled(episode))
        {
            QueuePopUp(new Callback(() => UIHelper.OnEpisodeLockIsActive(episode)));
            return;
        }

        var message = new WindowTask<MessageWindow>(window =>
        {
            window.MessageKey = "EpisodeUnlocked";
            window.SetParams(episode.Name);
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
