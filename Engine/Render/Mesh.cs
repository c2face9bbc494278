using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Triangles in one or more parts; seen from outside their corners run clockwise. The arrays are the mesh's own, not copies:
/// after changing one in place, assign it again.
/// </summary>
public sealed class Mesh : Asset
{
    private static Vertex[] s_staging = [];

    private readonly GpuHandle m_vertexHandle = new(), m_indexHandle = new();
    private int[][] m_parts = [[]];
    private bool m_verticesChanged, m_indicesChanged;
    private int m_highestIndex = -1;
    private Bounds? m_bounds;

    public Vector3[] vertices
    {
        get;
        set
        {
            Change(ref field, value);
            m_bounds = null;
        }
    } = [];

    public Vector3[] normals { get; set => Change(ref field, value); } = [];
    public Vector2[] uvs { get; set => Change(ref field, value); } = [];
    public Vector2[] uvs2 { get; set => Change(ref field, value); } = [];

    /// <summary>White where missing.</summary>
    public Color32[] colors { get; set => Change(ref field, value); } = [];

    /// <summary>Says that it is rewritten often. Every mesh bears that; the flag is for the reader of the code that sets it.</summary>
    public bool dynamic { get; set; }

    /// <summary>Named places on the model, such as nozzles and muzzles.</summary>
    public IReadOnlyList<MeshAnchor> anchors { get; set; } = [];

    public int subMeshes
    {
        get => m_parts.Length;
        set => SetParts([.. Enumerable.Range(0, value).Select(part => part < m_parts.Length ? m_parts[part] : [])]);
    }

    public Bounds bounds => m_bounds ??= Measure();

    protected internal override long byteSize => vertices.Length * (long)Marshal.SizeOf<Vertex>() + m_parts.Sum(part => part.Length * 4L);

    /// <summary>One of the <see cref="Shapes"/>; this is how templates find them.</summary>
    public static Mesh? Find(string name) => Shapes.Named(name);

    public int[] GetTriangles(int subMesh) => m_parts[subMesh];

    public void SetTriangles(int[] indices, int subMesh)
    {
        if (subMesh >= subMeshes)
            subMeshes = subMesh + 1;
        m_parts[subMesh] = indices;
        m_indicesChanged = true;
    }

    public void Clear()
    {
        vertices = [];
        normals = [];
        uvs = [];
        uvs2 = [];
        colors = [];
        SetParts(m_parts.Length == 1 ? m_parts : new int[1][]);
        m_parts[0] = [];
    }

    /// <summary>Each vertex takes the mean of its triangles' normals, large ones counting most.</summary>
    public void RecalculateNormals()
    {
        Vector3[] sums = normals.Length == vertices.Length ? normals : new Vector3[vertices.Length];
        Array.Clear(sums);
        foreach (int[] part in m_parts)
        {
            for (int i = 0; i + 2 < part.Length; i += 3)
            {
                var normal = Vector3.Cross(vertices[part[i + 1]] - vertices[part[i]], vertices[part[i + 2]] - vertices[part[i]]);
                for (int corner = 0; corner < 3; corner++)
                    sums[part[i + corner]] += normal;
            }
        }
        for (int i = 0; i < sums.Length; i++)
            sums[i] = sums[i].normalized;
        normals = sums;
    }

    /// <summary>Becomes a copy of the other in all but its name.</summary>
    public void CopyFrom(Mesh other)
    {
        vertices = [.. other.vertices];
        normals = [.. other.normals];
        uvs = [.. other.uvs];
        uvs2 = [.. other.uvs2];
        colors = [.. other.colors];
        anchors = other.anchors;
        SetParts(Array.ConvertAll(other.m_parts, part => part.ToArray()));
    }

    internal (int First, int Count) IndexRange(int subMesh)
    {
        int first = 0;
        for (int part = 0; part < subMesh; part++)
            first += m_parts[part].Length;
        return (first, m_parts[subMesh].Length);
    }

    /// <exception cref="InvalidOperationException">A triangle names a vertex that isn't there; the driver would read foreign
    /// memory.</exception>
    internal (int Vertices, int Indices) Upload()
    {
        if (m_verticesChanged || !m_vertexHandle.valid)
            m_vertexHandle.Fill(GpuKind.Vertices, MemoryMarshal.AsBytes(Interleave()));
        if (m_indicesChanged || !m_indexHandle.valid)
        {
            int[] indices = m_parts.Length == 1 ? m_parts[0] : [.. m_parts.SelectMany(part => part)];
            m_highestIndex = indices.Length == 0 ? -1 : indices.Min() < 0 ? int.MaxValue : indices.Max();
            m_indexHandle.Fill(GpuKind.Indices, MemoryMarshal.AsBytes(indices.AsSpan()));
        }
        m_verticesChanged = m_indicesChanged = false;
        if (m_highestIndex >= vertices.Length)
            throw new InvalidOperationException($"The triangles of mesh \"{name}\" reach beyond its {vertices.Length} vertices.");
        return (m_vertexHandle.id, m_indexHandle.id);
    }

    protected override void OnDestroy()
    {
        m_vertexHandle.Free();
        m_indexHandle.Free();
    }

    private Span<Vertex> Interleave()
    {
        if (s_staging.Length < vertices.Length)
            s_staging = new Vertex[vertices.Length * 2];
        for (int i = 0; i < vertices.Length; i++)
        {
            Color32 color = i < colors.Length ? colors[i] : new Color32(255, 255, 255);
            s_staging[i] = new Vertex(vertices[i], i < uvs.Length ? uvs[i] : default, color, i < uvs2.Length ? uvs2[i] : default)
            {
                normal = i < normals.Length ? normals[i] : default,
            };
        }
        return s_staging.AsSpan(0, vertices.Length);
    }

    private Bounds Measure()
    {
        var box = new Bounds(vertices.Length > 0 ? vertices[0] : default, Vector3.zero);
        foreach (Vector3 vertex in vertices)
            box.Encapsulate(vertex);
        return box;
    }

    private void SetParts(int[][] parts)
    {
        m_parts = parts;
        m_indicesChanged = true;
    }

    private void Change<T>(ref T[] array, T[] value)
    {
        array = value;
        m_verticesChanged = true;
    }
}

/// <summary>A place on a model where something attaches, with the radius of what is there.</summary>
public readonly record struct MeshAnchor(string kind, Vector3 position, float radius);
