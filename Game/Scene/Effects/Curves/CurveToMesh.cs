/*
 * Builds a mesh of rows across the line from start to end. The setters only store values;
 * OnLateFrame compares them with m_built and calls GenerateMesh when they differ. That calls
 * LayOut, which replaces all arrays, only when the number of vertices changes, and then Shape,
 * which places the vertices. Span also resets the transform, so that the strip's own space matches
 * the world.
 */
namespace Game.Scene;

/// <summary>
/// A flat strip between two points of its own space, which two curves may bend. It is rebuilt after a frame that changed it.
/// </summary>
public sealed class CurveToMesh : Component
{
    /// <summary>
    /// Two pairs in the same places: the first closes the segment before the row, the second opens
    /// the one after it.
    /// </summary>
    private const int ROW_VERTICES = 4;
    private const int ROW_INDICES = 6;

    [Serialize] private Vector3 m_startPoint = Vector3.back;
    [Serialize] private Vector3 m_endPoint = Vector3.forward;
    [Serialize] private Vector3 m_localRotation;
    [Serialize] private Curve? m_forwardPath;
    [Serialize] private Curve? m_upPath;
    [Serialize] private float m_width = 1;
    [Serialize] private int m_segments = 10;
    [Serialize] private bool m_uvBottomToTop = true;
    [Serialize] private bool m_uvRepeatSegment;

    private Mesh? m_mesh;
    /// <summary>
    /// The inputs of the last build. Rotation and curves are not among them, so a change to those
    /// alone shows only at the next rebuild or after a direct call of GenerateMesh.
    /// </summary>
    private (Vector3 Start, Vector3 End, float Width, int Segments) m_built;

    public Vector3 StartPoint { get => m_startPoint; set => m_startPoint = value; }
    public Vector3 EndPoint { get => m_endPoint; set => m_endPoint = value; }

    /// <summary>Turns the strip's frame; z rolls it about its length, and 0 stands upright.</summary>
    public Vector3 LocalRotation { get => m_localRotation; set => m_localRotation = value; }

    public float Width { get => m_width; set => m_width = value; }
    public int Segments { get => m_segments; set => m_segments = value; }
    public MeshRenderer Renderer => field ??= GetOrAdd<MeshRenderer>();

    /// <summary>Lays the strip between two points of the world, wherever its parents are.</summary>
    public void Span(Vector3 start, Vector3 end)
    {
        (m_startPoint, m_endPoint) = (start, end);
        transform.position = Vector3.zero;
        transform.rotation = Quaternion.identity;
        // Cancels the parent's scale, read from x alone, so it must be uniform: under a parent of
        // scale 2 the strip gets 0.5.
        transform.localScale = Vector3.one / (transform.parent?.worldScale.x ?? 1);
        // A strip whose ends coincided has no vertices; it is built at once instead of in
        // OnLateFrame. Before OnWake there is no mesh yet, and the first build is left to it.
        if (m_mesh is { vertices.Length: 0 })
            GenerateMesh();
    }

    public void GenerateMesh()
    {
        m_built = (m_startPoint, m_endPoint, m_width, m_segments);
        m_mesh ??= Renderer.mesh = new Mesh { name = "Generated mesh", dynamic = true };
        // Equal ends give no direction to lay rows along, so the mesh is left empty. Otherwise
        // there is at least one segment: 10 segments make 11 rows and 44 vertices.
        int rows = m_startPoint == m_endPoint ? 0 : Math.Max(m_segments, 1) + 1;
        if (m_mesh.vertices.Length != rows * ROW_VERTICES)
            LayOut(m_mesh, rows);

        if (rows > 0)
            Shape(m_mesh, rows);
    }

    protected override void OnWake() => GenerateMesh();

    /// <summary>
    /// The renderer follows the component's enabled flag, so switching the component off hides the
    /// strip.
    /// </summary>
    protected override void OnEnable() => Renderer.enabled = true;

    protected override void OnDisable() => Renderer.enabled = false;

    protected override void OnLateFrame()
    {
        if (m_built != (m_startPoint, m_endPoint, m_width, m_segments))
            GenerateMesh();
    }

    /// <summary>
    /// The mesh is made by GenerateMesh and belongs to this component, so it goes with it.
    /// </summary>
    protected override void OnDestroy() => DestroyNow(m_mesh);

    /// <summary>
    /// All that depends only on the number of rows. Each row has two pairs of vertices, so that a texture can begin anew there.
    /// </summary>
    private void LayOut(Mesh mesh, int rows)
    {
        var uvs = new Vector2[rows * ROW_VERTICES];
        for (int i = 0; i < uvs.Length; i++)
        {
            // When repeating, a row's first pair gets 1 and its second 0, so each segment runs
            // from 0 to 1. Otherwise the integer division gives the row: with 11 rows, vertex 22
            // is in row 5 and gets 0.5.
            float along = m_uvRepeatSegment ? 1 - i % ROW_VERTICES / 2 : i / ROW_VERTICES / (rows - 1f);
            uvs[i] = m_uvBottomToTop ? new Vector2(1 - i % 2, along) : new Vector2(along, i % 2);
        }

        int[] indices = new int[rows * ROW_INDICES];
        // Joins the second pair of the previous row to the first pair of this one; row 1 gives 2,
        // 3, 4 and 4, 3, 5. There is one gap fewer than rows, so the last six indices stay 0 and
        // form triangles without area.
        for (int row = 1, first = ROW_VERTICES; row < rows; row++, first += ROW_VERTICES)
            ((ReadOnlySpan<int>)[first - 2, first - 1, first, first, first - 1, first + 1]).CopyTo(indices.AsSpan((row - 1) * ROW_INDICES));

        mesh.Clear();
        // Only sets the count that the other arrays must match; Shape fills in the places
        // afterwards.
        mesh.vertices = new Vector3[uvs.Length];
        mesh.uvs = uvs;
        mesh.colors = [.. Enumerable.Repeat<Color32>(Color.white, uvs.Length)];
        mesh.SetTriangles(indices, 0);
    }

    private void Shape(Mesh mesh, int rows)
    {
        Vector3 way = m_endPoint - m_startPoint;
        Vector3 turn = Quaternion.Euler(m_localRotation).eulerAngles;
        // The turn by 270 degrees lays the frame's x axis along the strip. The z angle is
        // therefore passed as the x rotation, to roll the strip about its length.
        Quaternion frame = Quaternion.LookRotation(way) * Quaternion.Euler(0, 270, 0) * Quaternion.Euler(turn.z, turn.y, -turn.x);
        Vector3 forward = frame * Vector3.forward;
        Vector3 up = frame * Vector3.up;
        Vector3 half = up * (Math.Max(m_width, 0) / 2);
        Vector3[] vertices = mesh.vertices;
        for (int row = 0; row < rows; row++)
        {
            float t = row / (rows - 1f);
            Vector3 bend = forward * (m_forwardPath?.Evaluate(t) ?? 0) + up * (m_upPath?.Evaluate(t) ?? 0);
            // The curves are shares of the strip's length: a value of 0.1 on a strip 20 long
            // shifts the row by 2. The end rows shift too, unless the curves are 0 there.
            Vector3 centre = m_startPoint + way * t + bend * way.length;
            int first = row * ROW_VERTICES;
            vertices[first] = vertices[first + 2] = centre + half;
            vertices[first + 1] = vertices[first + 3] = centre - half;
        }

        mesh.vertices = vertices;
        mesh.RecalculateNormals();
    }
}
