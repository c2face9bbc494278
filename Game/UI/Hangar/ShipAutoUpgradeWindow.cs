/*
 * Compares a ship before and after an upgrade, lists the price and runs OnConfirm only if the
 * player presses the upgrade button. The caller supplies OnConfirm and calls SetContent, which
 * fills the widgets and also stores itself in m_fill, so that OnFill can repeat the same work
 * later. SetItems can be overridden to arrange the items differently, with ShowRow as the shared
 * way to fill one row. Hiding the window drops both delegates, so content and callback must be
 * given again for the next use.
 */
namespace Game.UI;

/// <summary>Asks before an automatic upgrade: the ship before and after it, and everything that it will use up.</summary>
public class ShipAutoUpgradeWindow : Window
{
    [Serialize] private ShipWidgetPlayer m_shipBefore = null!;
    [Serialize] private ShipWidgetPlayer m_shipAfter = null!;
    [Serialize] private UILabel m_powerBefore = null!;
    [Serialize] private UILabel m_powerAfter = null!;
    [Serialize] private UILabel m_shipLabel = null!;
    [Serialize] private UIButton2 m_upgradeButton = null!;
    [Serialize] private UIButton2 m_cancelButton = null!;

    [Serialize] private ScrollView? m_itemsScrollView;

    /// <summary>The first is the pattern for the others.</summary>
    [Serialize] private List<ItemWidget> m_items = [];

    /// <summary>
    /// Null until SetContent has run, and again after hiding; OnFill then does nothing.
    /// </summary>
    private Action? m_fill;

    /// <summary>Runs once, when the player agrees.</summary>
    public Action? OnConfirm { get; set; }

    public void SetContent(HeroInstance unitBefore, HeroInstance unitAfter, IReadOnlyDictionary<int, int> usedItems)
    {
        // Only stores the call, so there is no endless recursion. The ships and the dictionary are
        // held by reference, so a later refill shows their state at that time.
        m_fill = () => SetContent(unitBefore, unitAfter, usedItems);
        m_shipLabel.SetTextById("UpgradeTooltipWindow_ForShip", unitBefore.Name);
        m_shipBefore.ShowExp = true;
        m_shipAfter.ShowExp = true;
        m_shipBefore.SetContent(unitBefore);
        m_shipAfter.SetContent(unitAfter);
        m_powerBefore.text = PowerOf(unitBefore);
        m_powerAfter.text = PowerOf(unitAfter);
        int silver = CurrencyStorage.GetResourceId(CurrencyType.Silver);
        // Entries with a count of zero or less are left out. Silver comes first whatever its
        // amount, since true sorts above false in descending order, and the rest follow by falling
        // count: silver 500, A 3, B 0, C 700 becomes silver, C, A.
        SetItems([.. usedItems.Where(item => item.Value > 0).Select(item => new ItemPack(item.Key, item.Value))
            .OrderByDescending(pack => pack.Id == silver).ThenByDescending(pack => pack.Count)]);
    }

    public virtual void SetItems(IReadOnlyList<ItemPack> items) => ShowRow(m_items, items);

    protected static void ShowRow(List<ItemWidget> row, IReadOnlyList<ItemPack> items) =>
        UIHelper.InitWidgets(row, items.Count, (index, card) => card.SetContent(items[index]), rename: true);

    /// <summary>For samples: some silver and this many kinds of items.</summary>
    /// <param name="levels">How many the ship gains; without any, it comes nearer to the next.</param>
    protected static void Ask(ShipAutoUpgradeWindow window, int items, int levels = 1)
    {
        // Both start as the same ship, and only the earlier copy loses levels. With levels at 0
        // they differ just in experience, a fifth against three quarters of what the next level
        // needs.
        HeroInstance after = SampleFleets.Ship(10), before = after.Clone();
        before.Level -= levels;
        before.Experience = before.ExpForNextLevel / 5;
        after.Experience = after.ExpForNextLevel * 3 / 4;
        var used = EquipmentStorage.Instance.Items.Take(items).ToDictionary(item => item.Id, _ => 1);
        used[CurrencyStorage.GetResourceId(CurrencyType.Silver)] = 12500;
        window.SetContent(before, after, used);
    }

    protected override void OnInit()
    {
        m_cancelButton.OnAction = Hide;
        m_upgradeButton.OnAction = () =>
        {
            // The callback is taken out of the property before it runs, so a second press before
            // the window is gone finds null and cannot pay twice.
            Action? confirm = OnConfirm;
            OnConfirm = null;
            confirm?.Invoke();
            Hide();
        };
        BindInputEvent(InputEvent.Next, m_upgradeButton);
        BindInputEvent(InputEvent.ButtonBack, m_cancelButton);
        // Goes through the back input, so a click beside the window takes the same way as the
        // cancel button.
        OnBackgroundClick(() => TriggerInput(InputEvent.ButtonBack));
    }

    protected override void OnShow() => m_itemsScrollView?.ResetPosition();

    protected override void OnFill() => m_fill?.Invoke();

    protected override void OnHide()
    {
        // After a cancel the callback must not stay behind, or the next confirmation could run it
        // for another ship.
        OnConfirm = null;
        m_fill = null;
    }

    [Sample]
    private static void Typical(ShipAutoUpgradeWindow window) => Ask(window, items: 4);

    [Sample]
    private static void SameLevel(ShipAutoUpgradeWindow window) => Ask(window, items: 4, levels: 0);

    private static string PowerOf(HeroInstance ship) =>
        TextStorage.GetText("Common_NamedValue", TextStorage.GetText("ShipWindow_Power"), Figures.Whole(ship.Power));
}
