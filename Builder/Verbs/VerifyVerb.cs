/*
 * Opens the bundles that the arguments point to, then runs Verify on each, which reads the entries
 * and compares the file with its side file. A damaged bundle is reported and only lowers the
 * count, so the others are still checked. Then Run lists the tables, and its exit code compares
 * the sound bundles with all of them.
 */
namespace Builder;

/// <summary>Reads the built bundles back, byte for byte, and lists what is in them.</summary>
public sealed class VerifyVerb : IVerb
{
    public string Name => "verify";
    public string Help => "[--bundles DIR]  lists every bundle and table, and fails on a damaged one";

    public int Run(string[] arguments)
    {
        // Comes first, since the count and the tables below read what it opened.
        Verb.OpenBundles(arguments);
        int sound = BundleManager.Bundles.Count(Verify);

        // Tables whose storage type isn't a declared enum value are left out of the list and of
        // the total.
        IStorageBase[] tables = [.. DesignData.All.Where(table => Enum.IsDefined(table.StorageType)).OrderBy(table => table.StorageType)];
        foreach (IStorageBase table in tables)
        {
            // An empty table has no smallest or largest id to ask for.
            string ids = table.Count > 0
                ? $"ids {table.Records.Min(record => record.Id)} to {table.Records.Max(record => record.Id)}" : "no ids";
            Console.WriteLine($"{table.StorageType,-40} {table.Count,5} records, {ids} of {table.MinId} to {table.MaxId}");
        }

        Console.WriteLine($"{sound} bundles, {tables.Length} tables");
        return sound == BundleManager.Bundles.Count ? 0 : 1;
    }

    private static bool Verify(BundleManager.BundleData record)
    {
        if (!BundleManager.Instance.TryGetAssetBundle(record.Type, out Bundle? bundle))
            return false;

        try
        {
            // The bytes are dropped: reading is itself the test, and a ContentException from it
            // marks the bundle as damaged.
            foreach (string path in bundle.paths.Concat(record.StaticAssetPaths))
                bundle.ReadBytes(path);

            byte[] sums = SideFile.Compute(bundle.file);
            long length = new FileInfo(bundle.file).Length;
            // Compares contents; == on two arrays would only compare references.
            if (!sums.AsSpan().SequenceEqual(SideFile.Read(bundle.file)))
                throw new ContentException($"The side file of \"{record.Name}\" doesn't match it.");
            // Padding must leave a finished bundle's length unchanged.
            if (length != Packer.PaddedLength((int)length))
                throw new ContentException($"\"{record.Name}\" has a length that can't be downloaded: {length}.");

            Console.WriteLine($"{record.Name,-40} {bundle.paths.Count,5} entries, {length,10} bytes, checksum {SideFile.CrcOf(sums):X8}");
            return true;
        }
        catch (ContentException error)
        {
            Console.Error.WriteLine(error.Message);
            return false;
        }
    }
}
