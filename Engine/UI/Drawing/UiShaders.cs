namespace Engine;

/// <summary>The material of everything in the interface that brings none, and the values that each of its draws needs.</summary>
internal static class UiShaders
{
    private const string SHADER = "Unlit/Transparent Colored Saturated Additive";

    public static Material material => field ? field : field = new Material(Shader.Find(SHADER)!) { name = "interface" };

    public static void Set(ShaderValues values, Texture? texture, in ClipRegion clip)
    {
        values.Set("_MainTex", texture ?? Texture.white);
        values.Set("e_Premultiplied", texture is { premultiplied: true } ? 1 : 0);
        values.Set("_GlyphTex", GlyphPage.texture);
        values.Set("e_Clip", clip.edges);
        values.Set("e_ClipFade", clip.fade);
    }

    /// <summary>Appends geometry to a buffer. The second coordinate carries the saturation, and 1 for glyphs.</summary>
    public static void Write(QuadBuffer buffer, Geometry geometry, in Matrix place, Color tint, float saturation, bool glyphs)
    {
        Span<Vertex> corners = buffer.Add(geometry.vertices.Count / 4);
        var second = new Vector2(saturation, glyphs ? 1 : 0);
        for (int i = 0; i < corners.Length; i++)
        {
            ref Vertex corner = ref corners[i];
            corner.position = place.MultiplyPoint(geometry.vertices[i]);
            corner.uv = geometry.uvs[i];
            corner.uv2 = second;
            corner.color = geometry.colors[i] * tint;
        }
    }
}
