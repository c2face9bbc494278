/*
 * Fills the track with regular and paragon cards and decides where it stands. Until
 * m_areCardsFilled is set, UpdateCards starts FillCards, which spreads the work over frames; from
 * then on it rewrites the cards at once. m_isPlaced guards the position: once it is set, FillCards
 * scrolls no more in that opening.
 */
namespace Game.UI;

/// <content>The cards of the levels. A first opening makes those around the player's own level, and the others in later frames.</content>
public sealed partial class BattlepassWindow
{
    private const int CARDS_IN_VIEW = 8;

    private Routine? m_filling;

    /// <summary>Something else than the own level decides where the track stands.</summary>
    private bool m_isPlaced;

    private void UpdateCards(BattlepassSeason season)
    {
        // Three levels follow the reached ones, cycling through the configured list: with 4
        // reached and 5 configured, they use entries 4, 0 and 1. No configured levels means no
        // paragon cards.
        List<BattlepassLevel> paragons = GetParagonLevels(State.ParagonLevels, season.ParagonLevels);
        m_paragonLevelsText.SetActive(paragons.Count > 0);
        if (m_areCardsFilled)
        {
            UIHelper.InitWidgets(m_levels, season.Levels.Count, (i, card) => card.UpdateContent(season, season.Levels[i], i + 1));
            UIHelper.InitWidgets(m_paragonLevelsList, paragons.Count,
                (i, card) => card.UpdateContent(season, paragons[i], season.Levels.Count + i + 1));
            return;
        }

        // A claim during the filling comes here again. The old routine must stop, or two would
        // write the same cards, one of them with outdated paragons.
        StopRoutine(m_filling);
        m_filling = StartRoutine(FillCards(season, paragons));
    }

    private IEnumerator FillCards(BattlepassSeason season, List<BattlepassLevel> paragons)
    {
        // Clamp throws if its upper bound is below the lower one, so a season without levels still
        // gets a bound of 1.
        int own = Math.Clamp(State.Level, 1, Math.Max(season.Levels.Count, 1));
        IEnumerator regular = UIHelper.InitWidgetsGradually(
            m_levels, season.Levels.Count, CARDS_IN_VIEW, (i, card) => card.UpdateContent(season, season.Levels[i], i + 1));
        IEnumerator beyond = UIHelper.InitWidgetsGradually(
            m_paragonLevelsList, paragons.Count, 1, (i, card) => card.UpdateContent(season, paragons[i], season.Levels.Count + i + 1));

        // The track jumps to the own level as soon as its card exists.
        while (regular.MoveNext())
        {
            yield return null;
            // At level 12 the jump waits for more than 20 cards, so that those after the own one
            // exist too. In a season of 50 levels the count does not get that far from level 42
            // on, and the placing after the loops does the work.
            if (!m_isPlaced && SoughtLevel is null && m_levels.Count > own + CARDS_IN_VIEW)
                m_isPlaced = ScrollListToCurrentLevel(season);
        }

        while (beyond.MoveNext())
            yield return null;
        m_areCardsFilled = true;
        yield return null;
        if (m_isPlaced)
            yield break;

        if (SoughtLevel is { } sought)
            GlideTo(m_levels.ElementAtOrDefault(sought));
        else
            ScrollListToCurrentLevel(season);
    }

    private void GlideTo(BattlepassLevelWidget? card)
    {
        if (!card)
            return;

        m_rewardScroll.ResetPosition();
        UIHelper.ScrollTo(m_rewardScroll, card.transform.position);
    }

    private bool ScrollListToCurrentLevel(BattlepassSeason season)
    {
        int level = State.Level, regular = season.Levels.Count;
        m_rewardScroll.RecalculateBounds();
        // Paragon cards are numbered from behind the regular ones: at level 53 with 50 regular
        // levels the index is 53 - 50 - 1 = 2, the third card.
        BattlepassLevelWidget? card = level > regular && m_paragonLevelsList.Count > 0
            ? m_paragonLevelsList.ElementAtOrDefault(level - regular - 1)
            : m_levels.ElementAtOrDefault(Math.Clamp(level, 1, Math.Max(regular, 1)) - 1);
        SetWidgetOnScreen(card);
        return true;
    }

    /// <summary>Leaves a fifth of the view before the card, so that the level before it can be seen.</summary>
    private void SetWidgetOnScreen(BattlepassLevelWidget? card)
    {
        if (card is not { obj.active: true })
            return;

        Rect view = m_rewardScroll.panel.localRect;
        Bounds place = Widget.BoundsOf(card.transform, m_rewardScroll.transform, inactive: false);
        // With a view that starts at -500 and is 1000 wide, the card's left edge belongs at -300,
        // so a card at 700 moves by -1000.
        m_rewardScroll.MoveBy(new Vector3(view.min.x + view.width / 5 - place.min.x, 0, 0));
        m_rewardScroll.Restrict(instant: true);
    }
}
