namespace Engine;

/// <summary>How a picture meets a rectangle of other proportions.</summary>
public enum PictureFit
{
    Stretch,

    /// <summary>All of it shows.</summary>
    Contain,

    /// <summary>It fills the rectangle and is cut off.</summary>
    Cover,

    /// <summary>It covers the circle inside the rectangle.</summary>
    Round,
}

/// <summary>A whole texture, or a part of one.</summary>
public class Picture : Widget
{
    private const int ROUND_STEPS = 48;

    [Serialize]
    public new Texture? mainTexture
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            if (value is not null)
                Assets.Hold(value);
            if (field is not null)
                Assets.Release(field);
            Relayout(ref field, value);
        }
    }

    [Serialize] public Rect uv { get; set => Redraw(ref field, value); } = new(0, 0, 1, 1);
    [Serialize] public PictureFit fit { get; set => Redraw(ref field, value); }

    /// <summary>Gives the picture a material of its own.</summary>
    [Serialize]
    public Shader? shader
    {
        get;
        set
        {
            if (!ReferenceEquals(field, value))
                material = value is null ? null : new Material(value);
            field = value;
        }
    }

    internal override Texture? shownTexture => mainTexture.Alive() ?? material?.mainTexture;
    internal override bool fillsColumn => false;

    private Vector2 naturalSize =>
        shownTexture is { } texture ? new Vector2(texture.width * uv.width, texture.height * uv.height) : default;

    protected override void OnDestroy() => mainTexture = null;

    protected override void OnFill(Geometry into)
    {
        if (shownTexture is null && material is null)
            return;
        Rect rect = localRect, part = uv;
        if (fit == PictureFit.Contain)
            rect = Contain(rect, naturalSize);
        else if (fit != PictureFit.Stretch && naturalSize.x != 0 && naturalSize.y != 0)
            part = Contain(uv, new Vector2(rect.width * uv.width / naturalSize.x, rect.height * uv.height / naturalSize.y));

        if (fit == PictureFit.Round)
            FillCircle(into, rect, part);
        else
            into.Quad(rect, part, finalColor);
    }

    /// <summary>The largest rectangle of these proportions in the middle of another.</summary>
    internal static Rect Contain(Rect room, Vector2 proportions)
    {
        if (proportions.x <= 0 || proportions.y <= 0)
            return room;
        Vector2 size = proportions * MathF.Min(room.width / proportions.x, room.height / proportions.y);
        return new Rect(room.center - size / 2, size);
    }

    /// <summary>The natural size along an axis, in proportion when the other axis has a size of its own.</summary>
    internal static float Proportional(Widget widget, int axis, Vector2 natural)
    {
        Extent other = widget.ExtentOn(1 - axis);
        if (other.sizing != Sizing.Units || natural[1 - axis] <= 0)
            return natural[axis];
        return natural[axis] * other.size / natural[1 - axis];
    }

    internal override float Measure(int axis, float content, bool natural) =>
        natural && shownTexture is not null ? Proportional(this, axis, naturalSize) : content;

    private void FillCircle(Geometry into, Rect rect, Rect part)
    {
        for (int step = 0; step < ROUND_STEPS; step += 2)
        {
            into.Corner(rect.center, part.center, finalColor);
            for (int corner = step; corner <= step + 2; corner++)
            {
                (float x, float y) = MathF.SinCos(corner * MathF.Tau / ROUND_STEPS);
                Vector2 half = new Vector2(x, y) / 2;
                into.Corner(rect.center + Vector2.Scale(rect.size, half), part.center + Vector2.Scale(part.size, half), finalColor);
            }
        }
    }
}
