/*
 * Shows one of the mode's enemy fleets and lets the player switch between them, with
 * m_enemyArmyIndex as the shared choice that SetupEnemies draws. For a crusade, BanShips has ships
 * picked and either bans them at once or hands them to a window that allows another pick. Both
 * ways lead to PlayShipBanEffects, whose routine redraws the page and points out the banned ships
 * one by one.
 */
namespace Game.UI;

// Which enemy is looked at, and the crusade's bans.
public sealed partial class DeckWindow
{
    [Serialize] private EnemySideWidget m_enemy = null!;
    [Serialize] private List<NumberedCheckbox> m_enemySelectDeck = [];
    [Serialize] private SceneObject m_enemyCaption = null!;
    [Serialize] private UIButton2 m_enemyDeckButton = null!;
    [Serialize] private Transform m_fxShipLocked = null!;
    [Serialize] private UILabel m_bannedShips = null!;

    /// <summary>
    /// Set to 0 at each show, and put back by the action that GetChoice returns.
    /// </summary>
    private int m_enemyArmyIndex;

    public void PlayShipBanEffects(List<int> shipIds) => StartRoutine(ShowBans(shipIds));

    /// <summary>
    /// The opponent is read when the button is pressed, so the button can be set up before one is
    /// known.
    /// </summary>
    private void InitEnemies() => m_enemyDeckButton.OnAction = () => WindowStack.Instance?.Push<GrandArenaEnemyDeckWindow>(window =>
    {
        window.Player = GrandArenaAttackDeck.Opponent;
        window.IsOpenedFromDeck = true;
    });

    private void SetupEnemies()
    {
        NumberedCheckbox.Show(m_enemySelectDeck, Rules.EnemyCount, m_enemyArmyIndex, SelectEnemy);
        m_enemyCaption.SetActive(Rules.EnemyCount > 1 && CurrentMode is Mode.Campaign_Mission or Mode.Challenge);
        m_enemyDeckButton.obj.SetActive(CurrentMode == Mode.GrandArena_Attack);
        m_enemy.Show(Rules.GetEnemy(m_enemyArmyIndex), Rules.IsDefense);
    }

    private void SelectEnemy(int index)
    {
        EventManager.SendNewPlayerAction("deck_window_deck_selected");
        m_enemyArmyIndex = index;
        SetupEnemies();
    }

    private void BanShips(CrusadeBase crusade)
    {
        List<int> picked = crusade.PickRandomShipsToBan();
        // Picking again is offered only for two ships or more; a single one is banned straight
        // away. An empty pick does nothing.
        if (picked.Count > 1 && crusade.CanRepickShipsToBan)
        {
            ModalWindowManager.Instance.AddModalTask<CrusadeRepickBanWindow>(window =>
            {
                window.ShipsToBanContext = picked;
                window.OnBanPickedShips = PlayShipBanEffects;
            });
        }
        else if (picked.Count > 0)
        {
            crusade.BanPickedShips();
            PlayShipBanEffects(picked);
        }
    }

    private IEnumerator ShowBans(List<int> shipIds)
    {
        // Redraws first, so that the cards show the state after the ban.
        UpdateContent();
        m_bannedShips.SetTextById("DeckWindow_bannedShips", HeroData.GetNames(shipIds));
        m_bannedShips.obj.SetActive(true);
        // Holds the effect back until the window is active, as another one may still cover it.
        yield return Wait.While(() => !IsActive());
        // Chosen after the wait, from the ships the cards hold by then. Banned ships without a
        // card in the strip are passed over.
        foreach (DeckShipWidget card in m_fleetShips.FindAll(card => card.Ship is { } ship && shipIds.Contains(ship.Id)))
        {
            SetWidgetOnScreen(card);
            m_fxShipLocked.obj.SetActive(true);
            // Lasts one second of real time for each ship. The position is set anew in each frame
            // because the card may still be moving as the strip scrolls to it.
            for (double end = Time.real + 1; Time.real < end;)
            {
                m_fxShipLocked.position = card.transform.position;
                yield return null;
            }

            m_fxShipLocked.obj.SetActive(false);
        }
    }
}
