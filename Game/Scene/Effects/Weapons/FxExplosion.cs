/*
 * Explode starts a routine that waits for the hit delay, shakes the camera if that is enabled,
 * then queries physics once and passes on what it found. Position and radius are read after the
 * wait, so changes made meanwhile still count. Enabling the object restores the template's radius,
 * so SetRadius has to come after it.
 */
namespace Game.Scene;

/// <summary>After a short delay it may shake the camera, and hands over every collider in its sphere or box.</summary>
public sealed class FxExplosion : Component
{
    [Serialize] private float m_hitDelay = 0.1f;
    [Serialize] private EColliderType m_colliderType;
    [Serialize] private float m_defaultRadius = 1;
    [Serialize] private Vector3 m_halfExtents = Vector3.one;
    [Serialize] private ShakeConfig m_shakeConfig = new();
    [Serialize] private int m_shakeChance = 100;

    private float m_radius;

    public enum EColliderType { Sphere = 0, Box = 1 }

    /// <summary>The template's radius, whatever <see cref="SetRadius"/> said.</summary>
    public float Radius => m_defaultRadius;

    public EColliderType ColliderType => m_colliderType;

    /// <summary>Of the box; a sphere has its radius.</summary>
    public Vector3 HalfExtents => m_halfExtents;

    public float HitDelay => m_hitDelay;
    public ShakeConfig ShakeConfig => m_shakeConfig;
    public bool ShakeEnabled { get; set; } = true;

    public void SetDefaultParams() => m_radius = m_defaultRadius;

    public void SetRadius(float radius) => m_radius = radius > 0 ? radius : m_radius;

    public void Explode(Action<IReadOnlyList<Collider>>? handler = null) => StartRoutine(ExplodeC(handler));

    protected override void OnEnable() => SetDefaultParams();

    private IEnumerator ExplodeC(Action<IReadOnlyList<Collider>>? handler)
    {
        if (m_hitDelay > 0)
            yield return Wait.Seconds(m_hitDelay);

        if (ShakeEnabled)
            Fx.Shake(m_shakeConfig, m_shakeChance);
        if (handler == null)
            yield break;

        // The list is only lent for the call and is disposed of afterwards; a handler that needs
        // the colliders later must copy them.
        using var found = new Borrowed<Collider>();
        // Bounds takes full sizes, so half extents of 1 give a box 2 units wide. It is aligned to
        // the world's axes, whatever the object's rotation.
        if (m_colliderType == EColliderType.Box)
            Physics.InBox(new Bounds(transform.position, m_halfExtents * 2), found.list);
        else
            Physics.InSphere(transform.position, m_radius, found.list);
        handler(found.list);
    }
}
