namespace Game.Data;

/// <summary>The one asset of a settings class, loaded on first use. Where the content has none, the class's own defaults hold.</summary>
public static class SettingsAsset<T> where T : Asset, new()
{
    private static T? s_current;

    static SettingsAsset() => App.reset += () => s_current = null;

    /// <summary>For the asset's <c>OnEnable</c>, so that one loaded anew takes over.</summary>
    public static void Register(T asset) => s_current = asset;

    public static T BuiltIn(string path) => s_current ? s_current : s_current = Assets.BuiltIn<T>(path) ?? new T();

    public static T FromGameData(string path) => s_current ? s_current : s_current = Assets.Find<T>(path) ?? new T();
}
