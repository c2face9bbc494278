namespace Engine;

/// <summary>Quads being filled: four vertices each, from the bottom left clockwise, with as many coordinates and colours.</summary>
public sealed class Geometry
{
    public List<Vector3> vertices { get; } = [];
    public List<Vector2> uvs { get; } = [];
    public List<Color> colors { get; } = [];

    public void Quad(Rect area, Rect uv, Color color) => Quad(area, uv, color, color);

    public void Quad(Rect area, Rect uv, Color bottom, Color top)
    {
        Corner(new Vector2(area.x, area.y), new Vector2(uv.x, uv.y), bottom);
        Corner(new Vector2(area.x, area.y + area.height), new Vector2(uv.x, uv.y + uv.height), top);
        Corner(new Vector2(area.x + area.width, area.y + area.height), new Vector2(uv.x + uv.width, uv.y + uv.height), top);
        Corner(new Vector2(area.x + area.width, area.y), new Vector2(uv.x + uv.width, uv.y), bottom);
    }

    public void Corner(Vector2 position, Vector2 uv, Color color)
    {
        vertices.Add(new Vector3(position.x, position.y, 0));
        uvs.Add(uv);
        colors.Add(color);
    }

    /// <summary>Makes room for so many more quads at once.</summary>
    public void Reserve(int quads)
    {
        int corners = vertices.Count + 4 * quads;
        vertices.EnsureCapacity(corners);
        uvs.EnsureCapacity(corners);
        colors.EnsureCapacity(corners);
    }

    /// <summary>Moves every vertex from <paramref name="first"/> on.</summary>
    public void Move(int first, Vector2 by)
    {
        for (int i = first; i < vertices.Count; i++)
            vertices[i] += new Vector3(by.x, by.y, 0);
    }

    public void Clear()
    {
        vertices.Clear();
        uvs.Clear();
        colors.Clear();
    }
}
