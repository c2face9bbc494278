namespace Game.UI;

/// <summary>
/// Offers an advertisement wherever one can be watched now, and tells its owner how that ended. The reward is paid by then.
/// </summary>
public sealed class WatchAdsButton : Component
{
    /// <summary>How often a button that rests asks again.</summary>
    public const float VideoButtonUpdateTimeSec = 1;

    [Serialize] private UIButton2 m_watchAdButton = null!;

    // Its two faces: with an advertisement, and for who may skip it.
    [Serialize] private SceneObject m_watchVideoContent = null!, m_noVideoContent = null!;

    private double m_lastVideoButtonUpdate;
    private GameAds.Type m_showingAdsType;
    private Action<AdsShowResult>? m_adsShowCallback;
    private Func<bool>? m_externalCheck;
    private TutorialType m_tutorialThresholdStep;

    /// <summary>Whether the player sees the button.</summary>
    public bool IsShown => m_watchAdButton.obj.active;

    public bool IsPressAvailable
    {
        get
        {
            if (m_adsShowCallback is null)
                return false;

            try
            {
                return m_externalCheck?.Invoke() != false && !GameAds.IsShowing && GameCore.Ads is { } ads
                    && ads.IsReady(m_showingAdsType) && ads.HasTries(m_showingAdsType);
            }
            catch (Exception exception)
            {
                KzLog.Error($"Can't watch ads of type {m_showingAdsType}: {exception.Message}");
                return false;
            }
        }
    }

    /// <param name="externalCondition">The owner's own; null for none.</param>
    /// <param name="tutorialStepThreshold">The button stays hidden until this lesson is over.</param>
    public void Initialize(GameAds.Type adType, Action<AdsShowResult> callback, Func<bool>? externalCondition,
        TutorialType tutorialStepThreshold)
    {
        m_showingAdsType = adType;
        m_adsShowCallback = callback;
        m_externalCheck = externalCondition;
        m_tutorialThresholdStep = tutorialStepThreshold;
        UpdateWatchAdButton();
    }

    public void UpdateWatchAdButton()
    {
        m_watchAdButton.obj.SetActive(IsPressAvailable && TutorialLogic.Current.IsCompleted(m_tutorialThresholdStep));
        if (m_adsShowCallback is null)
            return;

        m_lastVideoButtonUpdate = Time.real;
        m_watchVideoContent.SetActive(GameCore.Ads is not { AdsSkipAvailable: true });
        m_noVideoContent.SetActive(GameCore.Ads is { AdsSkipAvailable: true });
    }

    protected override void OnWake() => m_watchAdButton.OnAction = WatchVideoAd;

    protected override void OnEnable() => UpdateWatchAdButton();

    protected override void OnFrame()
    {
        if (!m_watchAdButton.obj.active && Time.real - m_lastVideoButtonUpdate >= VideoButtonUpdateTimeSec)
            UpdateWatchAdButton();
    }

    private void WatchVideoAd() => GameCore.Ads?.Process(m_showingAdsType, result =>
    {
        if (result == AdsShowResult.Finished)
            SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_RewardX2);
        UpdateWatchAdButton();
        m_adsShowCallback?.Invoke(result);
    });
}
