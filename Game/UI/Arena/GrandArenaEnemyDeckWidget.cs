/*
 * Switches one panel between a fleet with its ship cards and a grey locked state; the window
 * refills the same panels for other opponents, so SetContent first undoes what SetLockedDeck has
 * changed.
 */
namespace Game.UI;

/// <summary>One fleet of an opponent, or the place of one that his league doesn't fight with.</summary>
public sealed class GrandArenaEnemyDeckWidget : Form
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private List<ShipWidgetMob> m_ships = [];
    [Serialize] private SceneObject m_deck = null!, m_lockedDeck = null!;

    /// <param name="index">Counted from 0.</param>
    public void SetContent(int index, PlayerLeaderboardInfo player)
    {
        // A missing list, or one that is too short, gives an empty fleet: the panel stays open and
        // its cards are hidden.
        HeroInstanceDeck fleet = player.Decks?.ElementAtOrDefault(index) ?? new HeroInstanceDeck();
        Saturate = 1;
        m_lockedDeck.SetActive(false);
        m_deck.SetActive(true);
        m_title.SetTextById("GrandArenaEnemyDeckWindow_Deck", index + 1, Figures.Grouped(HeroPower.GetIntPowerForUI(fleet)));
        foreach ((int place, ShipWidgetMob card) in m_ships.Index())
        {
            // A fleet of 3 on a panel of 5 cards hides the last two, and a gap within the fleet
            // hides its card as well.
            HeroInstance? ship = place < fleet.Size ? fleet[place] : null;
            card.obj.SetActive(ship != null);
            if (ship == null)
                continue;

            card.ShowName = false;
            card.SetContent(ship);
        }
    }

    public void SetLockedDeck()
    {
        Saturate = 0;
        m_title.text = "";
        m_lockedDeck.SetActive(true);
        m_deck.SetActive(false);
    }
}
