namespace Engine;

/// <summary>A method that a clip calls on its object, some seconds in.</summary>
public readonly record struct ClipCall(float time, string method, string? argument = null);

/// <summary>Tracks and calls over one span of time.</summary>
public sealed class AnimationClip : Asset
{
    public AnimationClip()
    {
    }

    public AnimationClip(string name, float length, params Track[] tracks)
    {
        this.name = name;
        this.length = length;
        this.tracks = tracks;
    }

    public float length { get; private set; }
    public bool loop { get; set; }
    public IReadOnlyList<Track> tracks { get; private set; } = [];
    public IReadOnlyList<ClipCall> calls { get; set; } = [];

    /// <summary>Shows one moment. It looks its members up anew each time; animators and clip players remember them.</summary>
    public void Sample(SceneObject root, float time) => new BoundClip(this, root).Sample(Wrap(time, loop));

    /// <summary>What is wrong with playing it on that object: children and members that don't exist, values that don't suit.</summary>
    public IReadOnlyList<string> Check(SceneObject root) => new BoundClip(this, root).faults;

    /// <summary>Becomes like the other, also for all who play it.</summary>
    public void CopyFrom(AnimationClip other)
    {
        length = other.length;
        loop = other.loop;
        tracks = other.tracks;
        calls = other.calls;
    }

    internal float Wrap(float seconds, bool loops) => loops && length > 0 ? Mathf.Repeat(seconds, length) : Mathf.Clamp(seconds, 0, length);

    /// <summary>Makes the calls that lie from one time up to, but without, another; at most one round of a loop.</summary>
    internal void Call(SceneObject root, float from, float to, bool loops)
    {
        for (int i = 0; i < calls.Count; i++)
        {
            float due = calls[i].time;
            if (loops && length > 0)
                due += MathF.Max(0, MathF.Ceiling((from - due) / length)) * length;
            if (due >= from && due < to)
                root.Send(calls[i].method, calls[i].argument);
        }
    }
}
