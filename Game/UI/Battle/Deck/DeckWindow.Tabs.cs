/*
 * Switches between the decks of a mode and lets two of them trade ships. A tap goes through
 * SelectDeck, which stores the index and redraws the whole page. A drag shows a cursor in
 * OnTabDrag, and the release in OnTabPress looks for the nearest tab, trades the two decks and
 * selects the target. The cursor's active state is what tells a drag from a plain press.
 */
namespace Game.UI;

// The tabs of the modes with several decks. One dragged onto another trades their ships.
public sealed partial class DeckWindow
{
    private const float CURSOR_SCALE = 1.3f;
    private const float CURSOR_SECONDS = 0.3f;

    /// <summary>
    /// Half the width and height of the area around a tab's centre in which a drop counts, in the
    /// tab's own units.
    /// </summary>
    private static readonly Vector2 s_tabReach = new(200, 100);

    [Serialize] private List<NumberedCheckbox> m_selectDeck = [];
    [Serialize] private SceneObject m_deckCaption = null!;
    [Serialize] private Transform m_deckDragCursor = null!;

    private int m_selectedDeckIndex;

    private void InitDeckTabs()
    {
        foreach ((int index, NumberedCheckbox tab) in m_selectDeck.Index())
        {
            tab.Setup(index, SelectDeck);
            // A tab may be visible before its deck can be used. With three tabs and two decks, the
            // third is faded, refuses the check and names deck 3 in its notice.
            tab.CanSetChecked = () =>
            {
                if (index >= Rules.DeckCount)
                    Notice.Queue("DeckWindow_clanBossDeckNotAvailable", index + 1);
                return index < Rules.DeckCount;
            };
            UIFormEventListener listener = GetEventListener(tab);
            // Added with += so that handlers already on the tab stay in place.
            listener.onPress += (_, pressed) => OnTabPress(index, pressed);
            listener.onDrag += (_, _) => OnTabDrag(index);
        }
    }

    private void ShowDeckTabs()
    {
        m_deckDragCursor.obj.SetActive(false);
        m_deckCaption.SetActive(Rules.DeckTabCount == 0);
        for (int i = 0; i < m_selectDeck.Count; i++)
        {
            m_selectDeck[i].obj.SetActive(i < Rules.DeckTabCount);
            (m_selectDeck[i].Saturate, m_selectDeck[i].Alpha) = i < Rules.DeckCount ? (1, 1) : (0, 0.45f);
        }

        NumberedCheckbox.Check(m_selectDeck, m_selectedDeckIndex);
    }

    private void SelectDeck(int index)
    {
        EventManager.SendNewPlayerAction("deck_window_deck_selected");
        m_selectedDeckIndex = index;
        UpdateContent();
    }

    private void OnTabDrag(int index)
    {
        if (index >= Rules.DeckCount)
            return;

        // The first drag event starts the cursor at its normal size and lets it grow; later ones
        // only move it.
        if (!m_deckDragCursor.obj.activeSelf)
        {
            m_deckDragCursor.obj.SetActive(true);
            m_deckDragCursor.localScale = Vector3.one;
            TweenScale.Begin(m_deckDragCursor.obj, CURSOR_SECONDS, Vector3.one * CURSOR_SCALE);
        }

        m_deckDragCursor.localPosition = UiCamera.ToLocal(m_deckDragCursor.parent!, UiCamera.touch!.position);
    }

    private void OnTabPress(int index, bool pressed)
    {
        EventManager.SendNewPlayerAction(pressed ? "deck_window_deck_pressed" : "deck_window_deck_unpressed");
        if (pressed || !m_deckDragCursor.obj.activeSelf)
            return;

        m_deckDragCursor.obj.SetActive(false);
        // Takes the closest tab in reach among the usable decks. The dragged tab takes part too,
        // and FirstOrDefault also falls back to it, so a drop near home or far from all tabs
        // trades nothing.
        int target = Enumerable.Range(0, Rules.DeckCount)
            .Where(i => MathF.Abs(Away(i).x) < s_tabReach.x && MathF.Abs(Away(i).y) < s_tabReach.y)
            .OrderBy(i => Away(i).length)
            .FirstOrDefault(index);
        if (target == index)
            return;

        DeckRules.Trade(Rules.GetDeck(index), Rules.GetDeck(target));
        // Follows the dragged ships to their new deck, and redraws the page after the trade.
        SelectDeck(target);

        Vector2 Away(int tab) => UiCamera.ToLocal(m_selectDeck[tab].transform, UiCamera.touch!.position);
    }
}
