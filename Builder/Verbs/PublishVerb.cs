/*
 * Builds the content, then copies the bundles into the published tree under version numbers.
 * Publish writes the configuration last and under every version folder found there, with the new
 * number inside. Until then clients are told of the former version, so a failure on the way
 * announces nothing.
 */
using System.Text;

namespace Builder;

/// <summary>Lays the built bundles out for the content server, as one version of the content.</summary>
public sealed class PublishVerb : IVerb
{
    public string Name => "publish";
    public string Help => "--version N [--published DIR]  builds, and announces the result to clients as content version N";

    public int Run(string[] arguments)
    {
        Switches.Set(arguments);
        if (!int.TryParse(Switches.Value("version"), out int version))
            return Verb.Fail($"Usage: {Name} {Help}");
        // Any code but 0 stops here, also that of a build whose bundles may lack something.
        if (new BuildVerb().Run(arguments) != 0)
            return Verb.Fail("Content with faults is not published.");
        if (version < VersionNumber.ClientVersion)
            return Verb.Fail($"No client would ask for a version below its own, {VersionNumber.ClientVersion}.");

        Publish(Pipeline.BundleFolder, ContentLayout.PublishedFolder, VersionNumber.ClientVersion, version);
        Console.WriteLine($"Published version {version} in {ContentLayout.PublishedFolder}");
        return 0;
    }

    public static void Publish(string built, string published, int clientVersion, int version)
    {
        BundleManager.BundleData config = BundleManager.GetBundleData(BundleType.Config)!;
        // A bundle that cannot be patched belongs to the client's version and is written there
        // again, whatever content version is published.
        foreach (BundleManager.BundleData bundle in BundleManager.Bundles.Where(bundle => bundle != config))
            Put(bundle, bundle.Patchable ? version : clientVersion, File.ReadAllBytes(Path.Combine(built, bundle.Name)));

        // The configuration comes last, since it is the announcement. A starting client asks for it under its own version,
        // a running one under the content version that it has.
        byte[] announcement = WithVersion(Path.Combine(built, config.Name), version);
        // Read after the other bundles are in place, so folders made for them count too. A folder
        // whose name is no number stands for the new version, and Distinct drops the repeats.
        IEnumerable<int> known = Directory.GetDirectories(Path.Combine(published, ContentLayout.Platform))
            .Select(folder => int.TryParse(Path.GetFileName(folder), out int number) ? number : version);
        // With folders 40, 41 and 43, publishing 43 writes the same announcement to 43, then 41,
        // then 40.
        foreach (int asked in known.Distinct().OrderDescending())
            Put(config, asked, announcement);

        void Put(BundleManager.BundleData bundle, int under, byte[] bytes)
        {
            string file = Path.Combine(published, ContentLayout.PathOf(bundle, under));
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            Packer.WriteBundle(file, bytes);
        }
    }

    private static byte[] WithVersion(string configBundle, int version)
    {
        // The built bundle stays as it is on disk; the new number goes only into a fresh bundle in
        // memory.
        var bundle = Bundle.Open(configBundle);
        GameConfig config = GameConfig.FromAssetBundle(bundle) ?? throw new ContentException($"{configBundle} holds no configuration.");
        bundle?.Close(withObjects: true);
        config.bundleVersion = version;

        var writer = new BundleWriter();
        writer.Add(GameConfig.DefaultPath, AssetKind.Text, Encoding.UTF8.GetBytes(config.ToJson()));
        return writer.ToArray();
    }
}
