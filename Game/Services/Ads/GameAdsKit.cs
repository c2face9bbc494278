namespace Game.Services;

/// <summary>A network that never has an advertisement. It isn't registered, so nobody asks it.</summary>
public sealed class GameAdsKit
{
    private GameAdsKit()
    {
    }

    public static GameAdsKit Instance => field ??= new GameAdsKit();

    public bool IsInit => false;
    public bool IsShowing => false;
    public bool IsReady => false;

    public void Init()
    {
    }

    public void Show(Action<AdsShowResult>? callback)
    {
    }
}

/// <summary>What a network pays for one advertisement that was seen.</summary>
public sealed class AdImpressionResult
{
    /// <exception cref="InvalidOperationException">Always: an impression comes from a network.</exception>
    public AdImpressionResult() => throw new InvalidOperationException("Can't create impression without data");

    public AdImpressionResult(GameAdsKit _, string adId)
    {
        AdPlatform = "HuaweiAds";
        AdUnitName = adId;
    }

    public string AdPlatform { get; }
    public string AdSource { get; init; } = "NoData";
    public string AdUnitName { get; }
    public string AdFormat { get; init; } = "RewardedVideo";
    public string Currency { get; init; } = "USD";
    public double Value { get; init; }
}
