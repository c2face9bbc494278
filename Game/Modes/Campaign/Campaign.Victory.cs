/*
 * Settles a won battle, called by BattleMode with the stars earned. SetMissionComplete relies on
 * the mission, difficulty and reward that SetMissionParameters left behind, and clears them at the
 * end. In between, the order matters: story, payment, news of what opens, stamina, event, record,
 * trophies. TellStory and Advance run only for the first win on Normal.
 */
namespace Game.Modes;

// What a victory sets off.
public static partial class Campaign
{
    /// <summary>Pays and records the active mission, and leaves its trophies waiting in <see cref="TrophiesState"/>.</summary>
    public static bool SetMissionComplete(int stars)
    {
        if (ActiveMission is not { } mission)
            return Refuse("CurrentMission is null");

        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        MissionDifficulty difficulty = ActiveDifficulty;
        MissionStats.MissionStatsData stats = GetStats(mission, difficulty);
        // Read now, because the trophies are chosen after the record has been updated.
        bool isFirstWin = stats.CompleteTimes == 0;
        bool isNews = isFirstWin && difficulty == MissionDifficulty.Normal;

        // First, since the reward may bring a level that opens a mode, and its page leads off the map.
        if (isNews)
            TellStory(mission);
        ProcessReward(CurrentReward);
        if (isNews)
            Advance(mission);
        // The full cost falls due only here; a defeat takes DefeatStaminaCost instead.
        Me.Inventory.ReduceResource(CurrencyType.Stamina, mission.GetDescription(difficulty).StaminaCost);
        if (isFirstWin)
            TurnShipOnMap();

        // Listeners see the record as it was before this victory.
        GameEventManager.SendEvent(new MissionCompletedEvent(mission, difficulty, isRaid: false, stats.Stars, stars));
        Me.OnMissionComplete(mission, difficulty, stars);

        // Reads the reward data afresh, so the trophies follow the events running now, not those
        // at the start of the battle.
        FillTrophyChest(GetCurrentMissionRewardData(mission, difficulty), isFirstWin, difficulty);
        CancelMission();
        return true;
    }

    /// <summary>
    /// A first win falls back on the usual trophies when the mission has no first-time ones.
    /// </summary>
    private static void FillTrophyChest(MissionRewardData reward, bool isFirstWin, MissionDifficulty difficulty) => Me.Trophies.InitReward(
        isFirstWin && !reward.FirstTimeTrophyItems.IsEmpty ? reward.FirstTimeTrophyItems : reward.TrophyItems,
        radarReward: isFirstWin ? reward.RadarRewardData : null,
        databanksReward: null,
        playerExperienceReward: 0,
        blueprintStepChance: difficulty != MissionDifficulty.Normal,
        firstTimeNotRadarReward: isFirstWin ? reward.FirstTimeNotRadarTrophies : null,
        addToInventory: true);

    private static void TellStory(MissionData mission)
    {
        // True at an episode's end, and also after the very last main mission, where there is no
        // next one. The lamp is queued before the dialog so that it burns first.
        if (mission.IsMain && MissionStorage.Instance.GetNextMain(mission)?.Episode != mission.Episode)
            QueuePopUp(new DelegateTask(WatchLamp()));
        Tell(mission.DialogOnVictory);
    }

    private static void Advance(MissionData mission)
    {
        if (mission.Id == TutorialData.Get(TutorialType.FirstChest)?.UnlockMissionId)
            EventManager.SendActivityUnlocked(UIHelper.TGameMode.Containers);
        if (!mission.IsMain)
            return;

        // Within an episode the map shows the way opening; at its end a pop-up tells what follows
        // instead.
        if (MissionStorage.Instance.GetNextMain(mission) is { } next && next.Episode == mission.Episode)
        {
            LastCompletedMainMission = mission;
            LastUnlockedMainMission = next;
        }
        else
        {
            AnnounceWhatFollows(mission);
        }
    }
}
