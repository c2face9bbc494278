using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// What particles, trails and lines share: quads made anew for each camera, and how they look along a life or a length.
/// Their colours are premultiplied, so light and smoke need the same blend mode and can share draw calls.
/// </summary>
public abstract class EffectRenderer : Renderer
{
    private static readonly ConditionalWeakTable<Texture, Material> s_materials = [];

    /// <summary>Used while no material is set. Its alpha is how dense the shape is.</summary>
    [Serialize] public Texture? texture { get; set; }

    [Serialize] public Gradient color { get; set; } = Gradient.white;

    /// <summary>Multiplies <see cref="color"/>; the one to change from code and clips.</summary>
    [Serialize] public Color tint { get; set; } = Color.white;

    /// <summary>Multiplies the alpha; apart from the colours, so that a kit can take them as a parameter.</summary>
    [Serialize] public Ramp fade { get; set; } = Ramp.one;

    /// <summary>Multiplies the size or width.</summary>
    [Serialize] public Ramp grow { get; set; } = Ramp.one;

    /// <summary>How white-hot the dense middle is, 0 to about 2.</summary>
    [Serialize] public Ramp heat { get; set; } = Ramp.zero;

    /// <summary>How much of the shape has burnt away from its thin edges, 0 to 1.</summary>
    [Serialize] public Ramp burn { get; set; } = Ramp.zero;

    /// <summary>0 only adds light, 1 hides what lies behind.</summary>
    [Serialize] public float cover { get; set; }

    internal bool onlyAddsLight => cover == 0 && sharedMaterial is null;

    private protected abstract bool hasQuads { get; }

    private protected sealed override Material defaultMaterial =>
        s_materials.GetValue(texture ? texture
            : Texture.white, static shape => new Material(Shader.Find("Engine/Effect")!) { mainTexture = shape });

    /// <summary>Appends its quads, in world space.</summary>
    internal abstract void Fill(QuadBuffer into, in Viewpoint viewpoint);

    /// <summary>A vertex with the look at a share of the life or length; place and texture coordinates are left to the caller.</summary>
    private protected Vertex Look(float share)
    {
        Color plain = color.At(share) * tint;
        float alpha = plain.a * fade.At(share);
        return new Vertex { color = plain.WithAlpha(cover) * alpha, uv2 = new Vector2(burn.At(share), heat.At(share) * alpha) };
    }

    private protected sealed override bool Shows(in Frustum frustum) => hasQuads;

    private protected sealed override void Collect(DrawList into) => into.Add(this, MaterialAt(0));
}
