/*
 * Runs every texture generator of the build through one cache, so that a picture is computed only
 * when its key is not known. Hull detail and effect shapes are emitted first under fixed keys.
 * Then all .space recipes are read into a list of jobs, and only afterwards are these made and
 * emitted, each with its recipe as the source.
 */
namespace Builder;

/// <summary>Makes the effect shapes, the hull detail, and one file beside a .space recipe for each of its tags.</summary>
public sealed class TextureStep : IBuildStep
{
    private static readonly Dictionary<string, Func<TemplateNode, ISpaceArt>> s_kinds = new()
    {
        ["clouds"] = node => new Clouds(node),
        ["studio"] = node => new Studio(node),
        ["stars"] = node => new Stars(node),
        ["planet"] = node => new Planet(node),
        ["globe"] = node => new Globe(node),
        ["mist"] = node => new Mist(node),
    };

    public void Run(ContentBuild build)
    {
        GeneratorCache cache = build.Cache(["Engine/Render/Files/MeshFile.cs"]);
        build.Emit(HullDetail.PATH, cache.Get("hull detail", HullDetail.Paint));
        foreach ((string name, (int size, Func<float, float, float> density)) in EffectShapes.All)
        {
            byte[] picture = cache.Get("fx/" + name, () => Painter.Flat(size, size, (x, y) => Color.white.WithAlpha(density(x, y))));
            build.Emit($"textures/fx/{name}.png", picture);
        }

        List<(SourceFile Recipe, string Path, string Key, ISpaceArt Art)> skies = [];
        foreach (Recipe recipe in Recipe.ReadAll(build, ".space"))
        {
            foreach (TemplateNode node in recipe.Root.TakeChildren())
            {
                // A refused tag gives null, which does not match this pattern; the other tags of
                // the recipe are still made.
                if (Read(node) is var (name, art))
                    skies.Add((recipe.File, recipe.Beside(name + art.Extension), Recipe.Spell(node.tag) + Palette(node), art));
            }
        }

        build.ForEach("skies", skies, sky => build.Emit(sky.Path, cache.Get(sky.Key, sky.Art.Make), sky.Recipe));
    }

    /// <summary>
    /// Part of the cache key: a changed palette must give a new key even where the tag's own text
    /// stays the same.
    /// </summary>
    private static string Palette(TemplateNode node) => string.Concat(node.parser.palette);

    private static (string Name, ISpaceArt Art)? Read(TemplateNode node)
    {
        if (!s_kinds.TryGetValue(node.tag.name, out Func<TemplateNode, ISpaceArt>? make) || node.Take("name") is not { } name)
        {
            node.Error($"a space recipe holds {string.Join(", ", s_kinds.Keys)}, each with a name");
            return null;
        }
        ISpaceArt art = make(node);
        // Must follow make, whose constructor takes the attributes it knows; what is left by then
        // is unknown to that kind.
        node.RefuseRest();
        return (name, art);
    }
}
