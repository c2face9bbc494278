/*
 * Shows the active difficulties of one challenge and scrolls to the one to play next. The opener
 * must set Challenge before the window is shown, because UpdateContent throws without its data.
 * UpdateContent fills the cards, marks the one that GetNext picks and has ScrollTo bring it into
 * view. Restored tries refresh the page, and after that, as after each show, the window closes
 * itself if the challenge is no longer open.
 */
namespace Game.UI;

/// <summary>One challenge and its difficulties, scrolled to the one that comes next.</summary>
public sealed class ChallengeWindow : Window
{
    [Serialize] private List<ChallengeDifficultyWidget> m_difficulties = [];
    [Serialize] private UILabel? m_title;
    [Serialize] private UILabel m_desc = null!, m_retries = null!;
    [Serialize] private Sprite? m_ship;
    [Serialize] private ScrollView m_scroll = null!;

    public ChallengeProgress? Challenge { get; set; }

    protected override void OnInit() => BindInputEvent(InputEvent.ButtonBack, Close);

    protected override void OnShow()
    {
        UpdateContent();
        Listen(() => Campaign.OnTriesRestored += OnNewDay, () => Campaign.OnTriesRestored -= OnNewDay);
    }

    // A battle that began before midnight leads back here too.
    protected override void OnAfterShow() => CloseWhenOver();

    [Sample] private static void Begun(ChallengeWindow window) => window.Challenge = Sample(won: 1);

    [Sample]
    private static void Wreck(ChallengeWindow window)
    {
        Game.Modes.Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> active, out _);
        window.Challenge = Game.Modes.Challenge.Instance.GetProgress(active[0].Id);
    }

    [Sample]
    private static void Spent(ChallengeWindow window)
    {
        window.Challenge = Sample(won: 6);
        window.Challenge.Retries = 0;
    }

    private static ChallengeProgress Sample(int won)
    {
        // The level grows with the number of wins: one win gives 15 and six give 40. The stars
        // below alternate between 3 and 2, starting with 3.
        PlayerData.Current.Level = 15 + (5 * (won - 1));
        ChallengeProgress progress = Game.Modes.Challenge.Instance.GetProgress(Game.Modes.Challenge.Storage.List[0].Id)!;
        for (int i = 0; i < won; i++)
            progress.StarsByDifficulty[(ChallengeDifficulty)i] = 3 - i % 2;
        return progress;
    }

    private void OnNewDay()
    {
        UpdateContent();
        CloseWhenOver();
    }

    /// <summary>The list below tells when the challenge opens again.</summary>
    private void CloseWhenOver()
    {
        if (Challenge?.Data is { } data && !Game.Modes.Challenge.IsOpen(data))
            Close();
    }

    private void UpdateContent()
    {
        if (Challenge is not { Data: { } data } progress)
            throw new InvalidOperationException("The challenge's window has nothing to show: its opener must set Challenge");

        m_title?.text = data.Name.GetStringForCurrentLanguage();

        // A wreck has no picture of its own, but that of its boss.
        m_ship?.ShowIcon(string.IsNullOrEmpty(data.Icon) ? ArmyData.Get(data.ArmyOrMissionId)?.Icon : data.Icon);
        m_retries.SetTextById("ChallengeWindow_RetriesLeft_Param", progress.Retries, Game.Modes.Challenge.Storage.MaxRetries);
        m_desc.text = data.TextDescription.GetStringForCurrentLanguage();
        List<ChallengeDescription> active = data.Descriptions.FindAll(description => description.IsActive);
        int next = GetNext(progress, active);
        UIHelper.InitWidgets(m_difficulties, active.Count, (i, card) =>
        {
            card.SetContent(progress, active[i].Difficulty, UpdateContent);
            // Without tries no card is marked as next, though the window still scrolls to that
            // place.
            card.SetNext(i == next && progress.Retries > 0);
        });

        // The order matters: the tables place the cards, the bounds are then measured around them,
        // and ScrollTo reads both.
        ApplyTables();
        m_scroll.RecalculateBounds();
        ScrollTo(m_difficulties.ElementAtOrDefault(next), m_difficulties.FindLast(card => card.obj.activeSelf));
    }

    /// <summary>The one after the hardest that has stars, unless the player's level is too low for it.</summary>
    private static int GetNext(ChallengeProgress progress, List<ChallengeDescription> active)
    {
        // FindLastIndex gives -1 when nothing has stars, so adding one starts at the first card,
        // and Math.Min stays on the last card once the hardest is won. With stars at indexes 0 and
        // 1 of five, the result is 2, or 1 if the level is too low for index 2. An empty list
        // gives -1, for which the caller finds no card and does not scroll.
        int next =
            Math.Min(active.FindLastIndex(description => progress.GetStarsByDifficulty(description.Difficulty) > 0) + 1, active.Count - 1);
        return next > 0 && PlayerData.Current.Level < active[next].RequiredLevel ? next - 1 : next;
    }

    private void ScrollTo(ChallengeDifficultyWidget? card, ChallengeDifficultyWidget? last)
    {
        // The hidden part is the width of the content that does not fit into the panel. When all
        // of it fits, the whole width serves as the divisor instead, and a divisor of zero ends
        // the method below.
        float whole = m_scroll.bounds.size.x, hidden = whole - m_scroll.panel.localRect.width;
        if (hidden < 0)
            hidden = whole;
        if (card is not { obj.activeSelf: true } || last is null || hidden == 0)
            return;

        float x = card.transform.localPosition.x, end = last.transform.localPosition.x;
        // Averages two shares: the card's distance from the start, and one less its distance from
        // the last card. With 600 hidden, the last card at 1000 and this one at 500, they are 0.83
        // and 0.17, so the amount is 0.5. This expects the positions to count from the first card
        // at about zero.
        m_scroll.SetDragAmount((x / hidden + 1 - (end - x) / hidden) / 2, 0);
    }
}
