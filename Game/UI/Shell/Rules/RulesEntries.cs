/*
 * Fills the three kinds of row in the rules window: a paragraph, a pair of example fleets, and the
 * pay of some league places. SetContent overwrites what an earlier entry left in the row,
 * including what was shown or hidden, so the window can use a row again.
 */
namespace Game.UI;

/// <summary>A paragraph of rules.</summary>
public sealed class RulesTextEntryWidget : Form
{
    [Serialize] private UILabel m_text = null!;

    public void SetContent(string text) => m_text.text = text;
}

/// <summary>One or two example fleets.</summary>
public sealed class RulesDeckEntryWidget : Form
{
    [Serialize] private SceneObject m_deck1 = null!, m_deck2 = null!;
    [Serialize] private List<ShipWidget> m_ships1 = [], m_ships2 = [];

    public void SetContent(HintDeck deck1, HintDeck deck2)
    {
        Show(m_deck1, m_ships1, deck1);
        Show(m_deck2, m_ships2, deck2);
    }

    private static void Show(SceneObject parent, List<ShipWidget> cards, HintDeck deck)
    {
        // A deck without a single ship hides its whole group, so an entry with one fleet leaves no
        // empty frame for the second.
        parent.SetActive(deck.Units.Any(ship => ship is not null));
        for (int i = 0; i < cards.Count; i++)
        {
            // The cards set the count: with five cards and three ships, cards 3 and 4 get null and
            // are hidden.
            HeroData? ship = deck.Units.ElementAtOrDefault(i);
            cards[i].obj.SetActive(ship is not null);
            if (ship is not null)
                cards[i].SetContent(HeroInstance.Create(ship.Id, 1));
        }
    }
}

/// <summary>What some places of a league are paid. Without a place it is for everybody, and the table has the whole row.</summary>
public sealed class RulesRewardEntryWidget : Form
{
    [Serialize] private UILabel m_rank = null!;
    [Serialize] private Table m_table = null!;
    [Serialize] private List<ItemWidget> m_items = [];
    [Serialize] private Transform m_withRank = null!, m_withoutRank = null!;

    public List<SecureItemPack> Items { get; private set; } = [];

    public void SetContent(List<SecureItemPack> items, int minRank, int rankCount)
    {
        Items = items;
        // One table serves both layouts and moves to the other parent when a reused row changes
        // its kind.
        m_table.transform.SetParent(minRank < 0 ? m_withoutRank : m_withRank, keepWorld: false);
        m_rank.obj.SetActive(minRank >= 0);
        m_rank.text = minRank >= 0 ? RulesPage.GetRankText(minRank, rankCount) : "";
        UIHelper.InitWidgets(m_items, items.Count, (i, card) => card.SetContent(items[i]));
    }
}
