namespace Game.Scene;

/// <summary>The sky round a scene, with all that hangs in it, under one tint.</summary>
public sealed class SphereBackground : Component
{
    private const string TINT = "_Tint";

    private List<(Material Material, Color Tint)>? m_parts;

    /// <summary>A factor on each part's own tint.</summary>
    public Color Tint
    {
        get;
        set
        {
            field = value;
            m_parts ??= [.. All<MeshRenderer>().Select(part => part.material).OfType<Material>().Select(own => (own, own.GetColor(TINT)))];
            foreach ((Material material, Color tint) in m_parts)
                material.Set(TINT, tint * value);
        }
    } = Color.white;

    public void SetColorOverTime(Color color, float time, bool ignoreTimeScale) =>
        KzTween.ColorTo(this, nameof(Tint), color, time, 0, ignoreTimeScale);
}
