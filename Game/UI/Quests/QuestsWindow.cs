/*
 * Shows the quests that belong to Mode, as rows of a list or, for a newcomer, as cards.
 * UpdateContent refreshes the states, fills the rows or cards through UpdateQuestList and switches
 * on the elements of the mode. UpdateQuestList also leaves a snapshot of ids and states in
 * m_shown, which OnWindowUpdate compares with the present ones to decide on a redraw. The opener
 * sets Mode before each showing, since hiding resets it.
 */
namespace Game.UI;

/// <summary>Lists quests of one kind, and pays those that are done.</summary>
public sealed class QuestsWindow : Window, IShowBackground
{
    [Serialize] private QuestList m_questList = null!;

    /// <summary>A newcomer has few tasks at a time. They stand side by side, as large as the page.</summary>
    [Serialize] private List<QuestSlot> m_newPlayerCards = [];
    [Serialize] private List<SceneObject> m_regularElements = [], m_newPlayersElements = [];
    [Serialize] private List<SceneObject> m_battlepassDailiesElements = [], m_battlepassWeekliesElements = [];
    [Serialize] private List<UITexture> m_seasonShips = [];
    [Serialize] private SceneObject? m_emptyNote;

    /// <summary>
    /// The cards in their first order, which never changes; m_newPlayerCards is reordered by
    /// KeepColours.
    /// </summary>
    private List<QuestSlot> m_cardsByColour = [];
    private HashSet<(int QuestId, QuestStates.State State)> m_shown = [];
    private SecondClock m_clock;
    private bool m_isRefreshDue;

    public enum EMode { Regular = 0, NewPlayer = 1, BattlepassDailies = 2, BattlepassWeeklies = 3 }

    /// <summary>Set by the opener.</summary>
    public EMode Mode { get; set; }

    /// <summary>The claim buttons in view.</summary>
    [GameTag(Tag_UIForm.QuestsWindow_Slot01, Tag_UIForm.QuestsWindow_Slot02, Tag_UIForm.QuestsWindow_Slot03)]
    public IReadOnlyList<UIButton2> QuestButtons =>
        [.. m_questList.activeNodes.Concat(m_newPlayerCards.Where(card => card.obj.activeSelf)).Select(slot => slot.ClaimButton)];

    public IReadOnlyList<GameState> StatesToSetBackground => AllowedBackgroundGameStates.defaultAllowedStates;

    /// <summary>Shows the quests as they stand now.</summary>
    public void UpdateContent()
    {
        QuestStates? quests = QuestStates.Instance;
        quests?.UpdateQuests();
        SubscriptionStates.Instance.UpdateStates();
        // Follows UpdateQuests, so that quests brought in by that update are marked as viewed too.
        quests?.SetQuestsViewed();
        UpdateQuestList();
        foreach ((EMode mode, List<SceneObject> parts) in new[]
                 {
                     (EMode.Regular, m_regularElements), (EMode.NewPlayer, m_newPlayersElements),
                     (EMode.BattlepassDailies, m_battlepassDailiesElements), (EMode.BattlepassWeeklies, m_battlepassWeekliesElements),
                 })
        {
            // The lists are applied in turn, so an object that stands in two of them obeys the
            // later one: in Regular mode, a part listed under both Regular and BattlepassWeeklies
            // ends up hidden.
            parts.ForEach(part => part.SetActive(mode == Mode));
        }

        if (GeneralData.Current.Battlepass.CurrentSeason?.ShipTicket?.HeroData is { } ship)
            m_seasonShips.ForEach(picture => picture.textureName = IAPStoreOfferSlot.GetContentPath(ship.InternalName));
    }

    public void UpdateQuestList()
    {
        List<ScrollableItemData<object>> records = QuestHelper.GetQuests(Mode) ?? [];
        bool areCards = Mode == EMode.NewPlayer;
        if (areCards)
            KeepColours(records);
        // In card mode the list is emptied, so no quest appears both as a row and as a card.
        m_questList.SetRecords(areCards ? [] : records);
        LinkedListNode<ScrollableItemData<object>>? next = new LinkedList<ScrollableItemData<object>>(records).First;
        UIHelper.InitWidgets(m_newPlayerCards, areCards ? records.Count : 0, (_, card) =>
        {
            // Each call takes the next node, so the cards receive the records in order;
            // KeepColours must have arranged the cards by then.
            card.linkData(next);
            next = next?.Next;
        }, rename: true);
        m_emptyNote?.SetActive(records.Count == 0);
        m_shown = FindStates();
    }

    /// <summary>Shows the quests anew in the next frame, however many rows ask for it.</summary>
    public void RefreshSoon() => m_isRefreshDue = true;

    public void ClaimQuestReward(int id)
    {
        // A quest that is unknown, not completed or without data pays nothing, but the page is
        // still redrawn below.
        if (QuestStates.Instance?.Quests.Find(quest => quest.QuestId == id) is { State: QuestStates.State.Completed, Data: { } data } quest)
        {
            quest.Claim();
            PaidRewards.Show(QuestHelper.WithExperience(QuestHelper.GetPay(data), data.RewardExp));
        }

        UpdateContent();
        // UpdateContent has just renewed m_shown, so zero means that the newcomer has no task left
        // here.
        if (Mode == EMode.NewPlayer && m_shown.Count == 0)
            Close();
    }

    /// <summary>Subscriptions are paid by mail, so there is nothing to pay here.</summary>
    public void ClaimSubscription(int id) => UpdateContent();

    public void Purchase(int id) => VIPStore.Open();

    protected override void OnInit()
    {
        // Copied before the first redraw can reorder the cards.
        m_cardsByColour = [.. m_newPlayerCards];
        BindInputEvent(InputEvent.ButtonBack, GoBack);
    }

    // Some ways here choose no list, and mean the usual one.
    protected override void OnAfterHide() => Mode = EMode.Regular;

    protected override void OnShow()
    {
        UpdateContent();
        ApplyAligners();
        ApplyTables();
    }

    /// <summary>
    /// The states are compared only when the clock strikes; a refresh asked for by RefreshSoon
    /// skips both tests.
    /// </summary>
    protected override void OnWindowUpdate()
    {
        // A quest may be done, begin or be replaced while its row is in view.
        if (!m_isRefreshDue && (!m_clock.HasStruck() || m_shown.SetEquals(FindStates())))
            return;

        // Cleared before the redraw, so that a request made during it still counts for the next
        // frame.
        m_isRefreshDue = false;
        UpdateContent();
    }

    [Sample]
    private static void Daily(QuestsWindow window) => SampleQuests.Prepare();

    [Sample] private static void Newcomer(QuestsWindow window) => ShowDay(window, 1);
    [Sample] private static void SeventhDay(QuestsWindow window) => ShowDay(window, 7);

    [Sample]
    private static void Sprint(QuestsWindow window)
    {
        SampleQuests.Prepare();
        window.Mode = EMode.BattlepassDailies;
    }

    [Sample]
    private static void Marathon(QuestsWindow window)
    {
        SampleQuests.Prepare();
        window.Mode = EMode.BattlepassWeeklies;
    }

    /// <summary>For samples: a newcomer's tasks.</summary>
    private static void ShowDay(QuestsWindow window, int day)
    {
        if (MissionData.Get(NewPlayerQuest.START_MISSION_ID) is { } first)
        {
            // Day 1 puts the first mission's completion at the present moment, day 7 six days
            // back. It is written before Prepare, which updates the quests.
            PlayerData.Current.GetMissionStats(first).GetStats(MissionDifficulty.Normal).TimeWhenComplete =
                TimeManager.CurrentTimeGMT0 - ((day - 1) * DailyTimeLimit.SECONDS_IN_DAY);
        }

        SampleQuests.Prepare();
        window.Mode = EMode.NewPlayer;
    }

    /// <summary>A task stays on its own card, whichever of the others are claimed.</summary>
    private void KeepColours(List<ScrollableItemData<object>> records)
    {
        // Swaps the card chosen by QuestId modulo the card count into place i. With three cards,
        // quests 7, 8 and 9 get cards 1, 2 and 0; once 7 is claimed, 8 and 9 still get 2 and 0. If
        // two ids share a remainder, the earlier record keeps the card (held is below i) and the
        // later one takes whatever stands at i. Without cards the loop doesn't run, so there is no
        // division by zero.
        for (int i = 0; i < Math.Min(records.Count, m_newPlayerCards.Count); i++)
        {
            int colour = ((QuestState)records[i].Data).QuestId % m_cardsByColour.Count;
            int held = m_newPlayerCards.IndexOf(m_cardsByColour[colour]);
            if (held > i)
                (m_newPlayerCards[i], m_newPlayerCards[held]) = (m_newPlayerCards[held], m_newPlayerCards[i]);
        }
    }

    /// <summary>
    /// Rows that hold anything but a QuestState are left out, and so is progress: a changed count
    /// alone causes no redraw.
    /// </summary>
    private HashSet<(int QuestId, QuestStates.State State)> FindStates() =>
        [.. (QuestHelper.GetQuests(Mode) ?? []).Select(row => row.Data).OfType<QuestState>().Select(quest => (quest.QuestId, quest.State))];

    private void GoBack()
    {
        // The name comes from the enum member, as in "newplayer_quests_back", so renaming a member
        // changes the event. It is built before Close, as hiding sets Mode back to Regular.
        EventManager.SendNewPlayerAction($"{Mode}_quests_back".ToLowerInvariant());
        Close();
    }
}
