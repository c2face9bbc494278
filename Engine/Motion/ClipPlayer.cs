namespace Engine;

/// <summary>Plays one clip at a time, without states or fades.</summary>
public sealed class ClipPlayer : Component
{
    private static readonly List<ClipPlayer> s_live = [];

    [Serialize] private Dictionary<string, AnimationClip> m_clips = [];
    private readonly Dictionary<AnimationClip, BoundClip> m_bound = [];
    private AnimationClip? m_playing;

    /// <summary>What <see cref="Play"/> plays when it is given no name.</summary>
    [Serialize] public AnimationClip? clip { get; set; }

    /// <summary>Plays <see cref="clip"/> whenever it is enabled.</summary>
    [Serialize] public bool playOnWake { get; set; } = true;

    /// <summary>Below 0 it plays backwards.</summary>
    [Serialize] public float speed { get; set; } = 1;

    [Serialize] public bool unscaled { get; set; }

    public bool isPlaying { get; set; }
    public float time { get; set; }

    /// <summary>The clip added under that name, or <see cref="clip"/> if that is its name.</summary>
    public AnimationClip? this[string name] => m_clips.GetValueOrDefault(name) ?? (clip?.name == name ? clip : null);

    public void Add(AnimationClip clip, string name) => m_clips[name] = clip;

    /// <summary>A clip that is playing already goes on.</summary>
    public void Play(string? name = null)
    {
        if ((name is null ? clip : this[name]) is not { } next)
        {
            Log.Write(LogKind.Warning, $"The clip player of \"{this.name}\" has no clip \"{name}\".");
            return;
        }

        bool hasEnded = !isPlaying && (speed < 0 ? time <= 0 : time >= next.length);
        if (m_playing is not null && next != m_playing || hasEnded)
            time = speed < 0 ? next.length : 0;
        m_playing = next;
        isPlaying = true;
    }

    public void Stop()
    {
        isPlaying = false;
        time = 0;
    }

    public void Rewind() => time = 0;

    /// <summary>Shows the pose of <see cref="time"/> now.</summary>
    public void Sample()
    {
        if (exists && (m_playing ?? clip) is { } shown)
            BoundClip.Of(shown, obj, m_bound).Sample(shown.Wrap(time, shown.loop));
    }

    internal static void AdvanceAll()
    {
        using var players = new Borrowed<ClipPlayer>(s_live);
        foreach (ClipPlayer player in players.list)
        {
            if (player.live && player.isPlaying)
                Log.Raise(static self => self.Advance(), player);
        }
    }

    protected override void OnEnable()
    {
        s_live.Add(this);
        if (playOnWake && clip && !isPlaying)
            Play();
    }

    protected override void OnDisable()
    {
        s_live.Remove(this);
        if (!obj.active)
            Stop();
    }

    private void Advance()
    {
        if ((m_playing ?? clip) is not { } playing)
            return;

        float before = time;
        time += (unscaled ? Time.unscaledDelta : Time.delta) * speed;
        isPlaying = playing.loop || (speed < 0 ? time > 0 : time <= playing.length);
        Sample();
        playing.Call(obj, before, time, playing.loop);
    }
}
