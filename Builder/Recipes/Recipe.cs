namespace Builder;

/// <summary>A generator's source, written in tags like a template: defines, colour tokens and <c>repeat</c> work in it too.</summary>
/// <param name="Root">To take attributes from; it reports faults with their line.</param>
/// <param name="Key">All that it says, for the cache.</param>
public sealed record Recipe(SourceFile File, TemplateNode Root, string Key)
{
    /// <summary>All files with that extension. Their defines hold in each of them; a file that has only defines is no recipe.</summary>
    public static List<Recipe> ReadAll(ContentBuild build, string extension)
    {
        var compiler = new TemplateCompiler(build.Report);
        List<(SourceFile File, Tag Root)> sources = [];
        foreach (SourceFile file in build.Take("", extension))
        {
            if (Tag.Parse(file.Text, file.At().file, build.Report) is not { } root)
                continue;
            compiler.Learn(root);
            if (!TemplateCompiler.IsKit(root))
                sources.Add((file, root));
        }
        return sources.ConvertAll(source =>
        {
            var packed = PackedTemplate.Unpack(compiler.Compile(source.Root, source.File.Name));
            string key = Spell(packed.root) + string.Concat(packed.palette);
            return new Recipe(source.File, Templates.NodeOf(packed, source.File.Path, build.Report), key);
        });
    }

    /// <summary>A tag and all below it, without their places.</summary>
    public static string Spell(Tag tag) =>
        $"<{tag.name} {string.Join(' ', tag.attributes.Select(a => $"{a.name}='{a.value}'"))}>" +
        $"{string.Concat(tag.children.Select(Spell))}</>";

    /// <summary>The path of a result that lies beside the recipe.</summary>
    public string Beside(string fileName) => File.Path[..(File.Path.LastIndexOf('/') + 1)] + fileName;
}
