namespace Game.UI;

/// <summary>
/// What the pop-ups share that trade in one currency: a few portions a day cost gold, and an advertisement pays some too. What the player
/// gets flies into the status panel.
/// </summary>
public abstract class DailyTradeWindow : Window, IStatusPanelButtonsHideBehaviour
{
    /// <summary>How often a button that rests asks whether there is something to watch again.</summary>
    private const float VideoButtonUpdateTimeSec = 1;

    private const float FLIGHT_DELAY = 0.7f;

    [Serialize] private SceneObject m_adsGroup = null!;
    [Serialize] private UIButton2 m_watchVideoButton = null!;

    // The two faces of that button: with an advertisement, and for who may skip it.
    [Serialize] private SceneObject m_watchVideoContent = null!, m_noVideoContent = null!;

    /// <summary>How many portions are left today.</summary>
    [Serialize] private UILabel m_available = null!;

    private double m_lastVideoButtonUpdate;

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    protected abstract CurrencyType Currency { get; }
    protected abstract GameAds.Type AdType { get; }

    /// <summary>Says what an advertisement pays, and where that begins its flight.</summary>
    protected abstract (UILabel Label, Form Start) Video { get; }

    /// <summary>The panel's flight of this currency.</summary>
    protected abstract Action<Form, int, float> Flight { get; }

    private int VideoReward => Count(GameAds.GetData(AdType)?.Reward ?? []);

    protected override void OnInit()
    {
        OnBackgroundClick(Close);
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_watchVideoButton.OnAction = WatchVideo;
    }

    protected override void OnShow()
    {
        Listen(() => TimerManager.Handlers.AppendCompletedHandlerToBack(Source.Ad, OnTimerCompleted),
            () => TimerManager.Handlers.RemoveCompletedHandler(Source.Ad, OnTimerCompleted));
        Listen(() => DailyLogicTimer.OnDayStart += ShowNewDay, () => DailyLogicTimer.OnDayStart -= ShowNewDay);
    }

    protected override void OnFill() => UpdateContent();

    protected override void OnWindowUpdate()
    {
        if (!m_watchVideoButton.isEnabled && Time.real - m_lastVideoButtonUpdate >= VideoButtonUpdateTimeSec)
            UpdateVideo();
    }

    protected virtual void UpdateContent()
    {
        m_adsGroup.SetActive(GameCore.Ads?.IsReady(AdType) == true);
        UpdateVideo();
    }

    /// <summary>When the day's portions are used up, the next Patron level has more; the highest has none.</summary>
    protected void ShowStock(string key, int used, int max, UIButton2 button, UILabel buttonText, SyncPriceBase next)
    {
        bool isLeft = used < max;
        m_available.SetTextById(key, Math.Max(max - used, 0), max);
        button.obj.SetActive(isLeft || PlayerData.Current.VIPLevel < GameParamsStorage.Player.MaxVIPLevel);
        buttonText.text = isLeft ? next.GetPriceString() : UIHelper.GetNextVipLevelText();
    }

    /// <summary>How much of the traded currency is among some items.</summary>
    protected int Count(IEnumerable<SecureItemPack> items) =>
        int.CreateSaturating(items.Where(pack => pack.Id == CurrencyStorage.GetResourceId(Currency)).Sum(pack => (long)pack.Count));

    protected void LetFly(Form start, int count)
    {
        if (count > 0)
            Flight(start, count, FLIGHT_DELAY);
    }

    private void UpdateVideo()
    {
        bool canSkip = GameCore.Ads is { AdsSkipAvailable: true };
        Video.Label.text = Figures.Text($"{VideoReward}[Symbol_{Currency}]");
        m_watchVideoButton.isEnabled = GameCore.Ads?.IsReady(AdType) == true && !GameAds.IsShowing;
        m_watchVideoContent.SetActive(!canSkip);
        m_noVideoContent.SetActive(canSkip);
        m_lastVideoButtonUpdate = Time.real;
    }

    private void OnTimerCompleted(CompletedTimerData data) => UpdateVideo();

    /// <summary>
    /// The portions are back, and a button that still led to the store would spend gold. It waits until all timers of the day have run out,
    /// since the exchanger has one of its own.
    /// </summary>
    private void ShowNewDay() => App.Post(() =>
    {
        if (IsActive())
            UpdateContent();
    });

    private void WatchVideo()
    {
        m_watchVideoButton.isEnabled = false;
        bool isShown = GameCore.Ads?.Process(AdType, result =>
        {
            UpdateVideo();
            if (result == AdsShowResult.Finished)
                LetFly(Video.Start, VideoReward);
        }) == true;
        if (!isShown)
            UpdateVideo();
    }
}
