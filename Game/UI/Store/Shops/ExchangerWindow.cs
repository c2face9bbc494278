namespace Game.UI;

/// <summary>Turns gold into silver, a few times a day, and pays silver for an advertisement.</summary>
[StaysOnBack]
public sealed class ExchangerWindow : Window, IStatusPanelButtonsHideBehaviour
{
    /// <summary>How often a button that rests asks whether there is something to watch again.</summary>
    private const float VideoButtonUpdateTimeSec = 1;

    private const float FLIGHT_DELAY = 0.7f;

    [Serialize] private SceneObject m_adsGroup = null!;
    [Serialize] private UIButton2 m_watchVideoButton = null!;

    // The two faces of that button: with an advertisement, and for who may skip it.
    [Serialize] private SceneObject m_watchVideoContent = null!, m_noVideoContent = null!;
    [Serialize] private UILabel m_silverForVideo = null!;
    [Serialize] private UILabel m_silverForGold = null!;
    [Serialize] private UILabel m_available = null!;
    [Serialize] private UIButton2 m_exchangeButton = null!;
    [Serialize] private UILabel m_exchangeText = null!;

    // Where the silver begins its flight to the status panel.
    [Serialize] private Form m_watchEffectItem = null!, m_exchangeEffectItem = null!;

    private double m_lastVideoButtonUpdate;

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    private static ExchangerState State => ExchangerState.Instance;
    private static int SilverForVideo => CountSilver(GameAds.GetData(GameAds.Type.Silver)?.Reward ?? []);

    protected override void OnInit()
    {
        OnBackgroundClick(Close);
        m_watchVideoButton.OnAction = WatchVideo;
        m_exchangeButton.OnAction = Exchange;
    }

    protected override void OnShow() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Ad, OnTimerCompleted);

    protected override void OnFill() => UpdateContent();

    protected override void OnHide() => TimerManager.Handlers.RemoveCompletedHandler(Source.Ad, OnTimerCompleted);

    protected override void OnWindowUpdate()
    {
        if (!m_watchVideoButton.isEnabled && Time.real - m_lastVideoButtonUpdate >= VideoButtonUpdateTimeSec)
            SetSilverForVideo();
    }

    [Sample]
    private static void Typical(ExchangerWindow window) => State.Counter = 3;

    [Sample]
    private static void SoldOut(ExchangerWindow window) => State.Counter = State.GetMaxCount();

    private static int CountSilver(IEnumerable<SecureItemPack> items) =>
        int.CreateSaturating(items.Where(pack => pack.Id == CurrencyStorage.Const.SilverId).Sum(pack => (long)pack.Count));

    private static void LetFly(Form from, int silver)
    {
        if (silver > 0)
            UICore.Instance.GetWindow<StatusPanel>().PlaySilverFx(from, silver, FLIGHT_DELAY);
    }

    private void UpdateContent()
    {
        int counter = State.Counter, max = State.GetMaxCount();
        ItemPackWithPrice next = State.PrepareItemPackForExchanger(counter);
        m_adsGroup.SetActive(GameCore.Ads?.IsReady(GameAds.Type.Silver) == true);
        SetSilverForVideo();
        m_available.text = TextStorage.GetText("ExchangerWindow_Stock", Math.Max(max - counter, 0), max);
        m_silverForGold.text = $"{next.Count}[Symbol_Silver]";

        // When the day's are used up, the next Patron level has more; the highest has none.
        bool isLeft = counter < max;
        m_exchangeButton.obj.SetActive(isLeft || PlayerData.Current.VIPLevel != GameParamsStorage.Player.MaxVIPLevel);
        m_exchangeText.text = isLeft ? next.Price.GetPriceString() : UIHelper.GetNextVipLevelText();
    }

    private void SetSilverForVideo()
    {
        GameAds? ads = GameCore.Ads;
        m_silverForVideo.text = $"{SilverForVideo}[Symbol_Silver]";
        m_watchVideoButton.isEnabled = ads?.IsReady(GameAds.Type.Silver) == true && !GameAds.IsShowing;
        m_watchVideoContent.SetActive(ads is not { AdsSkipAvailable: true });
        m_noVideoContent.SetActive(ads is { AdsSkipAvailable: true });
        m_lastVideoButtonUpdate = Time.real;
    }

    private void OnTimerCompleted(CompletedTimerData data) => SetSilverForVideo();

    private void WatchVideo()
    {
        m_watchVideoButton.isEnabled = false;
        bool isShown = GameCore.Ads?.Process(GameAds.Type.Silver, result =>
        {
            SetSilverForVideo();
            if (result == AdsShowResult.Finished)
                LetFly(m_watchEffectItem, SilverForVideo);
        }) == true;
        if (!isShown)
            SetSilverForVideo();
    }

    private void Exchange()
    {
        if (!State.IsInStock())
        {
            VIPStore.Open();
            return;
        }

        ItemPackWithPrice next = State.PrepareItemPackForExchanger(State.Counter);
        if (!UIHelper.CheckPriceAndShowOffer(next.Price) || !State.Exchange())
            return;

        LetFly(m_exchangeEffectItem, CountSilver(ItemHelper.Process(next)));
        UpdateContent();
    }
}
