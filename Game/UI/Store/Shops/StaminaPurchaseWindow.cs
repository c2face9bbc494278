namespace Game.UI;

/// <summary>Sells Fuel for gold a few times a day, and pays some for an advertisement.</summary>
[StaysOnBack]
public sealed class StaminaPurchaseWindow : Window, IStatusPanelButtonsHideBehaviour
{
    /// <summary>How often a button that rests asks whether there is something to watch again.</summary>
    private const float VideoButtonUpdateTimeSec = 1;

    private const float FLIGHT_DELAY = 0.7f;

    [Serialize] private SceneObject m_adsGroup = null!;
    [Serialize] private UILabel m_staminaForVideo = null!, m_staminaForGold = null!, m_available = null!, m_purchaseText = null!;
    [Serialize] private UIButton2 m_watchVideoButton = null!, m_purchaseButton = null!;

    // The two faces of that button: with an advertisement, and for who may skip it.
    [Serialize] private SceneObject m_watchVideoContent = null!, m_noVideoContent = null!;

    // Where the Fuel begins its flight to the status panel.
    [Serialize] private Form m_goldFormEffectStart = null!, m_adsFormEffectStart = null!;

    private double m_lastVideoButtonUpdate;

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    private static EpisodeStates State => EpisodeStates.Instance;
    private static List<SecureItemPack> VideoReward => GameAds.GetData(GameAds.Type.Stamina)?.Reward ?? [];

    protected override void OnInit()
    {
        OnBackgroundClick(Close);
        m_watchVideoButton.OnAction = WatchVideo;
        m_purchaseButton.OnAction = Buy;
    }

    protected override void OnShow() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Ad, OnTimerCompleted);

    protected override void OnFill() => UpdateContent();

    protected override void OnHide() => TimerManager.Handlers.RemoveCompletedHandler(Source.Ad, OnTimerCompleted);

    protected override void OnWindowUpdate()
    {
        if (!m_watchVideoButton.isEnabled && Time.real - m_lastVideoButtonUpdate >= VideoButtonUpdateTimeSec)
            SetStaminaForVideo();
    }

    [Sample] private static void Typical(StaminaPurchaseWindow window) => State.StaminaPurchaseCount = 1;
    [Sample] private static void SoldOut(StaminaPurchaseWindow window) => State.StaminaPurchaseCount = State.GetMaxStaminaPurchaseCount();

    private static void LetFly(Form from, int stamina)
    {
        if (stamina > 0)
            UICore.Instance.GetWindow<StatusPanel>().PlayStaminaFx(from, stamina, FLIGHT_DELAY);
    }

    private void UpdateContent()
    {
        bool isLeft = !State.HasRunOutOfStaminaPurchases();
        int count = State.StaminaPurchaseCount, max = State.GetMaxStaminaPurchaseCount();
        m_adsGroup.SetActive(GameCore.Ads?.IsReady(GameAds.Type.Stamina) == true);
        m_staminaForGold.text = $"{GeneralData.Current.CampaignConfig.StaminaPurchaseValue}[Symbol_Stamina]";
        m_available.text = TextStorage.GetText("StaminaPurchaseWindow_Available", Math.Max(max - count, 0), max);

        // When the day's are used up, the next Patron level has more; the highest has none.
        m_purchaseButton.obj.SetActive(isLeft || PlayerData.Current.VIPLevel < GameParamsStorage.Player.MaxVIPLevel);
        m_purchaseText.text = isLeft ? State.GetStaminaPurchasePrice().GetPriceString() : UIHelper.GetNextVipLevelText();
        SetStaminaForVideo();
        ApplyAligners();
    }

    private void SetStaminaForVideo()
    {
        GameAds? ads = GameCore.Ads;
        int stamina = VideoReward.Where(pack => pack.Id == CurrencyStorage.GetResourceId(CurrencyType.Stamina)).Sum(pack => pack.Count);
        m_staminaForVideo.text = $"{stamina}[Symbol_Stamina]";
        m_watchVideoButton.isEnabled = ads?.IsReady(GameAds.Type.Stamina) == true && !GameAds.IsShowing;
        m_watchVideoContent.SetActive(ads is not { AdsSkipAvailable: true });
        m_noVideoContent.SetActive(ads is { AdsSkipAvailable: true });
        m_lastVideoButtonUpdate = Time.real;
    }

    private void OnTimerCompleted(CompletedTimerData data) => SetStaminaForVideo();

    private void WatchVideo()
    {
        m_watchVideoButton.isEnabled = false;
        bool isShown = GameCore.Ads?.Process(GameAds.Type.Stamina, result =>
        {
            SetStaminaForVideo();
            if (result == AdsShowResult.Finished)
                LetFly(m_adsFormEffectStart, VideoReward.FirstOrDefault()?.Count ?? 0);
        }) == true;
        if (!isShown)
            SetStaminaForVideo();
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
