/*
 * Turns short names into entry paths and asks the bundle manager for the assets behind them,
 * either at once or through a callback. The general loaders take a path below one root, the unit,
 * effect, sound prefab and animation loaders put a bare name into a fixed folder, and the clip
 * loaders get the folder from their caller. Callers must be ready for null from an immediate load.
 * The asynchronous loaders all end in LoadAsync, whose result tells whether to wait for the
 * callback.
 */
using System.Diagnostics;
using System.Globalization;

namespace Game.Data;

/// <summary>The door from game code to the assets in bundles. An empty name is never an error: it yields nothing.</summary>
public static partial class DataLoader
{
    /// <summary>
    /// Carries the leading "assets/" and the closing slash, so paths are appended directly. The
    /// folders below have neither, and whoever builds a path from them adds both.
    /// </summary>
    public const string ResourcesPath = "assets/bundled_resources/";
    public const string ShipsPath = "bundled_resources/prefabs/ships";
    public const string ShipAnimationsPath = "bundled_resources/prefabs/ships/animations";
    public const string AbilityEffectsPath = "effects_library/abilities";
    public const string SoundEffectsPath = "bundled_resources/sounds/prefabs";

    private const double SLOW_LOAD_SECONDS = 0.1;

    private static BundleManager Bundles => BundleManager.Instance;

    /// <summary>Loads from the built-in resources, which need no bundle.</summary>
    public static Asset? LoadDataAsset(string? name) => string.IsNullOrEmpty(name) ? null : Assets.BuiltIn<Asset>(name);

    /// <summary>
    /// The case of the extension doesn't matter: "Icon.PNG" gives Texture. A null path or any other
    /// extension falls back to the base type.
    /// </summary>
    public static Type GetTypeByAssetPath(string? path) => Path.GetExtension(path)?.ToLowerInvariant() switch
    {
        ".prefab" => typeof(SceneObject),
        ".png" => typeof(Texture),
        _ => typeof(EngineObject),
    };

    /// <summary>Loads the asset at a path below <see cref="ResourcesPath"/>; without a type, the extension decides.</summary>
    public static EngineObject? LoadAsset(BundleType bundleType, string? path, Type? type = null)
    {
        if (string.IsNullOrEmpty(path))
            return null;

        EngineObject? asset = Bundles.LoadAsset(bundleType, ResourcesPath + path, type ?? GetTypeByAssetPath(path));
        if (asset == null)
            KzLog.Error($"Load asset at path '{ResourcesPath}{path}' failed");
        return asset;
    }

    /// <summary>
    /// T replaces the guess by extension. An asset of another type becomes null through the cast,
    /// without the error that a missing one logs.
    /// </summary>
    public static T? LoadAsset<T>(BundleType bundleType, string? path) where T : EngineObject =>
        LoadAsset(bundleType, path, typeof(T)) as T;

    public static bool AssetExist(BundleType bundleType, string? path) =>
        !string.IsNullOrEmpty(path) && Bundles.TryGetAssetBundle(bundleType, out Bundle? bundle) && bundle.Has(ResourcesPath + path);

    /// <summary>Everything whose path starts so, in packed order, with null where a load failed.</summary>
    public static EngineObject?[]? LoadAllAssets(BundleType bundleType, string? path)
    {
        if (string.IsNullOrEmpty(path))
            return null;

        // The prefix is compared as plain text: "icons/a" also takes "icons/ab/x.png". End the
        // path with a slash to stay within one folder. No match gives an empty array, while null
        // means an empty path or no bundle.
        string prefix = ResourcesPath + path;
        if (!Bundles.TryGetAssetBundle(bundleType, out Bundle? bundle))
        {
            KzLog.Error($"Load '{prefix}' from assetbundle 'BundleType::{bundleType}' failed");
            return null;
        }

        return [.. bundle.paths
            .Where(entry => entry.StartsWith(prefix, StringComparison.OrdinalIgnoreCase))
            .Select(entry => bundle.Load(entry, GetTypeByAssetPath(entry)))];
    }

    /// <summary>Takes the whole entry path. False means that no callback will come, as when that path is loading already.</summary>
    public static bool LoadAsync(string? path, BundleType bundleType, Type type, Action<EngineObject?>? onComplete) =>
        !string.IsNullOrEmpty(path) && Bundles.LoadAssetAsync(bundleType, path, type, onComplete);

    public static void UnloadUnusedAssets(Action? onComplete) => Bundles.StartRoutine(Bundles.UnloadUnusedAssets(onComplete));

    public static SceneObject? LoadUnit(string? name)
    {
        // An empty name has no path and ends here silently; "hawk" becomes
        // "assets/bundled_resources/prefabs/ships/hawk.prefab".
        if (TemplatePath(ShipsPath, name) is not { } path)
            return null;

        // The bundle is fetched separately from the template, so the log can tell a missing bundle
        // from a missing entry.
        if (!Bundles.TryGetAssetBundle(BundleType.Ships, out Bundle? bundle))
        {
            KzLog.Error($"Load '{path}' from assetbundle '{BundleManager.GetBundleData(BundleType.Ships)?.Name}' failed");
            return null;
        }

        var template = bundle.Load(path, typeof(SceneObject)) as SceneObject;
        if (template == null)
            KzLog.Error($"Load unit'{path}' failed");
        return template;
    }

    /// <summary>
    /// The preloads pass this method as a delegate and count on its result: on false they go on
    /// without waiting for a callback.
    /// </summary>
    public static bool LoadUnitAsync(string? name, Type? type, Action<EngineObject?>? onComplete) =>
        LoadAsync(TemplatePath(ShipsPath, name), BundleType.Ships, type ?? typeof(SceneObject), onComplete);

    public static SceneObject? LoadAbilityEffect(string? name) => LoadAbilityEffect(name, typeof(SceneObject)) as SceneObject;

    public static EngineObject? LoadAbilityEffect(string? name, Type type) =>
        LoadTimed(BundleType.AbilityEffects, name, TemplatePath(AbilityEffectsPath, name), type, "ability effect");

    public static bool LoadAbilityEffectAsync(string? name, Type? type, Action<EngineObject?>? onComplete) =>
        LoadAsync(TemplatePath(AbilityEffectsPath, name), BundleType.AbilityEffects, type ?? typeof(SceneObject), onComplete);

    public static EngineObject? LoadSoundPrefab(string? name, Type type) =>
        LoadTimed(BundleType.Sounds, name, TemplatePath(SoundEffectsPath, name), type, "sound effect");

    public static bool LoadSoundPrefabAsync(string? name, Type type, Action<EngineObject?>? onComplete) =>
        LoadAsync(TemplatePath(SoundEffectsPath, name), BundleType.Sounds, type, onComplete);

    /// <summary>
    /// The path is built here because TemplatePath would end it in ".prefab". It is therefore not
    /// null even for an empty name, which LoadTimed has to catch by the name itself.
    /// </summary>
    public static AnimationClip? LoadShipAnimation(string? name) =>
        LoadTimed(BundleType.ShipAnimations, name, $"assets/{ShipAnimationsPath}/{name}.anim", typeof(AnimationClip), "ship animation")
            as AnimationClip;

    /// <summary>
    /// The directory must be the full start of the entry path, since nothing is put before it.
    /// </summary>
    public static AudioClip? LoadSound(string directory, string? fileName)
    {
        if (string.IsNullOrEmpty(fileName))
            return null;

        string path = SoundPath(directory, fileName);
        var clip = Bundles.LoadAsset(BundleType.Sounds, path, typeof(AudioClip)) as AudioClip;
        if (clip == null)
            KzLog.Warning($"Load audio clip failed: {path}");
        return clip;
    }

    /// <summary>
    /// The name is checked before the path is built; otherwise an empty one would become
    /// "directory/.wav" and pass the check in LoadAsync.
    /// </summary>
    public static bool LoadSoundAsync(string directory, string? fileName, Action<EngineObject?>? onComplete) =>
        !string.IsNullOrEmpty(fileName) && LoadAsync(SoundPath(directory, fileName), BundleType.Sounds, typeof(AudioClip), onComplete);

    /// <summary>
    /// Any dot counts as an extension: "shot" becomes "shot.wav" and "shot.ogg" stays, but "shot.2"
    /// stays too, so such a name must bring its extension along.
    /// </summary>
    private static string SoundPath(string directory, string fileName) =>
        fileName.Contains('.') ? $"{directory}/{fileName}" : $"{directory}/{fileName}.wav";

    private static string? TemplatePath(string folder, string? name) =>
        string.IsNullOrEmpty(name) ? null : $"assets/{folder}/{name}.prefab";

    // These loads happen in the middle of a battle, where a slow one is seen as a stutter.
    private static EngineObject? LoadTimed(BundleType bundleType, string? name, string? path, Type type, string what)
    {
        if (string.IsNullOrEmpty(name) || path is null)
            return null;

        long started = Stopwatch.GetTimestamp();
        EngineObject? asset = Bundles.LoadAsset(bundleType, path, type);
        double seconds = Stopwatch.GetElapsedTime(started).TotalSeconds;
        // Only the load itself is measured, and a failed one is reported as well. A load of 0.25
        // seconds logs "Time: 0.25", with a point in every culture.
        if (seconds > SLOW_LOAD_SECONDS)
            KzLog.Warning(string.Create(CultureInfo.InvariantCulture, $"Load: {name}. Time: {seconds:0.###}"));

        // False for null too, so a missing asset and one of the wrong type share the error below,
        // and callers may cast the result to the type they asked for.
        if (type.IsInstanceOfType(asset))
            return asset;

        KzLog.Error($"Load {what} '{path}' failed");
        return null;
    }
}
