namespace Tests;

/// <summary>Shows advertisements that end at once, or when the test says so.</summary>
public sealed class TestAds : IAdsProvider
{
    private Action<AdsShowResult>? m_onResult;

    /// <summary>How each ends; null leaves it running until <see cref="End"/>.</summary>
    public AdsShowResult? Result { get; set; }

    public int ShowCount { get; private set; }

    public string Name => nameof(TestAds);
    public GameAds.AdProviderTypes AdType => GameAds.AdProviderTypes.FakeAds;
    public int Priority => 0;
    public bool IsSupported => true;
    public bool IsInitialized => true;
    public bool IsShowing => m_onResult != null;
    public bool IsEnabled => true;

    /// <summary>Gives the game advertisements of that type, and three tries for them.</summary>
    public static TestAds Offer(GameAds.Type type, AdsShowResult? result = AdsShowResult.Finished, params List<SecureItemPack> reward)
    {
        var ads = new TestAds { Result = result };
        GameAdsProvider.Register(ads);
        GeneralData.Current.AdsStorage.Items.Add(new GameAds.Data { Type = type, MaxTryCount = 3, Cooldown = 60, Reward = reward });
        (GameCore.Instance ?? GameCore.Create()).GetOrAdd<GameAds>();
        return ads;
    }

    public void Initialize(GameAds.ProviderData data)
    {
    }

    public bool IsReady() => true;

    public void Show(Action<AdsShowResult> onResult)
    {
        ShowCount++;
        m_onResult = onResult;
        if (Result is { } result)
            End(result);
    }

    public void End(AdsShowResult result)
    {
        Action<AdsShowResult>? onResult = m_onResult;
        m_onResult = null;
        onResult?.Invoke(result);
    }
}
