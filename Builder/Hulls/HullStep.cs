namespace Builder;

/// <summary>Makes NAME.mesh beside every NAME.hull.</summary>
public sealed class HullStep : IBuildStep
{
    public void Run(ContentBuild build)
    {
        var sources = Recipe.ReadAll(build, ".hull");
        Dictionary<Recipe, HullRecipe?> hulls = [];
        sources.ForEach(source => Read(source));
        var cache = build.Cache();
        Parallel.ForEach(sources, source =>
        {
            if (hulls[source] is { Key: not "" } hull)
                build.Emit(source.Beside(source.File.Name + ".mesh"), cache.Get(hull.Key, () => MeshFile.Write(hull.Build())), source.File);
        });

        // Null while it is being read.
        HullRecipe? Read(Recipe source) => hulls.TryAdd(source, null) ? hulls[source] = new HullRecipe(source, Grafted) : hulls[source];

        HullRecipe? Grafted(TemplateNode graft)
        {
            var name = graft.Take("hull") ?? "";
            if (sources.Find(source => source.File.Name == name) is not { } found)
                graft.Error($"there is no hull \"{name}\"{ContentReport.Suggest(name, sources.Select(source => source.File.Name))}");
            else if (Read(found) is { } hull)
                return hull;
            else
                graft.Error($"\"{name}\" is grafted onto itself");
            return null;
        }
    }
}
