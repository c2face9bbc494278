/*
 * Passes each request for an advertisement to one of the registered providers. Register fills the
 * list, Initialize then gives each provider its settings and sorts by falling priority, and from
 * then on IsReady and Show take the first provider that is enabled and ready. An app reset empties
 * the list.
 */
namespace Game.Services;

/// <summary>The networks that can show an advertisement, the most important first.</summary>
public static class GameAdsProvider
{
    private static readonly Logger _log = LogManager.GetLogger(nameof(GameAdsProvider));
    private static readonly List<IAdsProvider> _availableProviders = [];

    static GameAdsProvider() => App.reset += _availableProviders.Clear;

    public static bool IsSupported => _availableProviders.Exists(provider => provider.IsSupported);
    /// <summary>
    /// True for an empty list as well; only IsSupported tells that nothing is registered.
    /// </summary>
    public static bool IsInitialized => _availableProviders.TrueForAll(provider => provider.IsInitialized);
    public static bool IsShowing => _availableProviders.Exists(provider => provider.IsShowing);

    public static void Register(IAdsProvider provider) => _availableProviders.Add(provider);

    public static void Initialize()
    {
        foreach (IAdsProvider provider in _availableProviders)
        {
            if (GetAdProviderPriority(provider.AdType) is { } data)
                provider.Initialize(data);
            else
                _log.Error($"Priority data for type {provider.AdType} not found");
        }

        // Has to follow the loop, because a provider like FakeAds takes its Priority from the data
        // it was just given.
        _availableProviders.Sort((a, b) => b.Priority.CompareTo(a.Priority));
    }

    public static GameAds.ProviderData? GetAdProviderPriority(GameAds.AdProviderTypes type) =>
        GeneralData.Current.AdsStorage.PriorityStorage.Find(entry => entry.Type == type);

    public static bool IsReady() => FindReady() != null;

    /// <summary>
    /// Without a ready provider the callback is never called, so GameAds.Process asks IsReady
    /// first.
    /// </summary>
    public static void Show(Action<AdsShowResult> resultCallback) => FindReady()?.Show(resultCallback);

    public static void ResultCallback(AdsShowResult result) => _log.Warn($"Show ad result:{result}");

    private static IAdsProvider? FindReady() => _availableProviders.Find(provider => provider.IsEnabled && provider.IsReady());
}
