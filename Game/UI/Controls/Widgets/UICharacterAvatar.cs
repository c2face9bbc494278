namespace Game.UI;

/// <summary>A sprite that is cut to a circle around its middle.</summary>
public sealed class UICharacterAvatar : Sprite
{
    private const string SHADER = "Unlit/Transparent Colored Radial";

    /// <summary>In the sprite's own units, whatever size it is shown at.</summary>
    [Serialize] public int mRadius { get; set => Redraw(ref field, Math.Max(value, 0)); } = 55;

    private Material? m_mask;

    // Never the template's value, or all copies would share one circle.
    public override Material? material { get => m_mask; set { } }

    public void SetMaterialProperties()
    {
        if (data is not { } picture || (atlas ?? Atlas.Locate(spriteName)?.atlas) is not { texture: { } page } source)
            return;

        m_mask ??= new Material(Shader.Find(SHADER)!);
        m_mask.Set("_scaleX", page.width);
        m_mask.Set("_scaleY", page.height);
        m_mask.Set("_centerX", picture.area.center.x);
        m_mask.Set("_centerY", picture.area.center.y);
        m_mask.Set("_radius", mRadius / source.pixelSize);
    }

    protected override void OnFill(Geometry into)
    {
        SetMaterialProperties();
        base.OnFill(into);
    }

    protected override void OnDestroy() => DestroyNow(m_mask);
}
