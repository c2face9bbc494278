/*
 * Collect sorts the files into bundle entries: what a rule knows by its path goes in as it is,
 * other XML is compiled first, and the rest is at most warned about. Write then groups the entries
 * by bundle and hands each finished bundle to WriteBundle, which leaves an unchanged file alone.
 * Collect has to run after the steps, because its warnings depend on which files they have read.
 */
namespace Builder;

/// <summary>Turns files into bundle entries, and entries into bundle files.</summary>
public static class Packer
{
    public static IEnumerable<string> AllBundleFiles => BundleManager.Bundles.Select(bundle => bundle.Name).Append(Assets.BUILT_IN_FILE);

    /// <summary>Compiles the XML files and routes everything.</summary>
    public static List<PackedEntry> Collect(ContentBuild build, IEnumerable<SourceFile> files)
    {
        List<PackedEntry> entries = [];
        List<(SourceFile File, Tag Root)> tagFiles = [];
        var compiler = new TemplateCompiler(build.Report);
        foreach (SourceFile file in files)
        {
            // The path rules come before the test for XML, so an XML file that they name is packed
            // uncompiled.
            if (Rules.KindOf(file) is { } kind)
                Route(file, kind, file.Bytes);
            else if (file.Extension != ".xml")
                NoteUnused(build, file);
            else if (Tag.Parse(file.Text, file.At().file, build.Report) is { } root)
                tagFiles.Add((file, root));
        }

        // Every root is learned before the first is compiled, so the order of the files doesn't
        // limit what the compiler knows.
        tagFiles.ForEach(tagFile => compiler.Learn(tagFile.Root));
        foreach ((SourceFile file, Tag root) in tagFiles.Where(tagFile => !TemplateCompiler.IsKit(tagFile.Root)))
        {
            byte[] compiled = compiler.Compile(root, file.Name);
            Route(file, Rules.KindOf(file, PackedTemplate.Unpack(compiled).root), compiled);
        }
        return entries;

        void Route(SourceFile file, AssetKind kind, byte[] bytes)
        {
            if (Rules.Route(file, kind, bytes) is { } entry)
                entries.Add(entry);
            else
                NoteUnused(build, file);
        }
    }

    /// <summary>Writes the named bundles with their side files, each only if it would differ.</summary>
    /// <returns>How many were written.</returns>
    public static int Write(string folder, IEnumerable<string> bundleFiles, IEnumerable<PackedEntry> entries, ContentReport report)
    {
        Directory.CreateDirectory(folder);
        ILookup<string, PackedEntry> byBundle = entries.ToLookup(entry => entry.Bundle);
        return bundleFiles.AsParallel().Count(name =>
        {
            var writer = new BundleWriter();
            // The filter itself does the packing: Add runs for each entry, and only refused ones
            // reach the body. The first entry of a path stays in the bundle.
            foreach (PackedEntry entry in byBundle[name].Where(entry => !writer.Add(entry.Path, entry.Kind, entry.Bytes)))
            {
                PackedEntry first = byBundle[name].First(other => other.Path.Equals(entry.Path, StringComparison.OrdinalIgnoreCase));
                report.Error(entry.Source.At(), $"{first.Source.At()} is packed as \"{entry.Path}\" already");
            }
            // A name without entries still gets its bundle, as the lookup gives an empty sequence
            // for it.
            return WriteBundle(Path.Combine(folder, name), writer.ToArray());
        });
    }

    /// <returns>False when the file and its side file were like that already.</returns>
    public static bool WriteBundle(string file, byte[] bytes)
    {
        // Padded with zeros before the comparison, since the file on disk was padded too.
        Array.Resize(ref bytes, PaddedLength(bytes.Length));
        if (File.Exists(file) && File.Exists(file + SideFile.EXTENSION) && File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes))
            return false;

        // The old side file goes first. If the build stops before the new one is written, its
        // absence makes the next build write both again.
        File.Delete(file + SideFile.EXTENSION);
        SafeFile.Write(file, bytes, forEverybody: true);
        SideFile.Write(file, SideFile.Compute(file));
        return true;
    }

    /// <summary>The downloader refuses tiny files, and its checksum would cover nothing of one that ends with a whole block.</summary>
    public static int PaddedLength(int length) => Math.Max(length % Crc32.BLOCK == 0 ? length + 1 : length, RemoteFileBase.MIN_FILE_SIZE);

    private static void NoteUnused(ContentBuild build, SourceFile file)
    {
        if (!build.WasRead(file))
            build.Report.Warning(file.At(), $"no rule packs \"{file.Path}\" and no step reads it");
    }
}
