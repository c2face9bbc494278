/*
 * Holds a pair of drawn ship ids and has the crusade carry out the ban when the player leaves.
 * OnShow fetches the running crusade and sees to it that a pair is there, ShowPair puts ships and
 * price on screen, and Repick swaps the pair for gold. A draw or a payment that fails leads Repick
 * to Accept, so those paths end in the ban too. The opener sets ShipsToBanContext and
 * OnBanPickedShips; OnAfterHide clears them, so a later opening has to set them again.
 */
namespace Game.UI;

/// <summary>
/// Shows the two ships that the event crusade is about to ban, and lets the player draw others for gold. Leaving it bans them.
/// </summary>
public sealed class CrusadeRepickBanWindow : Window
{
    private const int PAIR = 2;

    /// <summary>In seconds. An earlier press belongs to a double click, and would pay for ships that nobody has seen.</summary>
    private const float GLANCE = 0.5f;

    [Serialize] private DeckShipWidget m_ship1 = null!, m_ship2 = null!;
    [Serialize] private UIButton2 m_saveButton = null!, m_lostButton = null!;
    [Serialize] private UILabel m_saveLabel = null!;

    private CrusadeBase m_crusade = null!;
    /// <summary>
    /// Set together with the label in SetContent, so Repick charges the sum that the player has
    /// read.
    /// </summary>
    private ResourcePrice m_repickPrice = new();
    /// <summary>
    /// Time.real of the last paid draw. Opening the window doesn't set it, so the first pair starts
    /// no wait of its own.
    /// </summary>
    private double m_drawnAt;

    /// <summary>The ids of the drawn ships.</summary>
    public List<int> ShipsToBanContext { get; set; } = [];

    /// <summary>Told which ships have been banned.</summary>
    public Action<List<int>>? OnBanPickedShips { get; set; }

    private static HeroCollection Ships => PlayerData.Current.HeroCollection;

    protected override void OnInit()
    {
        m_saveButton.OnAction = Repick;
        m_lostButton.OnAction = Accept;
        BindInputEvent(InputEvent.ButtonBack, Accept);
    }

    protected override void OnShow()
    {
        m_crusade = CrusadeService.Instance?.GetCurrentInstance()
            ?? throw new InvalidOperationException("No crusade is chosen: set CrusadeService.CurrentMode before opening its bans");
        // A pair handed in by the opener is kept, which lets the gold offer bring back the same
        // ships. A shorter list is replaced as a whole.
        if (ShipsToBanContext.Count < PAIR)
            ShipsToBanContext = m_crusade.PickRandomShipsToBan();
        // The error is reported and the window stays open; SetContent hides the card of a ship
        // that isn't found.
        if (ShipsToBanContext.Count < PAIR)
        {
            EventManager.SendGameError(
                "CrusadeRepickBanWindow_error", "can't find two ships to repick, " + string.Join(", ", m_crusade.ShipsToBan));
        }
    }

    protected override void OnFill() => ShowPair();

    protected override void OnAfterHide()
    {
        ShipsToBanContext = [];
        OnBanPickedShips = null;
    }

    [Sample]
    private static void Typical(CrusadeRepickBanWindow window)
    {
        SampleModes.RunCrusadeEvent();
        CrusadeBase crusade = SampleModes.Crusade(CrusadeService.Mode.Event);
        crusade.PlayerUnits = [.. Ships.Heroes.Select(ship => UnitInfo.Create(ship.Id, ship.Level))];
        window.ShipsToBanContext = crusade.ShipsToBan = [.. FleetSorter.ByPower(Ships.Heroes).Take(PAIR).Select(ship => ship.Id)];
        PlayerData.Current.Inventory.AddResource(CurrencyType.Gold, 500);
    }

    /// <summary>
    /// The price is asked for again with each pair, so a change after a draw reaches both the label
    /// and the next payment.
    /// </summary>
    private void ShowPair() => SetContent(
        m_crusade.GetBanRepickPrice(), Ships.TryGet(ShipsToBanContext.ElementAtOrDefault(0)),
            Ships.TryGet(ShipsToBanContext.ElementAtOrDefault(1)));

    private void SetContent(ResourcePrice price, HeroInstance? ship1, HeroInstance? ship2)
    {
        Show(m_ship1, ship1);
        Show(m_ship2, ship2);
        m_repickPrice = price;
        m_saveLabel.SetTextById("CrusadeBanWindow_Save", price.Count);

        static void Show(DeckShipWidget card, HeroInstance? ship)
        {
            card.obj.SetActive(ship is not null);
            if (ship is not null)
                card.SetContent(ship);
        }
    }

    private void Repick()
    {
        if (Time.real < m_drawnAt + GLANCE)
            return;

        if (!m_repickPrice.CanCharge())
        {
            // Copied to locals because hiding this window clears both properties in OnAfterHide,
            // while the offer may be cancelled much later and must reopen the window with them.
            int price = m_repickPrice.Count;
            List<int> ships = ShipsToBanContext;
            Action<List<int>>? onBanned = OnBanPickedShips;
            ModalWindowManager.Instance.AddModalTask<GoldOfferWindow>(offer =>
            {
                offer.Price = price;
                offer.OnCancelEvent = () => ModalWindowManager.Instance.AddModalTask<CrusadeRepickBanWindow>(window =>
                {
                    window.ShipsToBanContext = ships;
                    window.OnBanPickedShips = onBanned;
                });
            });
            Hide();
            return;
        }

        if (m_crusade.RepickShipsToBan() is not { } drawn)
        {
            Accept();
            return;
        }

        // Payment comes after the draw, so a draw that yields null costs nothing.
        if (!InnerPurchase.Pay(m_repickPrice, EventManager.CreateCrusadeRepickShips(InnerPurchase.GetCost(m_repickPrice))))
        {
            Accept();
            return;
        }

        if (drawn.Count < PAIR)
        {
            Accept();
            return;
        }

        // The slice is a new list of the first two ids: a draw of 7, 9, 4 shows the ships 7 and 9.
        ShipsToBanContext = drawn[..PAIR];
        // Starts the wait: after a draw at 20.0 seconds, presses before 20.5 are ignored.
        m_drawnAt = Time.real;
        ShowPair();
        m_ship1.PlayAnimation(Event.Custom1);
        m_ship2.PlayAnimation(Event.Custom1);
    }

    private void Accept()
    {
        List<int> picked = m_crusade.PickRandomShipsToBan();
        // The callback runs before Hide, since OnAfterHide drops it, and is skipped when
        // BanPickedShips returns false. The window closes in either case.
        if (m_crusade.BanPickedShips())
            OnBanPickedShips?.Invoke(picked);
        Hide();
    }
}
