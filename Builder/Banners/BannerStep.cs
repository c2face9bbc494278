/*
 * Turns the banner and cutout nodes of all recipes into pictures: a Banner paints the first kind
 * as JPEG, and PortraitStep supplies the ships of both. Run does the cutouts one by one, then
 * hands the banners to build.ForEach. Both go through one cache, whose keys join the spelled node
 * with hashes of the meshes and the hull detail, so a change to any of these asks for a new
 * picture.
 */
using System.Security.Cryptography;
using System.Text;

namespace Builder;

/// <summary>Paints a picture beside a <c>.banner</c> recipe for each of its banners, and a ship without a ground for each cutout.</summary>
public sealed class BannerStep : IBuildStep
{
    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        // Without the hull detail no ship can be drawn, so the step ends here without an error.
        if (build.Find(HullDetail.PATH) is not { } detail)
            return;

        GeneratorCache cache = build.Cache(["Builder/Portraits", "Builder/Textures"]);
        var hulls = build.Files(HullStep.SHIPS, ".mesh").ToDictionary(file => file.Name);
        // The query runs only at ToList below. By then each Banner has taken its attributes, which
        // must happen before RefuseRest is called on the node.
        IEnumerable<(Recipe recipe, TemplateNode node, string Name, string Key, Banner Art)> banners =
            from recipe in Recipe.ReadAll(build, ".banner")
            from node in recipe.Root.TakeChildren("banner")
            select (recipe, node, Name: node.Take("name"), Key: Recipe.Spell(node.tag), Art: new Banner(node));
        CutOut(build, cache, hulls, detail);
        build.ForEach("banners", banners.ToList(), banner =>
        {
            (Recipe recipe, TemplateNode node, string? name, string key, Banner art) = banner;
            node.RefuseRest();
            if (name is null)
                return;

            // Checked before the key is made, because looking up an unknown hull there would
            // throw. Only the first unknown one is reported.
            if (art.Hulls.FirstOrDefault(hull => !hulls.ContainsKey(hull)) is { } unknown)
            {
                node.Error($"there is no hull \"{unknown}\"{ContentReport.Suggest(unknown, hulls.Keys)}");
                return;
            }

            byte[] shipKey = [.. art.Hulls.SelectMany(hull => SHA256.HashData(hulls[hull].Bytes)), .. SHA256.HashData(detail.Bytes)];
            byte[] picture = cache.Get(
                [.. Encoding.UTF8.GetBytes(key), .. shipKey], () => art.Paint(hull => PortraitStep.Of(hulls[hull], detail)));
            build.Emit(recipe.Beside($"{name}.jpg"), picture, recipe.File);
        });
    }

    private static void CutOut(ContentBuild build, GeneratorCache cache, Dictionary<string, SourceFile> hulls, SourceFile detail)
    {
        foreach (Recipe recipe in Recipe.ReadAll(build, ".banner"))
        {
            foreach (TemplateNode node in recipe.Root.TakeChildren("cutout"))
            {
                // A missing hull becomes an empty name, which the lookup below reports like any
                // unknown one.
                string key = Recipe.Spell(node.tag), name = node.Take("name") ?? "", hull = node.Take("hull") ?? "";
                int width = node.Take("width", 640);
                node.RefuseRest();
                if (!hulls.TryGetValue(hull, out SourceFile? mesh))
                {
                    node.Error($"there is no hull \"{hull}\"{ContentReport.Suggest(hull, hulls.Keys)}");
                    continue;
                }

                byte[] pictureKey = [.. Encoding.UTF8.GetBytes(key), .. SHA256.HashData(mesh.Bytes), .. SHA256.HashData(detail.Bytes)];
                // Cutouts are 4:3, as ships on banners are: the default width of 640 gives a
                // height of 480.
                byte[] picture = cache.Get(pictureKey, () => PortraitStep.Of(mesh, detail).Icon(width, width * 3 / 4).ToPng());
                build.Emit(recipe.Beside($"{name}.png"), picture, recipe.File);
            }
        }
    }
}
