namespace Engine;

public enum UpdateMode { Normal, Fixed, Unscaled }

/// <summary>Plays the states of a controller on its object. Disabled it keeps its pose; activated again it starts anew.</summary>
public sealed class Animator : Component
{
    private const float END_TOLERANCE = 1e-4f;

    private static readonly List<Animator> s_listed = [];

    private readonly Dictionary<AnimationClip, BoundClip> m_bound = [];
    private readonly PoseBlender m_blender = new();
    private StateGraph? m_graph;
    private StateGraph.State? m_state;
    private StateBehaviour[] m_behaviours = [];
    private float[] m_values = [];
    private BoundClip? m_playing;
    private float m_time01, m_fadeSeconds, m_sinceEntry;
    private int m_entries;
    private bool m_listed, m_entered, m_posed, m_atRest;

    /// <summary>A copy of the present one takes over without a break.</summary>
    [Serialize] public AnimatorController? controller { get; set; }

    [Serialize] public float speed { get; set; } = 1;
    [Serialize] public UpdateMode mode { get; set; }

    public bool ready => controller && obj.active;

    /// <summary>Its name is empty while nothing plays.</summary>
    public StateInfo state =>
        Prepare() && m_state is not null ? new StateInfo(m_state.name, StateLength(), m_time01, loops) : new("", 0, 0, false);

    private AnimationClip? clip => m_state is null ? null : controller?[m_state.clip];
    private bool loops => m_state!.loop || clip is { loop: true };

    /// <summary>Changes the state now; it shows with the next step. There is one layer, whatever number is given.</summary>
    public void Play(string state, int layer = 0, float time01 = 0) => CrossFade(state, 0, layer, time01);

    /// <param name="fade01">The share of the present state's length that the fade takes.</param>
    public void CrossFade(string state, float fade01, int layer = 0, float time01 = 0)
    {
        if (!Prepare())
            return;

        if (m_graph!.Find(state) is { } next)
            Enter(next, fade01 * this.state.length, float.IsFinite(time01) ? time01 : 0);
        else
            Log.Write(LogKind.Warning, $"The animator of \"{name}\" has no state \"{state}\".");
    }

    /// <summary>One step by hand, also when disabled.</summary>
    public void Advance(float seconds)
    {
        if (!Prepare())
            return;

        if (!m_entered && m_state is not null)
            Enter(m_state, 0, m_time01);
        RunClock(seconds * speed);
        if (exists && !TakeWay(m_graph?.fromAny) && m_state is not null)
            TakeWay(m_state.ways);
        if (exists && m_state is not null && !(m_atRest && m_playing?.clip == clip))
            ShowPose();
    }

    /// <summary>
    /// Looks up the members of all its clips now, so that no later change of state allocates. What they move must be there by now.
    /// </summary>
    public void BindAhead()
    {
        if (!Prepare())
            return;

        foreach (StateGraph.State known in m_graph!.states)
        {
            if (controller![known.clip] is { } ahead)
                m_blender.Expect(BoundClip.Of(ahead, obj, m_bound));
        }
    }

    public void Set(string name, int value) => Set(name, (float)value);

    public void Set(string name, bool value) => Set(name, value ? 1f : 0f);

    /// <summary>A name that the controller doesn't know is ignored.</summary>
    public void Set(string name, float value)
    {
        if (Prepare() && m_graph!.IndexOfParameter(name) is >= 0 and var index)
            m_values[index] = value;
    }

    /// <summary>It stays on until a way has been taken because of it.</summary>
    public void Trigger(string name, bool on = true) => Set(name, on);

    public int GetInt(string name) => (int)GetFloat(name);

    public bool GetBool(string name) => GetFloat(name) != 0;

    public float GetFloat(string name) => Prepare() && m_graph!.IndexOfParameter(name) is >= 0 and var index ? m_values[index] : 0;

    public T? Behaviour<T>() where T : class => Prepare() ? m_behaviours.OfType<T>().FirstOrDefault() : null;

    /// <param name="inFixedStep">Those in fixed mode run in the frame while there are no fixed steps.</param>
    internal static void AdvanceAll(bool inFixedStep)
    {
        for (int i = 0, count = s_listed.Count; i < count; i++)
        {
            Animator animator = s_listed[i];
            if (!animator.obj.active)
                animator.Rewind();
            else if (animator.live && inFixedStep == (animator.mode == UpdateMode.Fixed && Time.fixedDelta > 0))
                Log.Raise(static self => self.Advance(self.mode == UpdateMode.Unscaled ? Time.unscaledDelta : Time.delta), animator);
        }
        s_listed.RemoveAll(static animator => !(animator.m_listed = animator.exists && animator.obj.active));
    }

    /// <summary>Begins anew with the first state, as whenever the object goes off. The pose stays until that state moves it.</summary>
    public void Rewind()
    {
        for (int i = 0; i < m_values.Length; i++)
            m_values[i] = m_graph!.parameters[i].start;
        m_state = m_graph?.Find(m_graph.start);
        m_time01 = 0;
        m_entered = false;
        m_atRest = false;
    }

    protected override void OnEnable()
    {
        if (!m_listed)
            s_listed.Add(this);
        m_listed = true;
    }

    protected override void OnDisable()
    {
        if (!obj.active)
            Rewind();
    }

    /// <summary>Follows a change of controller; false without one.</summary>
    private bool Prepare()
    {
        if (!exists || controller is null)
            return false;

        if (m_graph != controller.graph)
        {
            m_graph = controller.graph;
            m_behaviours = m_graph.behaviours.Count == 0 ? [] : [.. m_graph.behaviours.Select(type => (StateBehaviour)Fields.New(type))];
            m_values = new float[m_graph.parameters.Count];
            Rewind();
        }
        return true;
    }

    private float StateSpeed() => m_state!.speed * (m_state.speedParameter < 0 ? 1 : m_values[m_state.speedParameter]);

    private float StateLength() => (clip?.length ?? 0) / (StateSpeed() == 0 ? 1 : MathF.Abs(StateSpeed()));

    private void Enter(StateGraph.State next, float fadeSeconds, float time01)
    {
        // A behaviour may itself change the state; then this change is overtaken.
        int entry = ++m_entries;
        if (m_entered)
        {
            m_entered = false;
            Tell(static (behaviour, self, info) => behaviour.OnExit(self, info));
        }
        if (entry != m_entries)
            return;

        m_state = next;
        m_time01 = time01;
        m_fadeSeconds = fadeSeconds;
        m_sinceEntry = 0;
        m_entered = true;
        m_posed = false;
        m_atRest = false;
        Tell(static (behaviour, self, info) => behaviour.OnEnter(self, info));
    }

    private void Tell(Action<StateBehaviour, Animator, StateInfo> news)
    {
        StateInfo info = state;
        foreach (StateBehaviour behaviour in m_behaviours)
            news(behaviour, this, info);
    }

    private void RunClock(float seconds)
    {
        if (m_state is null || seconds == 0)
            return;

        float before = m_time01;
        AnimationClip? playing = clip;
        m_sinceEntry += MathF.Abs(seconds);
        m_time01 = playing is { length: > 0 } ? before + seconds * StateSpeed() / playing.length : 1;
        m_atRest &= m_time01 >= 1;
        playing?.Call(obj, before * playing.length, m_time01 * playing.length, loops);
    }

    private bool TakeWay(IReadOnlyList<StateGraph.Way>? ways)
    {
        for (int i = 0; i < ways?.Count; i++)
        {
            StateGraph.Way way = ways[i];
            if (way.at > 0 && m_time01 < way.at - END_TOLERANCE || !IsOpen(way) || m_graph!.Find(way.to) is not { } next)
                continue;

            foreach (StateGraph.Condition condition in way.conditions)
            {
                if (m_graph.parameters[condition.parameter].isTrigger)
                    m_values[condition.parameter] = 0;
            }

            // What is left of the step belongs to the next state, or a chain of states would last longer at low frame rates.
            float surplus = way.conditions.Length == 0 && way.at > 0 ? MathF.Max(0, m_time01 - way.at) * StateLength() : 0;
            Enter(next, way.fade, 0);
            RunClock(surplus);
            return true;
        }
        return false;
    }

    private bool IsOpen(StateGraph.Way way)
    {
        // A flag that stays on would otherwise start its state anew in every step.
        bool restarts = way.to == m_state?.name && way.at <= 0;
        foreach (StateGraph.Condition condition in way.conditions)
        {
            if (!condition.Holds(m_values[condition.parameter]))
                return false;
            restarts &= !m_graph!.parameters[condition.parameter].isTrigger;
        }
        return !restarts;
    }

    private void ShowPose()
    {
        BoundClip? playing = clip is { } present ? BoundClip.Of(present, obj, m_bound) : null;
        if (!m_posed || playing != m_playing)
            m_blender.Begin(playing, m_graph!.restores);
        m_playing = playing;
        m_posed = true;

        // A clip that has ended is shown once more and then leaves its members to the code.
        float share = m_sinceEntry < m_fadeSeconds ? m_sinceEntry / m_fadeSeconds : 1;
        m_atRest = share >= 1 && m_time01 >= 1 && !loops;
        m_blender.Rest();
        playing?.Sample(playing.clip.Wrap(m_time01 * playing.clip.length, loops), posesOnly: share < 0.5f);
        m_blender.Blend(Mathf.SmoothStep(0, 1, share));
    }
}
