using System.Security.Cryptography;

namespace Builder;

/// <summary>
/// Renders the ships that offers show. A collectable ship's picture has the ship's name, one of a skin the name of its hull.
/// </summary>
public sealed class ShipPictureStep : IBuildStep
{
    private const int WIDTH = 800, HEIGHT = 600;

    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        if (build.Find(HullDetail.PATH) is not { } detail)
            return;

        GeneratorCache cache = build.Cache(["Builder/Portraits"]);
        byte[] detailKey = SHA256.HashData(detail.Bytes);
        var hulls = build.Files(HullStep.SHIPS, ".mesh").ToDictionary(file => file.Name);
        IEnumerable<(string Name, string Hull)> pictures =
        [
            .. HeroStorage.Instance.Items.Select(hero => (hero.InternalName, hero.Icon)),
            .. build.Take("ui/goods", "skins.txt").SelectMany(list => list.Text.Split('\n')).Select(line => line.Trim())
                .Where(line => line is [not '#', ..]).Select(hull => (hull, hull)),
        ];
        build.ForEach("pictures for offers", pictures.Where(picture => hulls.ContainsKey(picture.Hull)).ToList(), picture =>
        {
            SourceFile hull = hulls[picture.Hull];
            byte[] png =
                cache.Get([.. SHA256.HashData(hull.Bytes), .. detailKey], () => PortraitStep.Of(hull, detail).Icon(WIDTH, HEIGHT).ToPng());
            build.Emit($"ui/textures/offers/content/{picture.Name}.png", png, hull);

            // The card of an event's chest looks for its ship there. In one bundle the two names share one picture.
            build.Emit($"ui/textures/Incredible_Ship/{picture.Name}.png", png, hull);
        });
    }
}
