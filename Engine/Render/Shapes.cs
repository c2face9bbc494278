/*
 * Builds simple meshes by name and keeps them for later calls. Named picks a grid size and one or
 * more functions that map (u, v) to a position and a normal; Sheets samples these functions and
 * joins the points into triangles.
 */
namespace Engine;

/// <summary>Plain meshes, one unit across and centred on the origin, that templates name without a file.</summary>
public static class Shapes
{
    private static readonly Dictionary<string, Mesh> s_made = [];

    /// <summary>
    /// Has to list the same names as the switch in Named.
    /// </summary>
    public static IReadOnlyList<string> names { get; } = ["quad", "plane", "cube", "sphere", "cylinder"];

    /// <summary>A quad faces -z, a plane +y; the cylinder is open and lies along z. The mesh is shared.</summary>
    public static Mesh? Named(string name)
    {
        // A kept mesh that tests as false is built again and replaces its entry.
        if (s_made.TryGetValue(name, out Mesh? known) && known)
            return known;

        // On the sphere, v = 0 and v = 1 give a pitch of 90 and -90 degrees, the poles, and v =
        // 0.5 the equator.
        Mesh? mesh = name switch
        {
            "quad" => Sheets(1, 1, (u, v) => (new Vector3(u - 0.5f, v - 0.5f, 0), Vector3.back)),
            "plane" => Sheets(1, 1, (u, v) => (new Vector3(u - 0.5f, 0, v - 0.5f), Vector3.up)),
            "cube" => Sheets(1, 1, [.. Enumerable.Range(0, CubeTexture.FACES).Select(Side)]),
            "sphere" => Sheets(40, 20, (u, v) => Round(Quaternion.Euler(90 - v * 180, -u * 360, 0) * Vector3.forward, 0)),
            "cylinder" => Sheets(24, 1, (u, v) => Round(Quaternion.Euler(0, 0, -u * 360) * Vector3.up, v - 0.5f)),
            _ => null,
        };
        if (mesh is null)
            return null;

        mesh.name = name;
        return s_made[name] = mesh;
    }

    /// <summary>
    /// Half the unit normal gives a radius of 0.5; z only shifts the position, so the normal stays
    /// square to the axis of a cylinder.
    /// </summary>
    private static (Vector3, Vector3) Round(Vector3 normal, float z) => (normal * 0.5f + Vector3.forward * z, normal);

    private static Surface Side(int face)
    {
        // Looking against the face's direction turns the back vector, used as the normal, along
        // it. The up vector must not be parallel to that direction, hence the other one for faces
        // 2 and 3.
        var turn = Quaternion.LookRotation(-CubeTexture.Direction(face, 0, 0), face is 2 or 3 ? Vector3.forward : Vector3.up);
        return (u, v) => (turn * new Vector3(u - 0.5f, v - 0.5f, -0.5f), turn * Vector3.back);
    }

    private static Mesh Sheets(int columns, int rows, params Surface[] surfaces)
    {
        List<(Vector3 Position, Vector3 Normal)> points = [];
        List<Vector2> uvs = [];
        List<int> indices = [];
        foreach (Surface surface in surfaces)
        {
            for (int i = 0; i < (columns + 1) * (rows + 1); i++)
            {
                (int row, int column) = Math.DivRem(i, columns + 1);
                // Indices go on from the points of earlier surfaces. For a quad, here is 0 and
                // above is 2, which gives the triangles 0, 2, 3 and 0, 3, 1.
                int here = points.Count, above = here + columns + 1;
                uvs.Add(new Vector2(column / (float)columns, row / (float)rows));
                points.Add(surface(uvs[here].x, uvs[here].y));
                if (row < rows && column < columns)
                    indices.AddRange(here, above, above + 1, here, above + 1, here + 1);
            }
        }
        var mesh = new Mesh { vertices = [.. points.Select(p => p.Position)], normals = [.. points.Select(p => p.Normal)], uvs = [.. uvs] };
        mesh.SetTriangles([.. indices], 0);
        return mesh;
    }

    /// <summary>Seen from outside, u runs to the right and v upwards.</summary>
    private delegate (Vector3 Position, Vector3 Normal) Surface(float u, float v);
}
