namespace Engine;

public enum SpriteKind { Simple, Sliced, Tiled, Filled }

public enum FillKind { Horizontal, Vertical, Radial90, Radial180, Radial360 }

/// <summary>A picture from an atlas: stretched, sliced so that its corners keep their shape, tiled, or filled in part.</summary>
public class Sprite : Widget
{
    private (Atlas atlas, SpriteData data)? m_found;
    private bool m_searched;
    private int m_revision;

    [Serialize] public Atlas? atlas { get; set => Choose(ref field, value); }

    /// <summary>A name in <see cref="atlas"/>, or "atlas/sprite".</summary>
    [Serialize] public string spriteName { get; set => Choose(ref field, value ?? ""); } = "";

    /// <summary>A sliced sprite without a border is a simple one.</summary>
    [Serialize] public SpriteKind kind { get; set => Relayout(ref field, value); } = SpriteKind.Sliced;
    [Serialize] public FillKind fill { get; set => Redraw(ref field, value); }
    [Serialize] public float fillAmount { get; set => Redraw(ref field, Mathf.Clamp01(value)); } = 1;

    /// <summary>Fills from the other end, or against the clock.</summary>
    [Serialize] public bool invert { get; set => Redraw(ref field, value); }
    [Serialize] public bool fillCentre { get; set => Redraw(ref field, value); } = true;

    /// <summary>A sprite without a border keeps its proportions inside the rectangle.</summary>
    [Serialize] public bool keepAspect { get; set => Redraw(ref field, value); }

    public SpriteData? data => found?.data;

    public override Material? material
    {
        get => base.material ?? found?.atlas.material;
        set => base.material = value;
    }

    internal override Texture? shownTexture => found?.atlas.texture;
    internal override bool fillsColumn => false;

    private Vector2 naturalSize => found is var (source, sprite) ? sprite.size * source.pixelSize : Vector2.zero;

    // What is tinted dark doesn't shine.
    private Color sheenColor =>
        Color.white.WithAlpha(color.a * MathF.Max(color.r, MathF.Max(color.g, color.b))) * (owner?.finalColor ?? Color.white);

    private (Atlas atlas, SpriteData data)? found
    {
        get
        {
            if (!m_searched)
            {
                m_found = atlas?.Get(spriteName) is { } own ? (atlas, own) : Atlas.Locate(spriteName);
                m_searched = true;
            }
            return m_found;
        }
    }

    public void NaturalSize()
    {
        if (data is not null)
            (width, height) = (Mathf.RoundToInt(naturalSize.x), Mathf.RoundToInt(naturalSize.y));
    }

    protected override void OnFill(Geometry into)
    {
        if (found is not var (source, sprite))
            return;
        Rect rect = keepAspect && sprite.border == Vector4.zero ? Picture.Contain(localRect, naturalSize) : localRect;
        Fill(new SpriteShape(source, sprite, finalColor, into), rect);
        if (sprite.sheen is { } sheen)
            Fill(new SpriteShape(source, sheen, sheenColor, into), rect);
    }

    /// <summary>Adds the sliced sprite, cut off outside a part of the rectangle that is given in fractions from the bottom left.</summary>
    protected void FillPart(Geometry into, Rect part)
    {
        if (found is var (source, sprite))
            new SpriteShape(source, sprite, finalColor, into).Sliced(localRect, fillCentre, part);
    }

    /// <summary>
    /// Adds the whole sliced sprite, with both its ends, in a part of the rectangle; in its own colour unless one is given.
    /// </summary>
    protected void FillWithin(Geometry into, Rect part, Color? plain = null)
    {
        if (found is not var (source, sprite) || part.width <= 0 || part.height <= 0)
            return;
        Rect rect = SpriteShape.Part(localRect, part);
        new SpriteShape(source, sprite, plain ?? finalColor, into).Sliced(rect, fillCentre);
        if (plain is null && sprite.sheen is { } sheen)
            new SpriteShape(source, sheen, sheenColor, into).Sliced(rect, fillCentre);
    }

    internal override float Measure(int axis, float content, bool natural)
    {
        if (!natural || data is not { } sprite)
            return content;
        bool sliced = kind != SpriteKind.Simple && sprite.border != Vector4.zero;
        if (sliced)
            return content > 0 && sprite.border[axis] + sprite.border[axis + 2] > 0 ? content : naturalSize[axis];
        return Picture.Proportional(this, axis, naturalSize);
    }

    internal override void Refresh(IWidgetOwner? inheritedForm)
    {
        m_searched &= m_revision == Atlas.revision;
        Redraw(ref m_revision, Atlas.revision);
        base.Refresh(inheritedForm);
    }

    private void Fill(in SpriteShape shape, Rect rect)
    {
        switch (kind)
        {
            case SpriteKind.Simple:
                shape.Simple(rect);
                break;
            case SpriteKind.Sliced:
                shape.Sliced(rect, fillCentre);
                break;
            case SpriteKind.Tiled:
                shape.Tiled(rect);
                break;
            case SpriteKind.Filled when fill is FillKind.Horizontal or FillKind.Vertical:
                shape.Bar(rect, (int)fill, fillAmount, invert);
                break;
            default:
                shape.Radial(rect, fill, fillAmount, invert);
                break;
        }
    }

    private void Choose<T>(ref T stored, T value)
    {
        m_searched &= EqualityComparer<T>.Default.Equals(stored, value);
        if (horizontalExtent.followsContent || verticalExtent.followsContent)
            Relayout(ref stored, value);
        else
            Redraw(ref stored, value);
    }
}
