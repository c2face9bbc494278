/*
 * Shows the first main quest that is active or completed, and answers a tap according to its
 * state. UpdateState picks the quest, fills the labels and keeps the quest in currentQuest;
 * OnClicked works on that quest but asks QuestStates for its state afresh. An active quest goes to
 * PerformTransition, which chooses the journey by the quest's condition; a completed one is
 * claimed, and the widget is redrawn once the rewards are taken. Between OnShow and OnHide certain
 * game events redraw it too. OnShow itself fills in no text, so UpdateState has to be called for
 * that.
 */
namespace Game.UI;

/// <summary>The main quest. A tap flies to where it can be advanced, or claims what it pays.</summary>
public sealed class CampaingMainQuestWidget : Form
{
    [Serialize] private UIButton2 m_button = null!;
    [Serialize] private UILabel m_name = null!, m_description = null!, m_progress = null!, m_rewardValue = null!;
    [Serialize] private SceneObject m_completedQuestState = null!;
    [Serialize] private Form m_StatusChangeEffect = null!;

    private Quest? currentQuest;
    /// <summary>
    /// While this is -1 nothing has been drawn yet, which keeps the first drawing from playing the
    /// change effect.
    /// </summary>
    private int previousQuestId = -1;
    private long previousQuestProgress = -1;

    private static PlayerData Me => PlayerData.Current;

    /// <summary>The first that is neither claimed nor still to come, and its place among them.</summary>
    public static Quest? GetCurrentMainQuest(out int index, out ExtendedQuestState? state)
    {
        List<Quest> quests = QuestStates.Instance?.GetExtendedQuestData(ExtendedQuestData.QuestType.MainQuests)?.QuestList ?? [];
        for (index = 0; index < quests.Count; index++)
        {
            state = QuestStates.Instance?.GetExtendedQuestState(ExtendedQuestData.QuestType.MainQuests, quests[index].Id);
            if (state is { State: QuestStates.State.Active or QuestStates.State.Completed })
                return quests[index];
        }

        index = 0;
        state = null;
        return null;
    }

    public void OnShow()
    {
        GameEventManager.AddHandler(OnGameEvent);

        // Another page may have hidden the panel in the middle of it.
        m_StatusChangeEffect.SampleAnimation(Event.Custom1, SampleMethod.LastFrame);
    }

    public void OnHide() => GameEventManager.RemoveHandler(OnGameEvent);

    public void UpdateState()
    {
        currentQuest = GetCurrentMainQuest(out int index, out ExtendedQuestState? state);
        bool inFirstLessons = PlayerData.WorkingCopy is not null && !TutorialLogic.Current.IsCompleted(TutorialType.DragAbility2);
        obj.SetActive(currentQuest is not null && !inFirstLessons);
        // Returning here leaves the remembered id and progress alone, so a widget that reappears
        // is compared with what it last drew.
        if (inFirstLessons || currentQuest is not { } quest || state is null)
            return;

        bool isCompleted = state.State == QuestStates.State.Completed;
        // The index counts from 0 over the whole list, claimed quests included: with two claimed,
        // the third has index 2 and is titled 3.
        m_name.SetTextById("MainQuestWidget_Quest_Name_Format", index + 1, quest.Name.GetStringForCurrentLanguage());
        m_description.text = quest.Description.GetStringForCurrentLanguage();
        m_completedQuestState.SetActive(isCompleted);
        m_progress.obj.SetActive(!isCompleted);
        m_progress.text = Figures.Text($"{state.CurrentCount}/{state.TargetCount}");
        // Only the first reward is shown; a missing or empty list leaves the label blank.
        m_rewardValue.text = quest.Reward is [var first, ..] ? Figures.Grouped(first.Count) : "";
        // Going from 1/3 to 2/3, or on to another quest, plays the effect. Turning from active to
        // completed with the count unchanged does not, as the state isn't compared.
        if (previousQuestId != -1 && (previousQuestId, previousQuestProgress) != (quest.Id, state.CurrentCount))
            m_StatusChangeEffect.PlayAnimation(Event.Custom1);
        previousQuestId = quest.Id;
        previousQuestProgress = state.CurrentCount;
    }

    /// <summary>To the briefing of the mission, or of the latest before it that is open.</summary>
    internal static void GoToMission(MissionData? wanted, MissionDifficulty difficulty)
    {
        MissionData? mission = wanted;
        // Steps back until a mission is open on this difficulty: if 7 and 6 are locked and 5 is
        // open, it ends at 5. Running out of missions gives null, and nothing happens.
        while (mission is not null && !Me.IsMissionUnlocked(mission, difficulty))
            mission = MissionStorage.Instance.GetPrev(mission);
        if (mission is null)
            return;

        EpisodeMap.TeleportToMission(mission, () =>
        {
            if (EpisodeMap.Instance?.GetFocusEffectObject(mission.Id) is not { } node)
                return;
            // Must precede the click, so that the node already has the difficulty when it handles
            // it. Normal leaves the node's override as it is.
            if (difficulty != MissionDifficulty.Normal)
                node.MissionDifficultyOverride = difficulty;
            node.EmulateClick();
        });
    }

    protected override void OnInit() => m_button.OnAction = OnClicked;

    private static void PerformTransition(Quest quest)
    {
        switch (quest.Condition)
        {
            case CollectCampaignMapLootCondition:
                SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(CounterType.Loot, SpaceObjectTravelHandler.PICKUP);
                break;
            case CompleteMissionCondition condition:
                MissionDifficulty difficulty = condition.AnyDifficulty ? MissionDifficulty.Normal : condition.Difficulty;
                GoToMission(MissionData.Get(condition.MissionId), difficulty);
                break;
            case PirateKilledCondition:
                SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(CounterType.Pirate, "");
                break;
            case ReachModuleLevel condition:
                condition.StartTransition();
                break;
            case ReachPlayerLevelCondition:
                EpisodeMap.TeleportToMission(FindNearestMastered(), null);
                break;
            default:
                break;
        }
    }

    /// <summary>Where the autopilot can gain experience.</summary>
    private static MissionData? FindNearestMastered()
    {
        if (EpisodeMap.Instance is not { Ship: { } ship } map || EpisodeData.Get(map.EpisodeId) is not { } episode)
            return null;

        // Keeps the episode's missions with full stars on Normal and takes the one nearest to the
        // ship. OfType also drops missions without a node, and with none left MinBy gives null.
        // Height is ignored: a node 3 along x, 50 up and 4 along z counts as 25, and squares order
        // the same as distances.
        return episode.MainMissions
            .Where(id => Me.GetMissionStars(MissionData.Get(id), MissionDifficulty.Normal) >= MissionStats.s_maxStars)
            .Select(map.GetFocusEffectObject)
            .OfType<MissionNode>()
            .MinBy(node => Flat(node.transform.position - ship.transform.position).lengthSquared)?.MissionData;

        static Vector2 Flat(Vector3 way) => new(way.x, way.z);
    }

    private void OnGameEvent(GameEventBase e)
    {
        if (e is CampaignMapLootCollectedEvent or MissionCompletedEvent or ModuleLevelReachedEvent or PirateKilledEvent
            or PlayerLevelReachedEvent)
            UpdateState();
    }

    private void OnClicked()
    {
        if (currentQuest is not { } quest
            || QuestStates.Instance?.GetExtendedQuestState(ExtendedQuestData.QuestType.MainQuests, quest.Id) is not { } state)
            return;

        // A state that is neither of the two, such as one claimed since the last drawing, makes
        // the tap do nothing.
        if (state.State == QuestStates.State.Active)
            PerformTransition(quest);
        else if (state.State == QuestStates.State.Completed)
            ClaimQuestReward(quest, state);
    }

    private void ClaimQuestReward(Quest quest, ExtendedQuestState state)
    {
        List<SecureItemPack>? rewards = state.Claim();
        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ClaimQuest);
        if (rewards is { Count: > 0 })
            PaidRewards.Show(QuestHelper.WithExperience(rewards, quest.RewardExp), onTaken: UpdateState);
    }
}
