namespace Game.UI;

/// <summary>Sells Fuel for gold a few times a day, and pays some for an advertisement.</summary>
public sealed class StaminaPurchaseWindow : DailyTradeWindow
{
    [Serialize] private UILabel m_staminaForVideo = null!, m_staminaForGold = null!, m_purchaseText = null!;
    [Serialize] private UIButton2 m_purchaseButton = null!;

    // Where the Fuel begins its flight.
    [Serialize] private Form m_goldFormEffectStart = null!, m_adsFormEffectStart = null!;

    protected override CurrencyType Currency => CurrencyType.Stamina;
    protected override GameAds.Type AdType => GameAds.Type.Stamina;
    protected override (UILabel Label, Form Start) Video => (m_staminaForVideo, m_adsFormEffectStart);
    protected override Action<Form, int, float> Flight => UICore.Instance.GetWindow<StatusPanel>().PlayStaminaFx;

    private static EpisodeStates State => EpisodeStates.Instance;

    protected override void OnInit()
    {
        base.OnInit();
        m_purchaseButton.OnAction = Buy;
    }

    protected override void UpdateContent()
    {
        base.UpdateContent();

        // Asked first, since a new day gives all portions back.
        ResourcePrice price = State.GetStaminaPurchasePrice();
        m_staminaForGold.text = Figures.Text($"{GeneralData.Current.CampaignConfig.StaminaPurchaseValue}[Symbol_Stamina]");
        ShowStock(
            "StaminaPurchaseWindow_Available", State.StaminaPurchaseCount, State.GetMaxStaminaPurchaseCount(), m_purchaseButton,
                m_purchaseText, price);
        ApplyAligners();
    }

    [Sample] private static void Typical(StaminaPurchaseWindow window) => ShowSample(1);
    [Sample] private static void SoldOut(StaminaPurchaseWindow window) => ShowSample(State.GetMaxStaminaPurchaseCount());

    /// <summary>The question notes the day, which would otherwise begin as the window opens and give all portions back.</summary>
    private static void ShowSample(int bought)
    {
        _ = State.HasRunOutOfStaminaPurchases();
        State.StaminaPurchaseCount = bought;
    }

    private void Buy()
    {
        if (State.HasRunOutOfStaminaPurchases())
        {
            VIPStore.Open();
            return;
        }

        if (!UIHelper.CheckPriceAndShowOffer(State.GetStaminaPurchasePrice()))
            return;

        LetFly(m_goldFormEffectStart, State.PurchaseStamina());
        UpdateContent();
    }
}
