using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The one vertex layout of everything that is drawn; shaders read it as <c>a_Position</c>, <c>a_Normal</c> and so on.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Vertex
{
    public Vector3 position;
    public Vector3 normal;
    public Vector2 uv;
    public Vector2 uv2;
    public Color32 color;

    public Vertex(Vector3 position, Vector2 uv, Color32 color, Vector2 uv2 = default)
    {
        this.position = position;
        this.uv = uv;
        this.color = color;
        this.uv2 = uv2;
    }
}
