namespace Builder;

/// <summary>What several verbs do alike.</summary>
internal static class Verb
{
    /// <returns>The exit code.</returns>
    public static int Fail(string message)
    {
        Console.Error.WriteLine(message);
        return 1;
    }

    /// <summary>Loads the bundles of the last build as the game would.</summary>
    public static void OpenBundles(string[] arguments)
    {
        Pipeline.StartEngine(arguments);
        Pipeline.Open(Pipeline.BundleFolder, BundleManager.UsedBundleTypes);
    }
}
