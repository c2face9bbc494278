namespace Engine;

/// <summary>States, the ways between them, and the clips that fill them. A copy replaces clips by their original names.</summary>
public sealed class AnimatorController : Asset
{
    private Dictionary<string, AnimationClip?> m_originals = [];
    private readonly Dictionary<string, AnimationClip> m_replacements = [];

    /// <summary>Without states; <see cref="AddState"/> gives it some.</summary>
    public AnimatorController() => graph = new StateGraph();

    public AnimatorController(AnimatorController original)
    {
        name = original.name;
        graph = original.graph;
        m_originals = original.m_originals;
        m_replacements = new(original.m_replacements);
    }

    internal AnimatorController(StateGraph graph, Dictionary<string, AnimationClip?> clips)
    {
        this.graph = graph;
        m_originals = clips;
    }

    public IReadOnlyList<string> clipNames => [.. m_originals.Keys];
    public IReadOnlyList<string> stateNames => [.. graph.states.Select(state => state.name)];
    public IReadOnlyList<string> parameterNames => [.. graph.parameters.Select(parameter => parameter.name)];

    internal StateGraph graph { get; private set; }

    /// <summary>The clip that plays for an original name; null brings the original back.</summary>
    public AnimationClip? this[string clipName]
    {
        get => m_replacements.GetValueOrDefault(clipName).Alive() ?? m_originals.GetValueOrDefault(clipName);
        set
        {
            if (value)
                m_replacements[clipName] = value;
            else
                m_replacements.Remove(clipName);
        }
    }

    public AnimationClip? ClipOf(string state) => graph.Find(state) is { } found ? this[found.clip] : null;

    /// <summary>Adds a state named like the clip, or gives the clip to the state of that name.</summary>
    /// <param name="next">The state that follows when the clip has ended.</param>
    public void AddState(AnimationClip clip, bool isDefault = false, string? next = null)
    {
        graph = graph.Copy();
        m_originals = new(m_originals) { [clip.name] = clip };
        StateGraph.State state = graph.Find(clip.name) ?? new StateGraph.State(clip.name, clip.name, false, []);
        graph.states.Remove(state);
        graph.states.Add(next is null ? state : state with { ways = [.. state.ways, new StateGraph.Way(next, [], 1, 0)] });
        if (isDefault)
            graph.start = clip.name;
    }

    /// <summary>Becomes like the other; animators that use it start anew.</summary>
    internal void CopyFrom(AnimatorController other)
    {
        graph = other.graph;
        m_originals = other.m_originals;
    }
}
