/*
 * Provides the pop-ups that tell a message, ask before a purchase and break down a pack of gold.
 * Each Show fills in its texts and then calls Open from the base class, so that nothing stale is
 * seen. The two that sell keep the slot in m_slot between Show and Purchase, which hands it to
 * VIPStore.
 */
namespace Game.UI;

/// <summary>A pop-up within the store's page. A tap beside it closes it.</summary>
public abstract class StorePopUp : Form
{
    [Serialize] private CanvasButton _backgroundButton = null!;

    /// <returns>Whether it was open.</returns>
    public bool Hide()
    {
        // Read before switching off, as afterwards the answer would always be false.
        bool wasOpen = obj.activeSelf;
        obj.SetActive(false);
        return wasOpen;
    }

    /// <summary>
    /// The lambda drops the result of Hide, which a click has no use for. A subclass that overrides
    /// OnInit must call this one, or a tap beside it no longer closes it.
    /// </summary>
    protected override void OnInit() => _backgroundButton.clicked += () => Hide();

    protected void Open() => obj.SetActive(true);
}

/// <summary>A text.</summary>
public sealed class MessagePopUp : StorePopUp
{
    [Serialize] private Label _textArea = null!;

    public void Show(string message)
    {
        _textArea.text = message;
        Open();
    }
}

/// <summary>What a slot holds, with its price: asked before gold is spent.</summary>
public sealed class PurchaseApprovePopUp : StorePopUp
{
    [Serialize] private UIButton2 _buyButton = null!;
    [Serialize] private PriceWidget _price = null!;
    [Serialize] private CanvasText _description = null!;

    /// <summary>
    /// Null until the first Show, and replaced by each later one, so Purchase buys what was shown
    /// last.
    /// </summary>
    private IAPSlotBase? m_slot;

    /// <param name="button">The one that was tapped; it rests until the store is refreshed.</param>
    public void Show(IAPSlotBase slot, UIButton2? button)
    {
        button?.isEnabled = false;
        m_slot = slot;
        // Each award ends its own line: two awards with counts 1 and 5 give two lines, closing
        // with x1 and x5.
        _description.text = string.Concat(SlotChecker.GetAwards(slot).Select(award => Figures.Fill(
            "<color=#ffbb35><b>{0}</b></color> x{1}\n", award.ItemData?.Name, award.Count)));
        _buyButton.OnAction = Purchase;
        _price.SetContent(slot.Price);
        Open();
    }

    /// <summary>
    /// No button is passed along, since Show has already disabled the one that was tapped.
    /// </summary>
    public void Purchase() => VIPStore.StartPurchase(m_slot, null);
}

/// <summary>What a pack of gold comes to, line by line, and the Patron level that it leads to.</summary>
public sealed class PurchaseInfoPopUp : StorePopUp
{
    [Serialize] private UIButton2 _buyButton = null!;
    [Serialize] private PriceWidget _price = null!;
    [Serialize] private SceneObject _baseGoldRoot = null!, _bonusGoldRoot = null!, _firstBonusGoldRoot = null!, _totalGoldRoot = null!;
    [Serialize] private SceneObject _subscriptionRoot = null!, _vipPointsRoot = null!, _nextPointsRoot = null!;
    [Serialize] private Label _baseGoldTextArea = null!, _bonusGoldTextArea = null!, _firstBonusGoldTextArea = null!,
        _totalGoldTextArea = null!;
    [Serialize] private Label _subscriptionCountTextArea = null!, _vipPointsTextArea = null!;
    [Serialize] private UILabel _currentVipPointsTextArea = null!, _nextVipPointsTextArea = null!;

    private IAPSlotBase? m_slot;

    /// <inheritdoc cref="PurchaseApprovePopUp.Show"/>
    public void Show(IAPSlotBase slot, UIButton2? button)
    {
        button?.isEnabled = false;
        m_slot = slot;
        // All sums below come from the regular state, so without one the pop-up is not opened.
        if (IAPStoreState.Instance.GetRegularState(slot.SlotId, true) is not { } state)
            return;

        SetRow(_baseGoldRoot, _baseGoldTextArea, state.GetBaseGold());
        // Two bonuses share this row: 100 and 50 are shown as 150.
        SetRow(_bonusGoldRoot, _bonusGoldTextArea, state.GetBonusGold() + state.GetVIPBonusGold());
        SetRow(_firstBonusGoldRoot, _firstBonusGoldTextArea, state.GetFirstBonusGold());
        SetRow(_totalGoldRoot, _totalGoldTextArea, state.GetTotalGold());
        SetRow(_vipPointsRoot, _vipPointsTextArea, slot.GetVipExp());
        SetRow(_subscriptionRoot, _subscriptionCountTextArea, state.GetSubscriptionGold());

        int current = PlayerData.Current.VIPLevel, next = state.GetVIPLevelPrediction();
        // The next level appears only if this purchase would change the current one.
        _nextPointsRoot.SetActive(current != next);
        _currentVipPointsTextArea.SetTextById("Common_VIP", current);
        _nextVipPointsTextArea.SetTextById("Common_VIP", next);
        _buyButton.OnAction = Purchase;
        _price.SetContent(slot.Price);
        Open();
    }

    public void Purchase() => VIPStore.StartPurchase(m_slot, null);

    private static void SetRow(SceneObject row, Label value, int count)
    {
        // A row with nothing to add is hidden, so the player sees only the parts that make up this
        // pack.
        row.SetActive(count > 0);
        value.text = Figures.Grouped(count);
    }
}
