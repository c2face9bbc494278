/*
 * Puts the wrecks of all days in one row by their Order, dates each card relative to today's and
 * scrolls to that one. UpdateContent rebuilds m_widgetSlots from the active and inactive cards,
 * and the positions in that list then give the names, the dates and the scrolling. OnWindowUpdate
 * watches for the turn of the day and rebuilds the row when it comes. Without a running game the
 * window only resets its scroll position.
 */
namespace Game.UI;

/// <summary>The wrecks in the order of their days. Today's can be searched, the others tell their date.</summary>
public sealed class ShipGraveyardWindow : Window
{
    private const float UPDATE_SECONDS = 2, SCROLL_SECONDS = 0.4f;
    private const int CARDS_IN_VIEW = 3;

    [Serialize] private ScrollView m_scrollView = null!;
    [Serialize] private List<ShipGraveyardWidget> m_activeWidgetSlots = [], m_inactiveWidgetSlots = [];

    /// <summary>The story of the first visit.</summary>
    [Serialize] private int m_firstOpenDialogId = -1;

    private readonly List<ShipGraveyardWidget> m_widgetSlots = [];
    private double m_lastUpdateContentTime;

    /// <summary>The window is looked at on its own, without a game.</summary>
    public static bool IsDebugMode => !GameCore.Instance;

    /// <summary>The week begins on Monday in Russian, and on Sunday in all other languages.</summary>
    public static int DayOfWeekComparerer(DayOfWeek left, DayOfWeek right)
    {
        int first = (int)(TextStorage.Language == Language.Russian ? DayOfWeek.Monday : DayOfWeek.Sunday);
        return Place(left).CompareTo(Place(right));

        // Adding 7 keeps the remainder from going negative. With Monday first, Sunday is (0 - 1 +
        // 7) % 7 = 6 and comes last, while Monday is 0.
        int Place(DayOfWeek day) => ((int)day - first + 7) % 7;
    }

    public void UpdateContent(bool repositionWithTween)
    {
        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> active, out List<ChallengeData> inactive);
        // Fill appends to this list, so it must be emptied before both calls, and sorted only
        // after them.
        m_widgetSlots.Clear();
        Fill(m_activeWidgetSlots, active, OnActiveChallengeClick);
        Fill(m_inactiveWidgetSlots, inactive, OnInactiveChallengeClick);
        m_widgetSlots.Sort((left, right) => OrderOf(left).CompareTo(OrderOf(right)));

        // Without an active card the search gives -1, and the first card then counts as today's.
        int today = Math.Max(m_widgetSlots.FindIndex(card => card.IsActive), 0);
        // Cards before today's belong to the next round. With five cards and today at index 2,
        // indexes 3 and 4 are one and two days ahead, and indexes 0 and 1 are three and four days
        // ahead.
        foreach ((int i, ShipGraveyardWidget card) in m_widgetSlots.Index())
        {
            card.name = $"{i + 1:00}";

            // The wrecks turn with the game day, which begins in the morning. The rotation begins again after the last one.
            card.SetTime(TimeManager.CurrentDayStart.AddDays(i - today + (i < today ? m_widgetSlots.Count : 0)));
        }

        ApplyTables();
        m_scrollView.RecalculateBounds();
        // A row that fits into the view, or that begins with today's card, needs no centring and
        // starts from its beginning.
        if (today != 0 && m_widgetSlots.Count > CARDS_IN_VIEW)
            CenterWidgetOnScreen(today, repositionWithTween);
        else
            m_scrollView.ResetPosition();
        m_lastUpdateContentTime = Time.real;
        TellStory();
    }

    public void CenterWidgetOnScreen(int index, bool withTween)
    {
        int count = m_widgetSlots.Count;
        // The first two cards go to the left end and the last two to the right end, since they
        // cannot be centred. Between them the share of the way counts: index 3 of seven cards
        // gives 3 / 6 = 0.5. The division is reached only with five cards or more, so its divisor
        // is never zero.
        float amount = index < 2 ? 0 : index >= count - 2 ? 1 : (float)index / (count - 1);
        m_scrollView.SetDragAmount(amount, 0, seconds: withTween ? SCROLL_SECONDS : 0);
    }

    public void OnActiveChallengeClick(ChallengeProgress? challenge) =>
        WindowStack.Instance?.Push<ChallengeWindow>(window => window.Challenge = challenge);

    /// <summary>A wreck of another day only tells its date.</summary>
    public void OnInactiveChallengeClick(ChallengeProgress? challenge)
    {
    }

    protected override void OnInit() => BindInputEvent(InputEvent.ButtonBack, Close);

    protected override void OnShow()
    {
        if (IsDebugMode)
            m_scrollView.ResetPosition();
        else
            UpdateContent(repositionWithTween: false);
    }

    protected override void OnWindowUpdate()
    {
        // The time is noted only by UpdateContent, so this is a pause after each rebuild and not
        // an interval: once it has passed, every update makes the check below.
        if (IsDebugMode || Time.real - m_lastUpdateContentTime < UPDATE_SECONDS)
            return;

        // The day has turned when the countdown of an active card has ended, or when the wreck on
        // an inactive card is now among the active ones.
        bool hasTurned = m_widgetSlots.Exists(card => card.IsActive ? card.TimeIsOver : IsTodays(card));
        if (hasTurned && UICore.Instance.TopWindow == this)
            UpdateContent(repositionWithTween: true);
    }

    [Sample] private static void Typical(ShipGraveyardWindow window) => PlayerData.Current.ShipGraveyardWindowVisited = true;

    private static int OrderOf(ShipGraveyardWidget card) => card.Progress?.Data?.Order ?? 0;

    private static bool IsTodays(ShipGraveyardWidget card)
    {
        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> active, out _);
        return active.Exists(wreck => wreck.Id == card.Progress?.Id);
    }

    private void Fill(List<ShipGraveyardWidget> cards, List<ChallengeData> wrecks, Action<ChallengeProgress?> onClick) =>
        UIHelper.InitWidgets(cards, wrecks.Count, (i, card) =>
        {
            ChallengeProgress? progress = Challenge.Instance.GetProgress(wrecks[i].Id);
            card.SetContent(progress);
            card.OnClickHandler = () => onClick(progress);
            m_widgetSlots.Add(card);
        });

    private void TellStory()
    {
        // Before the data is ready nothing is marked, so a later UpdateContent can still tell the
        // story.
        if (!DataSync.IsInit || PlayerData.Current.ShipGraveyardWindowVisited)
            return;

        // Marked before the dialog is looked up, so the visit counts even where the storage has no
        // such dialog.
        PlayerData.Current.ShipGraveyardWindowVisited = true;
        if (DialogStorage.Instance.Contains(m_firstOpenDialogId))
        {
            ModalWindowManager.Instance.AddModalTask<StoryWindow>(story =>
            {
                story.SetDialog(m_firstOpenDialogId);
                story.blackout = BlackoutMode.Off;
            });
        }
    }
}
