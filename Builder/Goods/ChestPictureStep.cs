using System.Globalization;
using System.Security.Cryptography;

namespace Builder;

/// <summary>Renders closed chests as items, from the models that stand in the hold. <c>chests.txt</c> lists them.</summary>
public sealed class ChestPictureStep : IBuildStep
{
    private const int USUAL_WIDTH = 256;

    /// <summary>A chest's front looks along -z, a ship's along +z.</summary>
    private static readonly Quaternion s_turn = Quaternion.Euler(0, 180, 0);

    // The hulls are built by then, and the atlases are not packed yet.
    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        if (build.Find(HullDetail.PATH) is not { } detail)
            return;

        var hulls = build.Files("scenes/", ".mesh").ToDictionary(file => file.Name);
        foreach (SourceFile list in build.Take("ui/goods", "chests.txt"))
        {
            foreach ((int index, string line) in list.Text.Split('\n').Index().Where(entry => entry.Item.Trim() is [not '#', ..]))
            {
                if (ValueParser.Words(line) is [var target, var name, var x, var y, var z, .. var rest]
                    && hulls.TryGetValue(name, out SourceFile? body) && hulls.TryGetValue($"{name}_lid", out SourceFile? lid))
                {
                    var hinge = new Vector3(Number(x), Number(y), Number(z));
                    int width = rest is [var wide] ? int.Parse(wide, CultureInfo.InvariantCulture) : USUAL_WIDTH;
                    byte[] key =
                        [.. BitConverter.GetBytes(width), .. new[] { body, lid, detail }.SelectMany(file => SHA256.HashData(file.Bytes))];
                    build.Emit(
                        $"{target}.png", build.Cache(["Builder/Portraits"]).Get(key, () => Render(body, lid, hinge, detail, width)), list);
                }
                else
                {
                    build.Report.Error(list.At(index + 1),
                        "a chest needs a target, a hull that has a lid, and the three numbers of its hinge");
                }
            }
        }
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private static byte[] Render(SourceFile body, SourceFile lid, Vector3 hinge, SourceFile detail, int width)
    {
        Mesh lower = MeshFile.Read(body.Bytes), upper = MeshFile.Read(lid.Bytes);
        var chest = new Mesh
        {
            vertices = [.. lower.vertices.Concat(upper.vertices.Select(point => point + hinge)).Select(point => s_turn * point)],
            normals = [.. lower.normals.Concat(upper.normals).Select(normal => s_turn * normal)],
            uvs = [.. lower.uvs, .. upper.uvs],
            uvs2 = [.. lower.uvs2, .. upper.uvs2],
            colors = [.. lower.colors, .. upper.colors],
        };
        chest.SetTriangles([.. lower.GetTriangles(0), .. upper.GetTriangles(0).Select(corner => corner + lower.vertices.Length)], 0);
        return new ShipPortrait(chest, Backend.codec.Decode(detail.Bytes)!).Icon(width, width * 7 / 8).ToPng();
    }
}
