namespace Game.Scene;

/// <summary>
/// The front half of the very ship that has burst, torn open behind. It stays hidden until it is told whose it is.
/// </summary>
public sealed class TornHull : Component
{
    /// <summary>As shares of the ship's length: where it has broken, how far the teeth of the break reach, how far it is charred.</summary>
    private const float BREAK = 0.46f, TEETH = 0.09f, CHARRED = 0.4f;
    private const int TOOTH_COUNT = 9;

    private static readonly Color32 s_soot = new(26, 18, 16), s_ember = new(255, 112, 32), s_inside = new(30, 18, 14, 70);

    [Serialize] private MeshRenderer m_half = null!;

    private Mesh? m_mesh;

    public void Show(MeshRenderer hull)
    {
        if (!hull.sharedMesh)
            return;

        m_half.sharedMesh = m_mesh = TearOff(hull.sharedMesh);
        m_half.sharedMaterial = hull.sharedMaterial;
        Vector3 own = transform.worldScale, ship = hull.transform.worldScale;
        m_half.transform.localScale = new Vector3(ship.x / own.x, ship.y / own.y, ship.z / own.z);
        obj.SetActive(true);
    }

    /// <summary>Each triangle before the break, and once more seen from inside.</summary>
    internal static Mesh TearOff(Mesh whole)
    {
        Vector3[] vertices = whole.vertices;
        float length = whole.bounds.size.z, end = whole.bounds.min.z + length * BREAK;
        List<int> triangles = [];
        for (int part = 0; part < whole.subMeshes; part++)
        {
            int[] all = whole.GetTriangles(part);
            for (int i = 0; i + 2 < all.Length; i += 3)
            {
                Vector3 middle = (vertices[all[i]] + vertices[all[i + 1]] + vertices[all[i + 2]]) / 3;
                float tooth = MathF.Abs(MathF.Sin(MathF.Atan2(middle.y, middle.x) * TOOTH_COUNT / 2));
                if (middle.z > end + (tooth - 0.5f) * TEETH * length)
                    triangles.AddRange([all[i], all[i + 1], all[i + 2]]);
            }
        }

        int count = vertices.Length;
        var colors = new Color32[count * 2];
        var finish = new Vector2[count * 2];
        for (int i = 0; i < count; i++)
        {
            float far = (vertices[i].z - end) / length;
            Color32 paint = i < whole.colors.Length ? whole.colors[i] : new Color32(255, 255, 255);
            var charred = Color.Lerp(s_soot, paint, Math.Clamp(far / CHARRED, 0, 1));
            colors[i] = charred.WithAlpha(paint.a / 255f);
            colors[count + i] = far < TEETH ? s_ember : s_inside;
            finish[count + i] = new Vector2(0, far < TEETH ? 0.7f : 0);
        }

        var half = new Mesh
        {
            name = "torn hull",
            vertices = [.. vertices, .. vertices],
            normals = [.. whole.normals, .. whole.normals.Select(normal => -normal)],
            uvs = [.. whole.uvs, .. whole.uvs],
            uvs2 = finish,
            colors = colors,
        };
        half.SetTriangles([.. triangles, .. triangles.AsEnumerable().Reverse().Select(corner => corner + count)], 0);
        return half;
    }

    protected override void OnDestroy() => DestroyNow(m_mesh);
}
