namespace Builder;

/// <summary>
/// Sees to it that start-up misses no file: a plain scene for each that has no source, and the configuration bundle's text.
/// </summary>
public sealed class StartContentStep : IBuildStep
{
    private static readonly string[] s_builtInScenes = ["game_core", "empty"];

    public BuildStage Stage => BuildStage.Last;

    public void Run(ContentBuild build)
    {
        IEnumerable<string> scenes = BundleManager.Bundles.SelectMany(bundle => bundle.StaticAssetPaths)
            .Select(path => Path.GetFileNameWithoutExtension(path))
            .Concat(s_builtInScenes);
        foreach (string scene in scenes.Except(build.Files("scenes", ".xml").Select(file => file.Name), StringComparer.OrdinalIgnoreCase))
            build.Emit($"scenes/{scene}.xml", "<scene/>");

        if (build.Find("builtin/" + GameConfig.FileName) is { } config)
            build.Emit("config/" + GameConfig.FileName, config.Bytes, config);
    }
}
