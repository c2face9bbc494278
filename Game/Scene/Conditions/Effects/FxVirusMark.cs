namespace Game.Scene;

/// <summary>The mark of a virus on its host, which can be seen flying there.</summary>
public abstract class FxVirusMark : Component
{
    public const float JUMP_TIME = 0.25f;

    [Serialize] private FxParticles m_particles = null!;
    [Serialize] private TrailRenderer? m_trailRenderer;
    [Serialize] private List<SceneObject> m_hideOnDestroy = [];

    protected virtual bool KeepsTrail => true;

    public void ClearTrail() => m_trailRenderer.Alive()?.Clear();

    /// <summary>Flies in a straight line to a ship that may move meanwhile.</summary>
    public void Jump(Vector3 start, Transform host)
    {
        StopRoutines();
        if (obj.active)
            StartRoutine(Fly(start, host));
    }

    public void DestroyEffect()
    {
        m_hideOnDestroy.ForEach(part => Fx.SetActive(part, false));
        m_particles.DestroyEffect();
    }

    private IEnumerator Fly(Vector3 start, Transform host)
    {
        ClearTrail();
        for (float time = 0; time < JUMP_TIME && host; time += Time.delta)
        {
            transform.position = Vector3.Lerp(start, host.position, time / JUMP_TIME);
            yield return null;
        }

        if (host)
            transform.position = host.position;
        else
            DestroyEffect();

        if (!KeepsTrail)
            ClearTrail();
    }
}

/// <summary>Its trail is gone when it lands.</summary>
public sealed class FxKrisVirus : FxVirusMark
{
    protected override bool KeepsTrail => false;
}

/// <summary>Its trail runs out by itself.</summary>
public sealed class FxZhenIgnite : FxVirusMark;
