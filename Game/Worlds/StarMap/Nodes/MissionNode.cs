/*
 * Shows a mission's progress on the map and leads a click to its briefing. UpdateState derives the
 * state from the sector, the player's progress on Normal and then on Hard, and passes it to the
 * plate. OnClick filters out clicks on the interface and logs the rest; EmulateClick then checks
 * the player's level and goes through TellStory to ShowBriefing, or refuses a side mission that is
 * already done. Each of these steps reads PlayerData.Current anew, so no progress is kept in the
 * node.
 */
namespace Game.Worlds;

/// <summary>
/// The order of the numbers matters: IsClickable accepts everything from InOpenSector_Active
/// upwards, so 2 to 5 can be clicked and 0 and 1 cannot.
/// </summary>
public enum MissionNodeState
{
    InLockedSector = 0,
    InOpenSector_Locked = 1,
    InOpenSector_Active = 2,
    InOpenSector_Completed = 3,
    InOpenSector_Completed_AllStars = 4,
    InOpenSector_Hard_Completed = 5,
}

/// <summary>A mission: a click opens its briefing, the first time after its story.</summary>
public sealed class MissionNode : NodeBase<MissionNodeUI, MissionNodeState>
{
    [Serialize] private int m_missionId = -1;
    [Serialize] private bool m_hideModelOnCompleted;

    /// <summary>The difficulty with which the next briefing opens.</summary>
    public MissionDifficulty? MissionDifficultyOverride { get; set; }

    public MissionData? MissionData => MissionData.Get(m_missionId);
    public override bool IsClickable => State >= MissionNodeState.InOpenSector_Active;

    /// <summary>
    /// The lock is tested first and names the mission before this one. A finished side mission is
    /// clickable by its state, so it falls through to the second test and gets the text for done
    /// missions.
    /// </summary>
    public override string? Refusal => MissionData is not { } mission ? null
        : !IsClickable ? TextStorage.GetText("MissionNode_Locked", MissionStorage.Instance.GetPrev(mission)?.Name)
        : !mission.IsMain && Me.IsMissionComplete(mission, MissionDifficulty.Normal) ? TextStorage.GetText("MissionNode_Done")
        : null;

    private static PlayerData Me => PlayerData.Current;

    public override void UpdateState()
    {
        // A node without mission data counts as active, and its model, pointer and plate content
        // are left as they are; EmulateClick returns early for it.
        if (MissionData is not { } mission)
        {
            State = MissionNodeState.InOpenSector_Active;
            UpdateUIState();
            return;
        }

        if (!IsInOpenSector)
        {
            State = MissionNodeState.InLockedSector;
            UpdateUIState();
            return;
        }

        bool isComplete = Me.IsMissionComplete(mission, MissionDifficulty.Normal);
        State = isComplete ? GetCompletedState(mission)
            : Me.IsMissionUnlocked(mission, MissionDifficulty.Normal) ? MissionNodeState.InOpenSector_Active
            : MissionNodeState.InOpenSector_Locked;
        Pointer = State == MissionNodeState.InOpenSector_Active && mission.IsMain;
        ModelInstance?.obj.SetActive(!(isComplete && m_hideModelOnCompleted));
        UpdateUIState();
        // Must follow UpdateUIState: the plate's UpdateContent decides by the state that SetState
        // has just stored.
        UiInstance?.UpdateContent(mission, Pointer);
    }

    public override void OnClick()
    {
        if (UICore.IsOverUI())
            return;

        EventManager.SendNewPlayerAction("mission_node_click");
        EmulateClick();
    }

    /// <summary>The click itself, also when no pointer did it.</summary>
    public void EmulateClick()
    {
        // Taken and cleared before any return, so an override serves one click only, even if that
        // click ends in the level dialog or a refusal.
        MissionDifficulty? difficulty = MissionDifficultyOverride;
        MissionDifficultyOverride = null;
        if (MissionData is not { } mission)
            return;

        int level = mission.GetDescription(MissionDifficulty.Normal).MinPlayerLevel;
        if (Me.Level < level)
            UIHelper.ShowLowPlayerLevelDialog(level);
        else if (mission.IsMain || !Me.IsMissionComplete(mission, MissionDifficulty.Normal))
            TellStory(mission, () => ShowBriefing(mission, difficulty));
        else
            Refuse();
    }

    private static MissionNodeState GetCompletedState(MissionData mission)
    {
        // Completion on Hard outranks the stars. Otherwise full stars on Normal count only once
        // Hard is unlocked: with full stars and Hard still locked the result is
        // InOpenSector_Completed.
        if (Me.IsMissionComplete(mission, MissionDifficulty.Hard))
            return MissionNodeState.InOpenSector_Hard_Completed;
        return Me.IsMissionUnlocked(mission, MissionDifficulty.Hard)
            && Me.GetMissionStars(mission, MissionDifficulty.Normal) == MissionStats.s_maxStars
                ? MissionNodeState.InOpenSector_Completed_AllStars
                : MissionNodeState.InOpenSector_Completed;
    }

    private static void TellStory(MissionData mission, Action then)
    {
        // The continuation runs at once when there is no story to tell, otherwise after it. The
        // flag is cleared only on completion, so a story that was not finished is told again.
        MissionStats stats = Me.GetMissionStats(mission);
        if (!stats.ShowDialogOnBriefing || !DialogData.Exist(mission.DialogOnBriefing))
        {
            then();
            return;
        }

        ModalWindowManager.Instance.AddModalTask(new StoryWindowTask(mission.DialogOnBriefing)
        {
            OnCompletedCallback = _ =>
            {
                Me.GetMissionStats(mission).ShowDialogOnBriefing = false;
                then();
            },
        });
    }

    private static void ShowBriefing(MissionData mission, MissionDifficulty? wanted)
    {
        var context = CampaignBriefingWindow.Context.CreateMission(mission);
        // For main missions a wanted difficulty wins, then the one last used, if this mission is
        // unlocked on it. Otherwise the last one is reset: with Hard remembered and this mission
        // open only on Normal, Normal is remembered from here on. In that case, and for side
        // missions, the context keeps the difficulty it was created with.
        if (mission.IsMain && wanted is { } difficulty)
            context.MissionDifficulty = difficulty;
        else if (mission.IsMain && Me.IsMissionUnlocked(mission, Me.LastCampaignDiff))
            context.MissionDifficulty = Me.LastCampaignDiff;
        else if (mission.IsMain)
            Me.LastCampaignDiff = MissionDifficulty.Normal;

        SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        WindowStack.Instance?.Push<CampaignBriefingWindow>(window => window.CurrentContext = context);
    }
}
