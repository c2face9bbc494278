using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The material of everything in the interface that brings none, and the values that each of its draws needs.</summary>
internal static class UiShaders
{
    private const string SHADER = "Unlit/Transparent Colored Saturated Additive";
    private const float GLYPH = -1, COARSEST = 4;

    // A level serves until it is shrunk by about 1.7: the interface had better be crisp than calm.
    private const float CRISPNESS = 0.25f;

    public static Material material => field ? field : field = new Material(Shader.Find(SHADER)!) { name = "interface" };

    public static void Set(ShaderValues values, Texture? texture, in ClipRegion clip)
    {
        values.Set("_MainTex", texture ?? Texture.white);
        values.Set("e_Premultiplied", texture is { premultiplied: true } ? 1 : 0);
        values.Set("_GlyphTex", GlyphPage.texture);
        values.Set("e_Clip", clip.edges);
        values.Set("e_ClipFade", clip.fade);
        values.Set("e_ClipBand", new Vector4(clip.band.x, clip.band.y, 0, 0));
    }

    /// <summary>Appends geometry to a buffer. The second coordinate carries the saturation and the level of the texture to read.</summary>
    /// <param name="texture">Null for glyphs.</param>
    /// <returns>The box around what was written.</returns>
    public static Bounds Write(QuadBuffer buffer, Geometry geometry, in Matrix place, Color tint, float saturation, Texture? texture)
    {
        Span<Vertex> corners = buffer.Add(geometry.vertices.Count / 4);
        var second = new Vector2(saturation, texture is null ? GLYPH : LevelOf(geometry, place, texture));
        ReadOnlySpan<Vector3> vertices = CollectionsMarshal.AsSpan(geometry.vertices);
        ReadOnlySpan<Vector2> uvs = CollectionsMarshal.AsSpan(geometry.uvs);
        ReadOnlySpan<Color> colors = CollectionsMarshal.AsSpan(geometry.colors);
        Color color = default;
        Color32 tinted = default;
        var covered = Bounds.MinMax(Vector3.one * float.MaxValue, Vector3.one * float.MinValue);
        for (int i = 0; i < corners.Length; i++)
        {
            if (colors[i] != color)
            {
                color = colors[i];
                tinted = colors[i] * tint;
            }
            corners[i] = new Vertex { position = place.MultiplyPoint(vertices[i]), uv = uvs[i], uv2 = second, color = tinted };
            covered.Encapsulate(corners[i].position);
        }
        return covered;
    }

    // Left to itself, the graphics card would pick a level for each slice, and blur the squeezed middle of a plate between its sharp
    // corners. So the first quad, which is a corner or the whole, decides for the widget.
    private static float LevelOf(Geometry geometry, in Matrix place, Texture texture)
    {
        float texelsPerUnit = float.MaxValue;
        for (int i = 1; i < 3 && geometry.vertices.Count > 0; i++)
        {
            float units = place.MultiplyVector(geometry.vertices[i + 1] - geometry.vertices[i]).length;
            float texels = Vector2.Scale(geometry.uvs[i + 1] - geometry.uvs[i], new Vector2(texture.width, texture.height)).length;
            texelsPerUnit = MathF.Min(texelsPerUnit, texels / MathF.Max(units, 1e-3f));
        }

        float level = Mathf.Clamp(MathF.Floor(MathF.Log2(texelsPerUnit * UiRoot.unitsPerPixel) + CRISPNESS), 0, COARSEST);
        texture.mipmaps |= level > 0 && texture is not RenderTexture;
        return level;
    }
}
