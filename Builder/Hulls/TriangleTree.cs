/*
 * Sorts the triangles of meshes into a binary tree of boxes, so that a cast can pass over whole
 * groups of them. The public constructor flattens the meshes into faces, and the private one
 * builds itself from halves until a node has few enough to keep. Cast walks down from the root
 * with what is left of the bunches at each box.
 */
using Vec = System.Numerics.Vector3;

namespace Builder;

/// <summary>The triangles of some meshes in a tree of boxes, each split at the median of its longest side.</summary>
public sealed class TriangleTree
{
    private const int LEAF = 6;

    /// <summary>
    /// Inside out at first, so the first corner replaces both; a tree without faces keeps them so.
    /// </summary>
    private readonly Vec m_min = new(float.MaxValue), m_max = new(float.MinValue);
    private readonly Face[] m_faces = [];
    private readonly TriangleTree? m_first, m_second;

    public TriangleTree(IEnumerable<Mesh> meshes) : this(meshes.SelectMany(GetFaces).ToArray())
    {
    }

    private TriangleTree(Face[] faces)
    {
        foreach ((Vec a, Vec b, Vec c) in faces)
        {
            m_min = Vec.Min(Vec.Min(m_min, a), Vec.Min(b, c));
            m_max = Vec.Max(Vec.Max(m_max, a), Vec.Max(b, c));
        }
        // Only leaves hold faces; an inner node keeps the empty array and has both children.
        if (faces.Length <= LEAF)
        {
            m_faces = faces;
            return;
        }
        Vec size = m_max - m_min;
        int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        // A sum of corners is three times the centroid and sorts alike. Ranges of arrays are
        // copies, so each child sorts its own. Splitting by count ends even where centroids
        // coincide: 7 faces become 3 and 4.
        Array.Sort(Array.ConvertAll(faces, face => (face.A + face.B + face.C)[axis]), faces);
        m_first = new TriangleTree(faces[..(faces.Length / 2)]);
        m_second = new TriangleTree(faces[(faces.Length / 2)..]);
    }

    /// <summary>Three vertex numbers each.</summary>
    public static IEnumerable<int[]> GetTriangles(Mesh mesh) => Enumerable.Range(0, mesh.subMeshes).SelectMany(mesh.GetTriangles).Chunk(3);

    public static Vec ToVec(Vector3 vector) => new(vector.x, vector.y, vector.z);

    public void Cast(RayFan fan, uint bunches)
    {
        bunches = fan.Entering(bunches, m_min, m_max);
        if (bunches == 0)
            return;

        foreach ((Vec a, Vec b, Vec c) in m_faces)
            fan.Hit(bunches, a, b, c);
        m_first?.Cast(fan, bunches);
        m_second?.Cast(fan, bunches);
    }

    private static IEnumerable<Face> GetFaces(Mesh mesh) =>
        GetTriangles(mesh).Select(at => new Face(ToVec(mesh.vertices[at[0]]), ToVec(mesh.vertices[at[1]]), ToVec(mesh.vertices[at[2]])));

    private readonly record struct Face(Vec A, Vec B, Vec C);
}
