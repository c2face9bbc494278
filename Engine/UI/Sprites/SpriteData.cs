namespace Engine;

/// <summary>Where a sprite lies on its atlas page, in pixels from the top left.</summary>
public sealed class SpriteData
{
    public string name { get; set; } = "";
    public Rect area { get; set; }

    /// <summary>The parts that keep their size when the sprite is sliced: left, bottom, right, top.</summary>
    public Vector4 border { get; set; }

    /// <summary>Room between the widget's edges and the picture, in the same order; negative where shadow and glow reach out.</summary>
    public Vector4 padding { get; set; }

    /// <summary>
    /// Lies over this sprite without taking its tint: a colour multiplied in can only darken, and a highlight has to be lighter.
    /// </summary>
    public SpriteData? sheen { get; set; }

    /// <summary>The size of a widget that shows the picture unscaled.</summary>
    public Vector2 size => new(area.width + padding.x + padding.z, area.height + padding.y + padding.w);
}
