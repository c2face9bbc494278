namespace Engine;

/// <summary>A scene is a template whose roots enter the world together.</summary>
public static class Scenes
{
    static Scenes() => App.reset += () => active = "";

    /// <summary>The name of the last scene that replaced the one before.</summary>
    public static string active { get; private set; } = "";

    /// <summary>
    /// Reads the scene, then removes every root without <see cref="SceneObject.keep"/> (unless additive) and lets the new ones in.
    /// The result is the scene's name; where it can't be read, the old scene stays.
    /// </summary>
    public static Loading<string> Open(string name, bool additive = false) =>
        Loading<string>.Start(() => name, _ => OpenNow(name, additive) ? Path.GetFileNameWithoutExtension(name) : null);

    public static bool Exists(string name) => Candidates(name).Any();

    /// <summary><see cref="Open"/>, inside the call.</summary>
    public static bool OpenNow(string name, bool additive = false)
    {
        if (Candidates(name).Select(found => found.Bundle.Load<SceneObject>(found.Entry.Path)).FirstOrDefault() is not { } template)
        {
            IEnumerable<string> known = Assets.Paths(AssetKind.Scene).Select(path => Path.GetFileNameWithoutExtension(path));
            Log.Write(LogKind.Error, $"There is no scene \"{name}\"{ContentReport.Suggest(name, known)}");
            return false;
        }

        if (!additive)
        {
            World.RemoveRoots(root => !root.keep);
            active = Path.GetFileNameWithoutExtension(name);
        }

        Enter(new Cloner().CopySubtree(template));
        return true;
    }

    private static IEnumerable<(Bundle Bundle, BundleEntry Entry)> Candidates(string name) =>
        Assets.Candidates(Assets.bundles, name, typeof(SceneObject)).Where(found => found.Entry.Kind == AssetKind.Scene);

    private static void Enter(SceneObject scene)
    {
        // The file's root only holds the scene's roots together, unless components stand on it.
        Transform[] roots = scene.components.Count > 1 ? [scene.transform] : [.. scene.transform.children];
        using var entering = new Borrowed<Component>();
        foreach (Transform root in roots)
        {
            root.Unlink();
            root.obj.LeaveWorkshop(null);
            root.obj.UpdateFlags(entering.list);
        }

        SceneObject.WakeTogether(entering.list);
    }
}
