namespace Builder;

/// <summary>Makes NAME.mesh beside every NAME.hull, one more for each skin, and the template of each that has an engine.</summary>
public sealed class HullStep : IBuildStep
{
    /// <summary>The hulls in this folder and below it are ships; the others are scenery.</summary>
    public const string SHIPS = "ships/hulls";

    /// <summary>A template that is written here by hand takes the place of the plain one.</summary>
    private const string MODELS = "ships/models";

    public void Run(ContentBuild build)
    {
        List<Recipe> sources = Recipe.ReadAll(build, ".hull");
        Dictionary<Recipe, HullRecipe?> hulls = [];
        sources.ForEach(source => Read(source));
        GeneratorCache cache =
            build.Cache(["Engine/Render/Files/MeshFile.cs", "Builder/Textures/HullPanels.cs", "Builder/Textures/Noise.cs"]);
        build.ForEach("ships", sources, source =>
        {
            if (hulls[source] is not { Key: not "" } hull)
                return;
            foreach (HullLook look in hull.Looks)
            {
                string name = source.File.Name + look.Suffix;
                build.Emit(source.Beside(name + ".mesh"),
                    cache.Get(look.Suffix + hull.Key, () => MeshFile.Write(hull.Build(look))), source.File);
                if (look.Engine > 0 && build.Find($"{MODELS}/{name}.xml") is null)
                    build.Emit($"{MODELS}/{name}.xml", $"""<ship hull="{name}" engine="{look.Engine}"/>""", source.File);
            }
        });

        // Null while it is being read.
        HullRecipe? Read(Recipe source) => hulls.TryAdd(source, null) ? hulls[source] = new HullRecipe(source, Grafted) : hulls[source];

        HullRecipe? Grafted(TemplateNode graft)
        {
            string name = graft.Take("hull") ?? "";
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
