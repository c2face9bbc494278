/*
 * Shows the heading of an opened chest and the buttons that offer the next openings. Position,
 * PackPurchased and FreePurchase have to be set before UpdateContent, because they decide the
 * title and which pair of offers SetNextButton fills in. Presses go out through the callback
 * properties; only the advertisement runs here, in WatchAd, before its callback is raised. Between
 * AddCallbacks and RemoveCallbacks the chest's timer fills the buttons in again, so that a changed
 * price is shown.
 */
namespace Game.UI;

/// <summary>Shows what was in the chest, and offers to open more.</summary>
public sealed partial class ContainerReward : Form
{
    [Serialize] private UIButton2 m_nextButton = null!, m_largePackButton = null!, m_adsButton = null!, m_leaderboardButton = null!;
    [Serialize] private UILabel m_nextLabel = null!, m_largePackLabel = null!, m_adsLabel = null!;
    [Serialize] private PriceWidget m_nextPrice = null!, m_largePackPrice = null!;

    /// <summary>All buttons; they come last.</summary>
    [Serialize] private Form m_buttons = null!;

    /// <summary>The chest of skins has no title.</summary>
    [Serialize] private SceneObject m_regularTitle = null!, m_premiumTitle = null!, m_eventTitle = null!;

    /// <summary>The purchase shown was a pack, of whichever kind.</summary>
    public bool PackPurchased { get; set; }

    /// <summary>There were free openings when the purchase began.</summary>
    public bool FreePurchase { get; set; }

    public ContainerPosition Position { get; set; }
    public Action? OnNextClick { get; set; }
    public Action? OnPurchaseLargePackClick { get; set; }
    public Action? OnPurchaseAdsPackClick { get; set; }
    public Form Buttons => m_buttons;
    public UIButton2 NextButton => m_nextButton;
    public UIButton2 LeaderboardButton => m_leaderboardButton;

    /// <summary>
    /// While this is true ShowButtons keeps all three purchase buttons off, and a press can't cut
    /// the reveal short.
    /// </summary>
    private static bool IsLesson => TutorialLogic.Current.IsStarted(TutorialType.FirstChest);

    public void UpdateContent()
    {
        m_regularTitle.SetActive(Position == ContainerPosition.Left);
        m_premiumTitle.SetActive(Position == ContainerPosition.Right);
        m_eventTitle.SetActive(Position == ContainerPosition.Event);
        SetNextButton();
    }

    /// <summary>
    /// Only the left chest goes on to larger packs, and only after a pack; every other case offers
    /// one opening and the normal pack.
    /// </summary>
    public void SetNextButton()
    {
        if (PackPurchased && Position == ContainerPosition.Left)
            SetNormalAndLargePacks();
        else
            SetSingleAndNormalPack();
        ApplyAligners();
    }

    /// <summary>
    /// Needs its RemoveCallbacks, or the handler would stay registered after the form is gone.
    /// </summary>
    public void AddCallbacks() => TimerManager.Handlers.AppendCompletedHandlerToBack(Containers.TIMER_SOURCE, OnTimerCompleted);

    public void RemoveCallbacks() => TimerManager.Handlers.RemoveCompletedHandler(Containers.TIMER_SOURCE, OnTimerCompleted);

    protected override void OnInit()
    {
        // The callbacks are read at the press, so they may be set or changed after this; without
        // one a press is only reported.
        m_nextButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("containers_next");
            OnNextClick?.Invoke();
        };
        m_largePackButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("containers_next_pack");
            OnPurchaseLargePackClick?.Invoke();
        };
        m_adsButton.OnAction = () => DelegateTask.Run(WatchAd());
    }

    // A free opening that has come back shows at once.
    private void OnTimerCompleted(CompletedTimerData data)
    {
        // Timers of other chests may report to the same source, so the id picks out this one's.
        if (obj.active && data.id == Containers.GetTimerId(Position))
            SetNextButton();
    }

    /// <summary>The button's own text says already what is free.</summary>
    private static void ShowPrice(PriceWidget widget, SyncPriceBase price)
    {
        widget.obj.SetActive(price is not FreePrice);
        widget.SetContent(price);
    }

    private void SetNormalAndLargePacks()
    {
        // Here the next button and OnNextClick mean a normal pack, and in SetSingleAndNormalPack
        // one opening; the large button shifts in the same way. Whoever handles the callbacks must
        // tell the cases apart by the condition in SetNextButton.
        ContainerConfig config = Containers.Instance.GetConfig(Position);
        m_nextLabel.SetTextById("ContainersWindow_BuyNMore", config.PackCount);
        ShowPrice(m_nextPrice, Containers.Instance.GetCurrentNormalPackPrice(Position));
        m_largePackLabel.SetTextById("ContainersWindow_BuyNMore", config.LargePackCount);
        ShowPrice(m_largePackPrice, Containers.Instance.GetCurrentLargePackPrice(Position));
        // A LargePackCount of 0 leaves the chest with one offer.
        ShowButtons(next: true, largePack: config.LargePackCount > 0, ads: false);
    }

    private void SetSingleAndNormalPack()
    {
        ContainerConfig config = Containers.Instance.GetConfig(Position);
        SyncPriceBase price = Containers.Instance.GetCurrentPrice(Position);
        int freeCount = Containers.Instance.GetState(Position, ignoreEvents: false).FreeCount;
        // The price decides whether it is free, not the count. With 3 free openings the text says
        // 3; a free price with a count of 0 still says 1.
        m_nextLabel.text = price is FreePrice
            ? TextStorage.GetText("ContainersWindow_BuyFreeNMore", Math.Max(freeCount, 1))
            : TextStorage.GetText("ContainersWindow_BuyNMore", 1);
        ShowPrice(m_nextPrice, price);
        m_largePackLabel.SetTextById("ContainersWindow_BuyNMore", config.PackCount);
        ShowPrice(m_largePackPrice, Containers.Instance.GetCurrentNormalPackPrice(Position));
        m_adsLabel.SetTextById("ContainersWindow_BuyFreeN", Math.Max(config.FreeCount, 1));

        // An advertisement pays as many openings as are free each time, so a chest that never is has none.
        bool hasAd = !PackPurchased && FreePurchase && config.FreeCount > 0 && GameCore.Ads?.IsReady(GameAds.Type.Containers) == true;
        // The advertisement takes the place of the single opening; the pack stays beside it.
        ShowButtons(next: !hasAd, largePack: true, ads: hasAd);
    }

    private void ShowButtons(bool next, bool largePack, bool ads)
    {
        m_nextButton.obj.SetActive(next && !IsLesson);
        m_largePackButton.obj.SetActive(largePack && !IsLesson);
        m_adsButton.obj.SetActive(ads && !IsLesson);
    }

    /// <summary>The server is asked first: a failure after the advertisement would cost the player what he has earned with it.</summary>
    private IEnumerator WatchAd()
    {
        // Asked again, because the advertisement may have gone since the button was shown.
        if (GameCore.Ads?.IsReady(GameAds.Type.Containers) != true)
            yield break;

        var ping = new PingRequest();
        yield return new SpinnerTask(ping);
        if (!ping.IsSuccess || !obj.active)
            yield break;

        EventManager.SendNewPlayerAction("containers_watch_ad");
        GameCore.Ads?.Process(GameAds.Type.Containers, result =>
        {
            // Only an advertisement seen to its end pays; any other result raises no callback.
            if (result == AdsShowResult.Finished)
                OnPurchaseAdsPackClick?.Invoke();
        });
    }
}
