/*
 * Shows where an item can be got: as rows of campaign missions that drop it, or as buttons to
 * other places. The panel's UpdateContent asks UIHelper for shortcuts and picks one of the two
 * views; FindMissions builds the rows as SearchInMissionData, and each SearchInMissionWidget draws
 * one. A press on a row goes through the widget's Start to the panel's OnClick, which checks the
 * episode's lock and the player's level before it calls OnStartMission. Set ItemCondition and the
 * other options before UpdateContent, because the rows are built from them at that moment.
 */
namespace Game.UI;

/// <summary>A mission on one difficulty, and whether the player can fly it today.</summary>
public sealed class SearchInMissionData : ScrollableItemData
{
    /// <summary>
    /// Takes a snapshot: lock and tries are worked out once, so a change in the player's level or
    /// tries shows only after the rows have been built again.
    /// </summary>
    public SearchInMissionData(MissionData data, MissionDifficulty diff)
    {
        Data = data;
        Diff = diff;
        PlayerData player = PlayerData.Current;
        // Either reason locks the row: the mission isn't unlocked yet, or the player's level is
        // below its minimum. The number of tries left plays no part.
        MissionIsLocked = !player.IsMissionUnlocked(data, diff) || player.Level < data.GetDescription(diff).MinPlayerLevel;
        MaxAttempts = MissionStats.MaxRetries(diff);
        // Normal difficulty is unlimited by rule, so the player's stored retries aren't read for
        // it.
        AttemptsLeft = diff == MissionDifficulty.Normal ? MissionStats.InfinityAttemptsValue
            : player.GetMissionStats(data).GetStats(diff).Retries;
    }

    public MissionData Data { get; }
    public MissionDifficulty Diff { get; }
    public bool MissionIsLocked { get; }

    /// <summary><see cref="MissionStats.InfinityAttemptsValue"/> where there is no limit.</summary>
    public int AttemptsLeft { get; }

    /// <inheritdoc cref="AttemptsLeft"/>
    public int MaxAttempts { get; }
}

/// <summary>A row that leads to a mission.</summary>
public sealed class SearchInMissionWidget : ScrollableListNode<SearchInMissionData>
{
    private const float LOCKED_ALPHA = 0.5f;

    [Serialize] private UILabel m_episode = null!, m_mission = null!, m_difficulty = null!;
    [Serialize] private Sprite? m_icon;
    [Serialize] private UIButton2 m_startButton = null!;
    [Serialize] private SceneObject m_collider = null!;

    public SearchInMissionData? Data { get; private set; }

    public bool IsLockedMission { get; private set; }

    public override void SetContent(SearchInMissionData data)
    {
        Data = data;
        UpdateContent();
    }

    public void UpdateContent()
    {
        // May be called before the row has been given data; it then leaves the widget as it is.
        if (Data is not { } data)
            return;

        IsLockedMission = data.MissionIsLocked;
        Alpha = IsLockedMission ? LOCKED_ALPHA : 1;
        // A mission without an episode is shown as episode 0, in the picture as in the label.
        m_icon?.ShowIcon(CampaignBriefingWindow.GetEpisodeSpriteName(data.Data.Episode?.GetNumber() ?? 0));
        m_episode.SetTextById("EquipWindow_SearchPanel_Episode", data.Data.Episode?.GetNumber() ?? 0);
        m_mission.SetTextById("EquipWindow_SearchPanel_Mission", data.Data.Name);
        // Tries are added only where they mean something: an open mission with 2 of 3 left shows
        // its difficulty with "2/3", while a locked or unlimited one shows the difficulty alone.
        m_difficulty.text = IsLockedMission || data.MaxAttempts == MissionStats.InfinityAttemptsValue ? GetName(data.Diff)
            : TextStorage.GetText("Common_NamedValue", GetName(data.Diff), Figures.Text($"{data.AttemptsLeft}/{data.MaxAttempts}"));
        UpdateState();
    }

    public void UpdateState() =>
        m_startButton.SetLabelTextById(IsLockedMission ? "EquipWindow_SearchPanel_Locked" : "EquipWindow_SearchPanel_ShowMe");

    protected override void OnInit()
    {
        m_startButton.OnAction = Start;
        // Makes the whole row act like its button. OnAction is read at the time of the click, so a
        // handler assigned later is followed too.
        GetEventListener(m_collider).onClick = _ => m_startButton.OnAction?.Invoke();
    }

    private static string GetName(MissionDifficulty difficulty) => TextStorage.GetText(difficulty switch
    {
        MissionDifficulty.Hard => "BriefingWindow_Hard",
        MissionDifficulty.Veteran => "BriefingWindow_Veteran",
        _ => "BriefingWindow_Easy",
    });

    private void Start()
    {
        if (SearchInMissionPanel.IsInFleetLesson)
            return;

        // A locked row answers with a notice and never reaches the panel. An open one looks up its
        // panel through its parents, and does nothing outside of one.
        if (IsLockedMission)
            Notice.Queue("EquipWindow_SearchPanel_MissionLocked");
        else
            obj.InParents<SearchInMissionPanel>()?.OnClick(this);
    }
}

/// <summary>The missions in which an item can be won, or else the other places where it can be got.</summary>
public sealed class SearchInMissionPanel : ScrollableList<SearchInMissionData, SearchInMissionWidget>
{
    /// <summary>The first is the pattern for the others.</summary>
    [Serialize] private List<UIButton2> m_gameModesButtons = [];

    /// <summary>The first is for places that no other one names.</summary>
    [Serialize] private List<PlaceLook> m_placeLooks = [];

    /// <summary>Which items to look for.</summary>
    public Predicate<int> ItemCondition { get; set; } = _ => false;

    /// <summary>Which missions are worth listing.</summary>
    public Func<int, MissionDifficulty, bool>? MissionCondition { get; set; }

    /// <summary>Begins with the first missions instead of the latest.</summary>
    public bool IsInverted { get; set; }

    public Action<MissionData, MissionDifficulty>? OnStartMission { get; set; }

    /// <summary>
    /// IsInit is tested first, so that the tutorial isn't asked before the player's data is there.
    /// </summary>
    internal static bool IsInFleetLesson => DataSync.IsInit && TutorialLogic.Current.IsStarted(TutorialType.Fleet);

    public void UpdateContent()
    {
        // The first argument closes the window around the panel, if there is one, when a shortcut
        // needs that.
        List<UIHelper.ShipSearchShortcut> shortcuts =
            UIHelper.GetSearchShortcuts(() => this.InParents<Window>()?.Close(), ItemCondition, onSearchInCampaign: null,
                showMinCampaignLevel: false);
        // One campaign shortcut is enough to switch the whole panel to missions; the other
        // shortcuts then get no buttons.
        bool isInCampaign = shortcuts.Exists(shortcut => shortcut.IsCampaign);
        UIHelper.InitWidgets(
            m_gameModesButtons,
            isInCampaign ? 0 : shortcuts.Count,
            (index, button) =>
            {
                button.SetLabelText(shortcuts[index].Text);
                button.OnAction = shortcuts[index].Action;
                // Looks are matched by the text's key, not by the translated text. The first look
                // is the fallback, so the list mustn't be empty if the buttons carry a PlaceTile.
                button.Get<PlaceTile>()?.Show(m_placeLooks.Find(look => look.IsOf(shortcuts[index].TextKey)) ?? m_placeLooks[0]);
            },
            rename: true);

        // Their column is content of the scroll view even when it is empty.
        m_gameModesButtons[0].transform.parent!.obj.SetActive(!isInCampaign);
        if (isInCampaign)
        {
            AddCampaignMissions();
            return;
        }

        // Removes the mission rows of an earlier search, which would otherwise stay beside the
        // buttons.
        ClearData();
        UpdateList();
        scrollView.ResetPosition();
    }

    public void AddCampaignMissions()
    {
        // Rows are added to what the list holds, so without this a second call would show each
        // mission twice.
        ClearData();
        AddData(FindMissions());
        UpdateList();
    }

    public void OnClick(SearchInMissionWidget widget)
    {
        if (widget.Data is not { Data: var mission, Diff: var difficulty } || IsInFleetLesson)
            return;

        int level = mission.GetDescription(difficulty).MinPlayerLevel;
        // The episode's lock is checked before the level, so a player who fails both hears of the
        // episode. With a minimum of 12 and a player at level 10 in an open episode, the dialog
        // names 12. A mission without an episode skips the first check.
        if (mission.Episode is { } episode && !Campaign.IsEpisodeLockDisabled(episode))
            UIHelper.OnEpisodeLockIsActive(episode);
        else if (PlayerData.Current.Level < level)
            UIHelper.ShowLowPlayerLevelDialog(level);
        else
            OnStartMission?.Invoke(mission, difficulty);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // The rows don't survive disabling, so UpdateContent has to run again before the panel is
        // next used.
        ClearData();
    }

    /// <summary>What can be flown comes first, from the latest on, then what is locked.</summary>
    private List<SearchInMissionData> FindMissions()
    {
        List<SearchInMissionData> open = [], locked = [];
        foreach ((MissionData mission, MissionDifficulty difficulty) in ItemHelper.KnownMainMissions())
        {
            // Only an explicit false excludes a mission: with no MissionCondition the comparison
            // is null == false, which is false. ItemCondition does the opposite by default and
            // matches nothing, so the list stays empty until it is set.
            if (MissionCondition?.Invoke(mission.Id, difficulty) == false
                || !ItemHelper.GetDroppedItems(mission, difficulty).Any(ItemCondition.Invoke))
                continue;

            var row = new SearchInMissionData(mission, difficulty);
            (row.MissionIsLocked ? locked : open).Add(row);
        }

        // Only the open missions are turned round, before the locked ones are appended. From A, B,
        // C, D with C and D locked, the list becomes B, A, C, D if IsInverted is off.
        open.Reverse();
        open.AddRange(locked);
        if (IsInverted)
            open.Reverse();
        return open;
    }
}
