namespace Game.UI;

/// <summary>Tells the player that an item has reached its cap. With its box ticked, it comes only once in a game day.</summary>
public sealed class InventoryCapWarningWindow : Window
{
    private const int NOT_MUTED = -1;

    [Serialize] private UILabel m_text = null!;
    [Serialize] private UICheckbox m_checkbox = null!;
    [Serialize] private UIButton2 m_button = null!;

    public ItemData? Item { get; set; }

    protected override void OnInit()
    {
        m_checkbox.onStateChange = (ticked, source) =>
        {
            if (source == UICheckbox.Source.Click)
                Mute(ticked);
        };
        m_button.OnAction = Close;
        BindInputEvent(InputEvent.Next, m_button);
        BindInputEvent(InputEvent.ButtonBack, m_button);
    }

    protected override void OnShow()
    {
        // A tick of an earlier day holds on: this is today's one warning.
        bool isMuted = PlayerData.WorkingCopy?.InventoryCappedTs > 0;
        Mute(isMuted);
        m_checkbox.setChecked(isMuted, tween: false);
    }

    protected override void OnFill() =>
        m_text.text = Item == null ? "" : TextStorage.GetText("InventoryItemCapped", Item.Name, Figures.Grouped(Item.InventoryCap));

    private static void Mute(bool muted) => PlayerData.WorkingCopy?.InventoryCappedTs = muted ? TimeManager.CurrentTime : NOT_MUTED;

    [Sample]
    private static void Typical(InventoryCapWarningWindow window) => window.Item = ItemData.Get(CurrencyStorage.Const.RaidTicketCurrencyId);
}
