namespace Game.UI;

/// <summary>
/// Tells the material of a <see cref="UIMeshRenderer"/> where its panel clips: offset and scale map the mesh into the clip region,
/// which reaches from -1 to 1, and <c>_ClipSharpness</c> gives the width of the soft edge. The shader "UI/Clipped Mesh" reads them.
/// </summary>
public sealed class MeshRendererClipping : Component
{
    private const float HARD_EDGE = 1000;

    [Serialize] private Renderer? _renderer;

    protected override void OnStart() => (_renderer ??= Get<Renderer>())?.willRender += Clip;

    private void Clip()
    {
        if (Get<UIMeshRenderer>()?.panel is not { } panel || _renderer?.material is not { } material)
            return;

        Rect region = panel.localRect;
        Vector2 half = region.size / 2, soft = panel.softness;
        Vector2 place = (Vector2)panel.transform.PointToLocal(transform.position) - region.center;
        Vector2 size = panel.transform.VectorToLocal(transform.worldScale);
        material.offset = new Vector2(place.x / half.x, place.y / half.y);
        material.scale = new Vector2(size.x / half.x, size.y / half.y);
        material.Set("_ClipSharpness",
            new Vector4(soft.x > 0 ? half.x / soft.x : HARD_EDGE, soft.y > 0 ? half.y / soft.y : HARD_EDGE, 0, 0));
    }
}
