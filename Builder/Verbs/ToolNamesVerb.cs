/*
 * Builds, opens the resulting bundles as the game would, and writes names, icons and parameters
 * below the given root. The build must come first, so that the bundles opened are current.
 */
namespace Builder;

/// <summary>Exports what a deployed server and the game masters' tool need to know of the design data.</summary>
public sealed class ToolNamesVerb : IVerb
{
    public string Name => "tool-names";
    public string Help => "ROOT  writes names, icons and game parameters for the game masters' tool below ROOT";

    public int Run(string[] arguments)
    {
        if (arguments is not [var root, ..])
            return Verb.Fail($"Usage: {Name} {Help}");

        // The exit code is ignored on purpose of the flow: a build with faults still leaves usable
        // bundles, and the export goes on with them.
        new BuildVerb().Run(arguments);
        Verb.OpenBundles(arguments);
        // If this fails, the parameters are not written either.
        if (!ToolNamesStorage.SaveNamesAndIconForTool(root))
            return 1;

        File.WriteAllBytes(Path.Combine(root, GameParamsStorage.BinarySavePath), Rududa.Serialize(GameParamsStorage.Instance));
        ToolNamesStorage names = ToolNamesStorage.Instance;
        Console.WriteLine($"{names.itemsDictionary.Count} items, {names.heroesDictionary.Count} ships, {names.crewDictionary.Count} crew");
        return 0;
    }
}
