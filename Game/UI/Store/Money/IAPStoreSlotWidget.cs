/*
 * Fills a store card from its Slot and the player's state for that slot, and starts the purchase
 * or the details pop-up. The owner sets Slot and the callbacks, then calls UpdateContent, which
 * looks up a running subscription, keeps it in m_subscriptionState and shapes the info lines and
 * the price by it. StartPurchase and the info button later use that stored value, so UpdateContent
 * has to run again when the slot or its subscription changes.
 */
namespace Game.UI;

/// <summary>The card of a gold pack, a subscription or a destroyer's pack. In a store a tap buys it.</summary>
public sealed class IAPStoreSlotWidget : Form
{
    private static readonly MathParser s_tokenizer = new();
    private static readonly Color s_defaultBackgroundColor = new(131 / 255f, 183 / 255f, 1);
    private static readonly Color s_bonusBackgroundColor = new(204 / 255f, 146 / 255f, 1);

    [Serialize] private UILabel m_subscrInfo1 = null!, m_subscrInfo2 = null!, m_subscrInfo3 = null!;
    [Serialize] private UILabel m_regularInfo1 = null!, m_regularInfo2 = null!;
    [Serialize] private Sprite? m_icon;
    [Serialize] private Widget? m_iconBackground;
    [Serialize] private SceneObject m_hotTag = null!;
    [Serialize] private UILabel m_hotTagLabel = null!;
    [Serialize] private Sprite m_tagSprite = null!;
    [Serialize] private UILabel m_subscriptionStatusLabel = null!;
    [Serialize] private SceneObject m_subscriptionFrame = null!;
    [Serialize] private UIButton2 m_infoButton = null!;

    /// <summary>Missing where a button beside the card tells the price.</summary>
    [Serialize] private PriceWidget? m_price;

    /// <summary>
    /// Null while no subscription of this slot runs, as of the last UpdateContent. Any other value
    /// makes StartPurchase do nothing.
    /// </summary>
    private SubscriptionState? m_subscriptionState;

    public IAPStoreData? StoreData { get; set; }
    public IAPStoreRegularSlot Slot { get; set; } = new();

    /// <summary>Called once it is paid.</summary>
    public Action? OnPurchaseComplete { get; set; }

    /// <summary>Called when the player has asked for the details. They come when the pop-ups before them are closed.</summary>
    public Action? OnDetails { get; set; }

    public Action OnClick { set => GetEventListener(obj).onClick = _ => value(); }

    private IAPStoreRegularSlotState? State => IAPStoreState.Instance.GetRegularState(Slot.SlotId, true);

    public void UpdateContent()
    {
        if (State is not { } state)
            return;

        // Has to precede SetInfo, whose choice of labels depends on it.
        m_subscriptionState = SubscriptionStates.Instance.GetActiveStateByStoreSlotId(Slot.SlotId);
        m_icon?.spriteName = Slot.IconStr ?? "";
        m_iconBackground?.color = Slot.IsBonusIcon ? s_bonusBackgroundColor : s_defaultBackgroundColor;
        SetTag(state);
        SetInfo(state, isRegular: m_subscriptionState is null && Slot.SlotType == IAPStoreSlotType.Normal);

        m_price?.obj.SetActive(m_subscriptionState is null);
        m_subscriptionStatusLabel.obj.SetActive(m_subscriptionState is not null);
        if (m_subscriptionState is { } running)
        {
            m_subscriptionStatusLabel.SetTextById("IAPStoreWindow_SubscriptionStatus", IAPStoreSubscrWidget.RestOf(running));
            // Comes after SetInfo, which fills the same label from InfoString2 and would overwrite
            // this text.
            m_subscrInfo2.SetTextById("IAPStoreDetailsWindow_activated");
        }
        else
        {
            m_price?.SetContent(Slot.Price);
        }
    }

    public void TryBuyIAP()
    {
        SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        StartPurchase();
    }

    /// <summary>
    /// The details pop-up gets this method as its purchase action, so unlike TryBuyIAP it plays no
    /// click. OnPurchaseComplete is read here: a callback assigned later doesn't reach a purchase
    /// already queued.
    /// </summary>
    public void StartPurchase()
    {
        if (m_subscriptionState is null && Slot.Price.CanCharge())
            new SlotPurchase(Slot) { OnPaid = OnPurchaseComplete }.Queue();
    }

    protected override void OnInit() => m_infoButton.OnAction = () =>
    {
        if (!Slot.Price.CanCharge() || State is not { } state)
            return;

        // The lambda reads m_subscriptionState only when it runs, while state is the one found at
        // the tap.
        ModalWindowManager.Instance.AddModalTask<IAPStoreDetailsWindow>(
            window => window.SetContent(state, m_subscriptionState, StartPurchase, OnPurchaseComplete));
        OnDetails?.Invoke();
    };

    /// <summary>An unreadable colour leaves the last one.</summary>
    private static void Paint(Sprite sprite, string color)
    {
        if (PlexiText.TryParseColor(color, 0, out Color parsed))
            sprite.color = parsed;
        else
            KzLog.Warning($"\"{color}\" is no colour");
    }

    private void SetTag(IAPStoreRegularSlotState state)
    {
        // A one-time pack carries the first-time tag whatever its state. Other packs need both
        // IsFirstBonus and a bonus item that exists.
        bool isFirst = Slot.OneTimePurchase || (state.IsFirstBonus && ItemData.Exist(Slot.FirstBonusItem.Id));
        (LocalizedString tag, string color) = isFirst
            ? (Slot.DiscountStrFirstTime, Slot.DiscountColorFirstTime)
            : (Slot.DiscountStr, Slot.DiscountColor);
        string text = tag.FindStringForCurrentLanguage() ?? "";
        m_hotTag.SetActive(!string.IsNullOrWhiteSpace(text));
        m_hotTagLabel.text = text;
        Paint(m_tagSprite, color);
    }

    /// <summary>
    /// Fills one set of labels and hides the other. Each info string is evaluated as an expression:
    /// with a total of 1200, "[total]" yields 1200, which then goes through Figures.Regroup.
    /// </summary>
    private void SetInfo(IAPStoreRegularSlotState state, bool isRegular)
    {
        m_subscriptionFrame.SetActive(!isRegular);
        UILabel[] regular = [m_regularInfo1, m_regularInfo2], subscription = [m_subscrInfo1, m_subscrInfo2, m_subscrInfo3];
        foreach (UILabel label in isRegular ? subscription : regular)
            label.obj.SetActive(false);

        UILabel[] lines = isRegular ? regular : subscription;
        LocalizedString[] texts = [Slot.InfoString1, Slot.InfoString2, Slot.InfoString3];

        // Whoever is showing this card may be evaluating something himself.
        IContext? outer = Evaluator.CurrentContext;
        try
        {
            Evaluator.SetContext(new IAPStoreSlotInfoContext(state));
            // Zip ends with the shorter list: the regular set has two labels, so InfoString3
            // appears only in the subscription set.
            foreach ((UILabel line, LocalizedString text) in lines.Zip(texts))
            {
                string? formula = text.FindStringForCurrentLanguage();
                line.obj.SetActive(formula != null);
                if (formula != null)
                    line.text = Figures.Regroup(Evaluator.RpnEval(Parser.ParseExpression(s_tokenizer, formula)).StrValue);
            }
        }
        catch (Exception exception)
        {
            KzLog.Warning($"An info line of slot {Slot.SlotId} can't be read: {exception.Message}");
            // One unreadable expression blanks the whole set, including lines that were evaluated
            // before it.
            Array.ForEach(lines, line => line.text = "");
        }
        finally
        {
            // Runs after an exception too; otherwise the outer evaluation would go on with this
            // card's numbers.
            Evaluator.SetContext(outer);
        }
    }
}
