using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Builder;

/// <summary>Renders closed chests as items, from the models of the hold and those beside <c>chests.txt</c>, which lists them all.</summary>
public sealed class ChestPictureStep : IBuildStep
{
    private const string FOLDER = "ui/goods";

    /// <summary>
    /// A chest's front looks along -z, a ship's along +z. The last degrees turn it to the eye, as the pictures of other goods are.
    /// </summary>
    private static readonly Quaternion s_turn = Quaternion.Euler(0, 171, 0);

    // The hulls are built by then, and the atlases are not packed yet.
    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        if (build.Find(HullDetail.PATH) is not { } detail)
            return;

        // No scene shows the models that lie beside the list: taken, they aren't packed.
        var hulls = build.Files("scenes/", ".mesh").Concat(build.Take(FOLDER, ".mesh")).ToDictionary(file => file.Name);
        foreach (SourceFile list in build.Take(FOLDER, "chests.txt"))
        {
            foreach ((int index, string line) in list.Text.Split('\n').Index().Where(entry => entry.Item.Trim() is [not '#', ..]))
            {
                if (ValueParser.Words(line) is [var target, var wide, var name, .. var hinge]
                    && int.TryParse(wide, out int width) && width > 0
                    && hulls.TryGetValue(name, out SourceFile? body)
                    && hinge.Length == (hulls.TryGetValue($"{name}_lid", out SourceFile? lid) ? 3 : 0)
                    && hinge.All(number => float.TryParse(number, CultureInfo.InvariantCulture, out _)))
                {
                    IEnumerable<SourceFile> sources = new[] { body, lid, detail }.OfType<SourceFile>();
                    byte[] key = [.. Encoding.UTF8.GetBytes(line), .. sources.SelectMany(file => SHA256.HashData(file.Bytes))];
                    build.Emit($"{target}.png", build.Cache(["Builder/Portraits"]).Get(key, () =>
                        Render(lid is null ? MeshFile.Read(body.Bytes) : Close(body, lid, hinge), detail, width)), list);
                }
                else
                {
                    build.Report.Error(list.At(index + 1),
                        "a chest needs a target, a width, a hull and, if that has a lid, the three numbers of the lid's hinge");
                }
            }
        }
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private static Mesh Close(SourceFile body, SourceFile lid, string[] hinge)
    {
        Mesh lower = MeshFile.Read(body.Bytes), upper = MeshFile.Read(lid.Bytes);
        var shift = new Vector3(Number(hinge[0]), Number(hinge[1]), Number(hinge[2]));
        var chest = new Mesh
        {
            vertices = [.. lower.vertices, .. upper.vertices.Select(point => point + shift)],
            normals = [.. lower.normals, .. upper.normals],
            uvs = [.. lower.uvs, .. upper.uvs],
            uvs2 = [.. lower.uvs2, .. upper.uvs2],
            colors = [.. lower.colors, .. upper.colors],
        };
        chest.SetTriangles([.. lower.GetTriangles(0), .. upper.GetTriangles(0).Select(corner => corner + lower.vertices.Length)], 0);
        return chest;
    }

    private static byte[] Render(Mesh chest, SourceFile detail, int width)
    {
        chest.vertices = Array.ConvertAll(chest.vertices, point => s_turn * point);
        chest.normals = Array.ConvertAll(chest.normals, normal => s_turn * normal);
        return new ShipPortrait(chest, Backend.codec.Decode(detail.Bytes)!).Icon(width, width * 7 / 8).ToPng();
    }
}
