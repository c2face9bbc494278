/*
 * Gives the picture its own copy of its material and writes the two animated fields into that copy
 * each frame, leaving the shared material unchanged.
 */
namespace Game.Scene;

/// <summary>Lets clips animate two values of a picture's material.</summary>
public sealed class Slashtail_u_scale_add_AnimationProxy : Component
{
    [Serialize] public float _UShift;
    [Serialize] public Color _Color = Color.black;

    private Material? m_material;

    protected override void OnWake()
    {
        if (Get<Picture>() is { material: { } shared } picture)
            picture.material = m_material = new Material(shared);
        else
            enabled = false;
    }

    protected override void OnFrame()
    {
        // The field name is also the shader's property name, so renaming one breaks the link.
        m_material?.Set(nameof(_UShift), _UShift);
        m_material?.Set(nameof(_Color), _Color);
    }

    protected override void OnDestroy() => Destroy(m_material);
}
