namespace Game.UI;

/// <summary>The picture that stands for the rouble's sign in a price.</summary>
public enum RubleSymbolType { Common = 0, Red = 1, Old = 2 }

/// <summary>
/// What something costs, with the sign of its currency. Where its template lets it take the pointer, a tap explains that currency;
/// inside a button it leaves the press to the button.
/// </summary>
public sealed class PriceWidget : Form
{
    private const char RUBLE = '₽';
    private const string MONEY_PLATE = "button-premium", PLAIN_PLATE = "button";

    [Serialize] private UILabel? m_label;
    [Serialize] private CanvasText? m_Text, m_TextTMP;

    /// <summary>A text that the price is put into.</summary>
    [Serialize] private string m_locKey = "";
    [Serialize] private RubleSymbolType m_rubleType;

    /// <summary>Gold and silver have a look of their own.</summary>
    [Serialize] private bool m_setResourcePreset = true;
    [Serialize] private int m_defaultPresetId = 320172545, m_goldPresetId = 1539409872, m_silverPresetId = 557184116;

    /// <summary>The plate under the price, where its template expects real money.</summary>
    private Sprite? m_moneyPlate;

    public PriceBase? Price { get; set; }

    /// <summary>Kept for who asks; the text doesn't show it.</summary>
    public int Discount { get; set; }

    public int DefaultPresetId => m_defaultPresetId;
    public int GoldPresetId => m_goldPresetId;
    public int SilverPresetId => m_silverPresetId;
    public UILabel? Label => m_label;
    private bool CanPay => Price is not ResourcePrice cost || cost.CanCharge();

    public void SetContent(PriceBase? price, int discount = 0)
    {
        Price = price;
        Discount = discount;
        UpdateContent();
    }

    public void UpdateContent()
    {
        if (Price is not { } price)
        {
            SetPreset(m_defaultPresetId);
            Write("Error", canPay: true);
            return;
        }

        SetPreset((price as ResourcePrice)?.GetResource() switch
        {
            CurrencyType.Gold => m_goldPresetId,
            CurrencyType.Silver => m_silverPresetId,
            _ => m_defaultPresetId,
        });
        if (price is IAPPrice or ResourcePrice)
            m_moneyPlate?.spriteName = price is IAPPrice ? MONEY_PLATE : PLAIN_PLATE;
        SetPriceString(price.GetPriceString());
        if (price is FreePrice && m_label is { } label)
        {
            label.presetId = UILabel.NO_PRESET;
            label.ApplyFontSettings(UISettings.Instance?.GetFontSetting(label.FontType), force: true);
        }
    }

    /// <summary>Shows a text that stands for the price.</summary>
    public void SetPriceString(string price)
    {
        string symbol = m_rubleType == RubleSymbolType.Common ? "[Symbol_Ruble]" : $"[Symbol_{m_rubleType}Ruble]";
        string text = price.Replace(RUBLE.ToString(), symbol);
        Write(m_locKey.Length == 0 ? text : TextStorage.GetText(m_locKey, text), CanPay);
    }

    protected override void OnInit()
    {
        m_label ??= Get<UILabel>();
        if ((Get<Sprite>() ?? InParents<UIButtonBase>(inactive: true)?.buttonSprite) is { spriteName: MONEY_PLATE } plate)
            m_moneyPlate = plate;

        // They know no symbols by themselves.
        m_Text?.GetOrAdd<TMPLabelSymbolDrawer>();
        m_TextTMP?.GetOrAdd<TMPLabelSymbolDrawer>();
    }

    protected override void OnEnabled()
    {
        FollowPurse();
        Listen(() => Inventory.OnChanged += FollowPurse, () => Inventory.OnChanged -= FollowPurse);
    }

    /// <summary>What the player buys elsewhere on the page may leave too little for this.</summary>
    private void FollowPurse()
    {
        if (Price is ResourcePrice && m_label is PriceLabel label)
            label.Show(label.text, CanPay);
    }

    private void SetPreset(int id)
    {
        if (m_setResourcePreset)
            m_label?.presetId = id;
    }

    private void Write(string text, bool canPay)
    {
        // A word in place of a price, such as "Free", is written like the captions of buttons.
        m_label?.capitals = !text.Any(char.IsDigit);
        if (m_label is PriceLabel label)
            label.Show(text, canPay);
        else
            m_label?.text = text;
        m_Text?.text = text;
        m_TextTMP?.text = text;
    }

    private void OnClick()
    {
        if (Price is ResourcePrice cost)
            new WindowTask<CurrencyTooltipWindow>(tooltip =>
            {
                tooltip.Item = ItemData.Get(CurrencyStorage.GetResourceId(cost.GetResource()));
                tooltip.StickTo = transform;
                tooltip.OnSearchOpened = null;
            }).Run();
    }
}
