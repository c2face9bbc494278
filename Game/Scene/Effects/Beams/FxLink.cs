namespace Game.Scene;

/// <summary>Strips that join two moving points. It reports nothing, and goes when an end goes or its caster dies.</summary>
public sealed class FxLink : Component
{
    [Serialize] private List<CurveToMesh> meshes = [];
    [Serialize] private Transform? startObject;

    /// <summary>Kept at the target, as <see cref="startObject"/> is at the origin.</summary>
    [Serialize] private Transform? m_endObject;

    [Serialize] private Transform? m_customTarget;
    [Serialize] private bool m_main = true;

    private Unit? m_instigator;

    /// <summary>A main link is the whole effect of its sequence; any other only accompanies a weapon.</summary>
    public bool Main => m_main;

    public Transform? Origin { get; private set; }
    public Transform? Target { get; private set; }

    public void Action(Unit instigator, Transform? origin, Transform? target)
    {
        m_instigator = instigator;
        Origin = origin;
        Target = m_customTarget ? m_customTarget : target;
        OnFrame();
    }

    public void SetLifeTime(float value) => Get<LifeTime>()?.Reset(value);

    public void DestroyEffect() => Destroy(obj);

    protected override void OnFrame()
    {
        if (m_instigator == null)
            return;

        if (!Origin || !Target || m_instigator.IsDead)
        {
            DestroyEffect();
            return;
        }

        foreach (CurveToMesh mesh in meshes)
            mesh.Alive()?.Span(Origin.position, Target.position);
        startObject.Alive()?.position = Origin.position;
        m_endObject.Alive()?.position = Target.position;
    }
}
