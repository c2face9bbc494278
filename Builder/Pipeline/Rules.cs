using System.IO.Enumeration;

namespace Builder;

/// <summary>The only place that knows where a source goes: into which bundle, under which path, as which kind.</summary>
public static class Rules
{
    private const string B = DataLoader.ResourcesPath;
    private const BundleType BUILT_IN = BundleManager.InvalidType;

    // The first that fits decides. In a pattern ** is any path; in an entry {file} is what it stood for, with the extension
    // that the kind has in bundles, {source} the whole path likewise, and {name} the bare name. A rule without a kind fits all.
    private static readonly Rule[] s_rules =
    [
        new("config/**", BundleType.Config, "assets/resources/{file}"),
        new("localization/**", BundleType.Localization, TextStorage.LocalizationPath + "{file}"),
        new("data/**", BundleType.GameData, B + "data/{file}"),

        new("ui/windows/**", BundleType.UI_Objects, B + "UI/Windows/{name}.prefab", AssetKind.Template),
        new("ui/textures/offers/remote/**", BundleType.UI_RemoteOfferTextures, B + "{source}"),
        new("ui/textures/offers/**/remote/**", BundleType.UI_RemoteOfferTextures, B + "{source}"),
        new("ui/textures/offers/**", BundleType.UI_OfferTextures, B + "{source}"),
        new("ui/textures/Incredible_Ship/**", BundleType.UI_OfferTextures, B + "{source}"),
        new("ui/textures/**", BundleType.UI_Textures, B + "{source}"),
        new("ui/**", BundleType.UI_Objects, B + "{source}"),

        new("ships/**", BundleType.ShipAnimations, $"assets/{DataLoader.ShipAnimationsPath}/{{name}}.anim", AssetKind.Clip),
        new("ships/**", BundleType.Ships, $"assets/{DataLoader.ShipsPath}/{{name}}.prefab", AssetKind.Template),
        new("ships/**", BundleType.Ships, $"assets/{DataLoader.ShipsPath}/{{file}}"),
        new("effects/**", BundleType.AbilityEffects, $"assets/{DataLoader.AbilityEffectsPath}/{{name}}.prefab", AssetKind.Template),
        new("effects/**", BundleType.AbilityEffects, "assets/effects_library/{file}"),
        new("sounds/**", BundleType.Sounds, $"assets/{DataLoader.SoundEffectsPath}/{{name}}.prefab", AssetKind.Template),
        new("sounds/**", BundleType.Sounds, B + "sounds/{file}"),
        new("campaign/**", BundleType.CampaignModels, B + "prefabs/campaign/{file}"),

        new("scenes/encounters/**", BundleType.Scene_Encounters, "assets/scenes/encounters/{file}"),
        .. BundleManager.Bundles.SelectMany(bundle => bundle.StaticAssetPaths.SelectMany(path => SceneRules(bundle.Type, path))),
        new("scenes/**", BUILT_IN, "scenes/{file}"),

        new("builtin/**", BUILT_IN, "{file}"),
        new("shaders/**", BUILT_IN, "{source}"),
        new("materials/**", BUILT_IN, "{source}"),
        new("meshes/**", BUILT_IN, "{source}"),
        new("textures/**", BUILT_IN, "{source}"),
    ];

    private static readonly Dictionary<string, AssetKind> s_kindsByExtension = new()
    {
        [".asset"] = AssetKind.Data, [".txt"] = AssetKind.Text, [".json"] = AssetKind.Text, [".csv"] = AssetKind.Text,
        [".png"] = AssetKind.Texture, [".jpg"] = AssetKind.Texture, [".texture"] = AssetKind.Texture,
        [".cube"] = AssetKind.Cube, [".qoa"] = AssetKind.Sound, [".ogg"] = AssetKind.Sound,
        [".wav"] = AssetKind.Sound, [".shader"] = AssetKind.Shader, [".mesh"] = AssetKind.Mesh, [".anim"] = AssetKind.Clip,
        [".ttf"] = AssetKind.Font, [".otf"] = AssetKind.Font, [".font"] = AssetKind.Font, [".atlas"] = AssetKind.Atlas,
    };

    /// <summary>Null for a file that is not packed as it is, such as a recipe.</summary>
    public static AssetKind? KindOf(SourceFile file) => s_kindsByExtension.TryGetValue(file.Extension, out AssetKind kind) ? kind : null;

    /// <summary>The kind of an XML file, by its root after all defines are expanded.</summary>
    public static AssetKind KindOf(SourceFile file, Tag root) => root.name switch
    {
        "controller" => AssetKind.Controller,
        "clip" or "anim" => AssetKind.Clip,
        "material" => AssetKind.Material,
        "scene" => AssetKind.Scene,
        _ => Find(file.Path, AssetKind.Scene) is { Kind: AssetKind.Scene } ? AssetKind.Scene : AssetKind.Template,
    };

    /// <summary>Null when no rule fits.</summary>
    public static PackedEntry? Route(SourceFile file, AssetKind kind, byte[] bytes)
    {
        if (Find(file.Path, kind) is not { } rule)
            return null;

        string source = file.Extension == ".xml" ? Path.ChangeExtension(file.Path, PackedExtension(kind)) : file.Path;
        string path = rule.Entry.Replace("{source}", source).Replace("{name}", file.Name);
        if (path.Contains("{file}"))
            path = path.Replace("{file}", source[rule.Pattern.IndexOf('*')..]);
        string bundle = rule.Bundle == BUILT_IN ? Assets.BUILT_IN_FILE : BundleManager.GetBundleData(rule.Bundle)!.Name;
        return new PackedEntry(bundle, path, kind, bytes, file);
    }

    private static Rule? Find(string path, AssetKind kind) => Array.Find(s_rules, rule => (rule.Kind ?? kind) == kind && rule.Fits(path));

    /// <summary>A scene's own file may lie in any folder; what lies in a folder of its name is packed with it.</summary>
    private static Rule[] SceneRules(BundleType bundle, string path)
    {
        string scene = Path.GetFileNameWithoutExtension(path);
        return
        [
            new($"scenes/{scene}.xml", bundle, path, AssetKind.Scene),
            new($"scenes/**/{scene}.xml", bundle, path, AssetKind.Scene),
            new($"scenes/{scene}/**", bundle, "assets/{source}"),
            new($"scenes/**/{scene}/**", bundle, "assets/{source}"),
        ];
    }

    private static string PackedExtension(AssetKind kind) => kind switch
    {
        AssetKind.Scene => ".zedivo",
        AssetKind.Clip => ".anim",
        AssetKind.Controller => ".controller",
        AssetKind.Material => ".mat",
        _ => ".prefab",
    };

    private sealed record Rule(string Pattern, BundleType Bundle, string Entry, AssetKind? Kind = null)
    {
        private readonly string m_expression = Pattern.Replace("**", "*");

        public bool Fits(string path) => FileSystemName.MatchesSimpleExpression(m_expression, path);
    }
}

/// <summary>One entry of a bundle.</summary>
/// <param name="Bundle">The bundle's file name.</param>
public sealed record PackedEntry(string Bundle, string Path, AssetKind Kind, byte[] Bytes, SourceFile Source);
