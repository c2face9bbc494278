namespace Game.Services;

/// <summary>Advertisements of the game's own world, in place of a network's: a few seconds that are over by themselves.</summary>
public sealed class FakeAds : IAdsProvider
{
    private GameAds.ProviderData? m_data;

    public string Name => nameof(FakeAds);
    public GameAds.AdProviderTypes AdType => GameAds.AdProviderTypes.FakeAds;
    public int Priority => m_data?.Priority ?? 0;
    public bool IsSupported => true;
    public bool IsInitialized => m_data != null;
    public bool IsShowing { get; private set; }
    public bool IsEnabled => m_data?.Enabled == true;

    public void Initialize(GameAds.ProviderData data) => m_data = data;

    public bool IsReady() => UICore.IsLoaded && !IsShowing;

    public void Show(Action<AdsShowResult> onResult)
    {
        IsShowing = true;
        UICore.Instance.GetWindow<AdSpotWindow>().Open(result =>
        {
            IsShowing = false;
            onResult(result);
        });
    }
}
