using System.Security.Cryptography;
using System.Text;

namespace Builder;

/// <summary>Paints a picture beside a <c>.banner</c> recipe for each of its tags.</summary>
public sealed class BannerStep : IBuildStep
{
    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        if (build.Find(HullDetail.PATH) is not { } detail)
            return;

        GeneratorCache cache = build.Cache(["Builder/Portraits", "Builder/Textures"]);
        Dictionary<string, SourceFile> hulls = build.Files(HullStep.SHIPS, ".mesh").ToDictionary(file => file.Name);
        var banners =
            from recipe in Recipe.ReadAll(build, ".banner")
            from node in recipe.Root.TakeChildren("banner")
            select (recipe, node, Name: node.Take("name"), Key: Recipe.Spell(node.tag), Art: new Banner(node));
        Parallel.ForEach(banners.ToList(), banner =>
        {
            (Recipe recipe, TemplateNode node, string? name, string key, Banner art) = banner;
            node.RefuseRest();
            if (name is null)
                return;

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
}
