namespace Engine;

public enum EmitterShape
{
    /// <summary>From the origin, in all directions.</summary>
    Point,

    /// <summary>From a disc, along +z within an angle.</summary>
    Cone,

    /// <summary>From a sphere, outwards.</summary>
    Sphere,

    /// <summary>From a circle in the plane of x and z, outwards.</summary>
    Ring,

    /// <summary>From within a box, along +z.</summary>
    Box,
}

/// <summary>Quads that are born, move and die.</summary>
public sealed partial class ParticleSystem : EffectRenderer
{
    private static readonly List<ParticleSystem> s_running = [];

    private State m_state;
    private bool m_running;

    private enum State { New, Playing, Paused, Stopped }

    /// <summary>False lets it run on without new particles.</summary>
    [Serialize] public bool emitting { get; set; } = true;

    /// <summary>Plays whenever its object is activated.</summary>
    [Serialize] public bool playOnWake { get; set; } = true;

    [Serialize] public bool unscaled { get; set; }

    /// <summary>Whether sizes and ways grow with the scale of its object and those above.</summary>
    [Serialize] public bool hierarchyScale { get; set; } = true;

    /// <summary>Particles stay where they were born instead of moving with the object.</summary>
    [Serialize] public bool worldSpace { get; set; }

    /// <summary>Particles at the start.</summary>
    [Serialize] public int burst { get; set; }

    /// <summary>Seconds between bursts; 0 bursts once.</summary>
    [Serialize] public float every { get; set; }

    /// <summary>Particles per second.</summary>
    [Serialize] public float rate { get; set; }

    /// <summary>Seconds that <see cref="rate"/> and repeated bursts go on; 0 is for ever.</summary>
    [Serialize] public float duration { get; set; }

    /// <summary>Seconds that it has already run when it starts.</summary>
    [Serialize] public float prewarm { get; set; }

    /// <summary>Seconds that each particle waits before it appears.</summary>
    [Serialize] public Between delay { get; set; }

    /// <summary>Seconds; 0 lives until it is cleared or stopped.</summary>
    [Serialize] public Between life { get; set; } = 1;

    [Serialize] public Between speed { get; set; }

    /// <summary>The width of a particle.</summary>
    [Serialize] public Between size { get; set; } = 1;

    /// <summary>Degrees at birth.</summary>
    [Serialize] public Between turn { get; set; }

    /// <summary>Degrees per second.</summary>
    [Serialize] public Between spin { get; set; }

    /// <summary>Added to <see cref="turn"/> (z); x and y tilt flat particles.</summary>
    [Serialize] public Vector3 startRotation { get; set; }

    [Serialize] public EmitterShape shape { get; set; }
    [Serialize] public Between radius { get; set; }

    /// <summary>Half the opening of a cone, in degrees.</summary>
    [Serialize] public float angle { get; set; } = 25;

    [Serialize] public Vector3 box { get; set; } = Vector3.one;

    /// <summary>The speed falls to 37 % in 1 / drag seconds.</summary>
    [Serialize] public float drag { get; set; }

    [Serialize] public Vector3 force { get; set; }

    /// <summary>Above 0, a particle lies along its way and is longer by what it covers in that many seconds.</summary>
    [Serialize] public float stretch { get; set; }

    /// <summary>Particles lie in the object's plane of x and z instead of facing the camera.</summary>
    [Serialize] public bool flat { get; set; }

    /// <summary>Width by height.</summary>
    [Serialize] public float aspect { get; set; } = 1;

    /// <summary>Columns and rows of the texture; each particle takes one picture.</summary>
    [Serialize] public Vector2 frames { get; set; } = Vector2.one;

    /// <summary>Each particle runs through all pictures in its life instead.</summary>
    [Serialize] public bool animate { get; set; }

    /// <summary>The largest <see cref="size"/>; setting it keeps their spread.</summary>
    public float startSize
    {
        get => size.max;
        set => size = new Between(size.max == 0 ? value : size.min * value / size.max, value);
    }

    /// <summary>Seconds since it started.</summary>
    public float time { get; set; }

    /// <summary>True until it is stopped or paused, or its last particle has died and no other will come.</summary>
    public bool isPlaying => m_state == State.Playing;

    private bool moreToCome => time == 0 || (rate > 0 || every > 0) && (duration <= 0 || time < duration);

    /// <summary>Goes on after a pause; otherwise starts anew, unless it is still giving birth.</summary>
    public void Play(bool children = true) => Each(children, 0, static (system, _) => system.PlayAlone());

    /// <summary>No more are born; those alive live out their time.</summary>
    public void Stop(bool children = true) => Each(children, 0, static (system, _) => system.StopAlone());

    public void Pause(bool children = true) =>
        Each(children, 0, static (system, _) => system.m_state = system.isPlaying ? State.Paused : system.m_state);

    public void Clear(bool children = true) => Each(children, 0, static (system, _) => system.count = 0);

    /// <summary>Runs it on by hand, also when paused.</summary>
    public void Advance(float seconds, bool children = true) => Each(children, seconds, static (system, span) => system.Run(span));

    internal static void AdvanceAll()
    {
        foreach (ParticleSystem system in s_running)
        {
            if (!system.exists || !system.obj.active)
                system.Forget();
            else if (system.m_state != State.Paused)
                system.Run(system.unscaled ? Time.unscaledDelta : Time.delta);
        }
        s_running.RemoveAll(static system => !(system.m_running = system.count > 0 || system.m_state is State.Playing or State.Paused));
    }

    /// <summary>What should have run already when it starts is seen in the very frame that made it, even by a late callback.</summary>
    internal static void PrewarmAll()
    {
        foreach (ParticleSystem system in s_running)
        {
            if (system is { exists: true, prewarm: > 0, isPlaying: true, time: 0, obj.active: true })
                system.Run(float.Epsilon);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (playOnWake && m_state == State.New)
            PlayAlone();
    }

    protected override void OnDisable()
    {
        if (!obj.active)
            Forget();
    }

    private void Forget()
    {
        m_state = State.New;
        count = 0;
        time = 0;
    }

    private void PlayAlone()
    {
        if (m_state != State.Paused && !(isPlaying && moreToCome))
        {
            time = 0;
            m_owed = 0;
        }
        m_state = State.Playing;
        Reserve(mostAtOnce);
        Enlist();
    }

    private void StopAlone()
    {
        m_state = State.Stopped;
        if (life.max <= 0)
            count = 0;
    }

    private void Enlist()
    {
        if (!m_running)
            s_running.Add(this);
        m_running = true;
    }

    private void Each(bool children, float argument, Action<ParticleSystem, float> act)
    {
        if (!exists)
            return;

        act(this, argument);
        if (children)
            EachBelow(transform, argument, act);
    }

    private static void EachBelow(Transform parent, float argument, Action<ParticleSystem, float> act)
    {
        for (int i = 0; i < parent.childCount; i++)
        {
            Transform child = parent.GetChild(i);
            if (child.Get<ParticleSystem>() is { } system)
                act(system, argument);
            EachBelow(child, argument, act);
        }
    }
}
