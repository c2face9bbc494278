namespace Game.Services;

/// <summary>A network that shows advertisements.</summary>
public interface IAdsProvider
{
    string Name { get; }
    GameAds.AdProviderTypes AdType { get; }
    int Priority { get; }
    bool IsSupported { get; }
    bool IsInitialized { get; }
    bool IsShowing { get; }
    bool IsEnabled { get; }

    void Initialize(GameAds.ProviderData data);

    /// <summary>Whether an advertisement is there to be shown.</summary>
    bool IsReady();

    /// <param name="onResult">Called once, on the main thread.</param>
    void Show(Action<AdsShowResult> onResult);
}
