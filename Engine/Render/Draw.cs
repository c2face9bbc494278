namespace Engine;

/// <summary>
/// Drawing without a renderer. It holds for this frame. Called inside a camera's <c>preRender</c> it goes under that camera's
/// picture, inside <c>postRender</c> over it; otherwise meshes join every camera, lines the main one, and quads cover them all.
/// </summary>
public static class Draw
{
    private const float LINE_PIXELS = 1.5f;

    private static readonly Stack<Orders> s_spare = [];
    private static readonly Orders s_frame = new();
    private static readonly QuadBuffer s_lineQuads = new();
    private static Orders s_current = s_frame;

    private static Material lineMaterial => field ? field : field = new Material(Shader.Find("Engine/Flat")!)
    {
        state = new RenderState(BlendMode.Alpha, CullMode.None, DepthMode.None),
    };

    public static void Mesh(Mesh mesh, int subMesh, Matrix place, Material material, int layer = 0) =>
        s_current.shapes.Add((mesh, subMesh, place, material, layer));

    /// <summary>Covers the whole picture; the texture coordinates run from 0 to 1.</summary>
    public static void ScreenQuad(Material material) => s_current.shapes.Add((null, 0, default, material, 0));

    public static void Line(Vector3 a, Vector3 b, Color color) => s_current.lines.Add((a, b, color));

    /// <summary>From here on orders belong to one camera. Answers whose they were before.</summary>
    internal static Orders BeginCamera()
    {
        Orders outer = s_current;
        s_current = s_spare.TryPop(out Orders? spare) ? spare : new Orders();
        return outer;
    }

    internal static void CollectMeshes(Camera camera, DrawList into)
    {
        foreach ((Engine.Mesh? mesh, int subMesh, Matrix place, Material material, int layer) in s_frame.shapes)
        {
            if (mesh && camera.Sees(layer))
                into.Add(mesh, subMesh, material, place);
        }
    }

    /// <summary>Draws the meshes and quads ordered for the present camera.</summary>
    internal static void Flush(in Pass pass)
    {
        foreach ((Engine.Mesh? mesh, int subMesh, Matrix place, Material material, _) in s_current.shapes)
        {
            if (mesh is null)
                pass.Fill(material);
            else if (mesh)
                pass.Draw(mesh, subMesh, material, place);
        }
        s_current.shapes.Clear();
    }

    internal static void EndCamera(Orders outer, in Pass pass, in Viewpoint viewpoint, bool isMain)
    {
        Flush(pass);
        if (isMain)
            s_current.lines.AddRange(s_frame.lines);
        DrawLines(pass, viewpoint);
        s_spare.Push(s_current);
        s_current = outer;
    }

    internal static void EndFrame(in Pass window)
    {
        foreach ((Engine.Mesh? mesh, _, _, Material material, _) in s_frame.shapes)
        {
            if (mesh is null)
                window.Fill(material);
        }
        s_frame.shapes.Clear();
        s_frame.lines.Clear();
    }

    private static void DrawLines(in Pass pass, in Viewpoint viewpoint)
    {
        s_lineQuads.Clear();
        foreach ((Vector3 a, Vector3 b, Color color) in s_current.lines)
        {
            Vector3 sideA = HalfWidth(pass, viewpoint, a, b - a), sideB = HalfWidth(pass, viewpoint, b, b - a);
            Span<Vertex> corners = s_lineQuads.Add(1);
            corners[0] = new Vertex(a - sideA, default, color);
            corners[1] = new Vertex(a + sideA, default, color);
            corners[2] = new Vertex(b + sideB, default, color);
            corners[3] = new Vertex(b - sideB, default, color);
        }
        s_current.lines.Clear();
        if (s_lineQuads.count > 0)
            pass.Draw(s_lineQuads, 0, s_lineQuads.count, lineMaterial, Matrix.identity);
    }

    private static Vector3 HalfWidth(in Pass pass, in Viewpoint viewpoint, Vector3 point, Vector3 along)
    {
        float unitInClip = pass.viewProjection.ProjectPoint(point + viewpoint.up).y - pass.viewProjection.ProjectPoint(point).y;
        return viewpoint.Across(point, along) * (LINE_PIXELS / pass.viewport.height / unitInClip);
    }

    internal sealed class Orders
    {
        /// <summary>Without a mesh: a screen quad.</summary>
        public List<(Mesh? Mesh, int SubMesh, Matrix Place, Material Material, int Layer)> shapes { get; } = [];

        public List<(Vector3 A, Vector3 B, Color Color)> lines { get; } = [];
    }
}
