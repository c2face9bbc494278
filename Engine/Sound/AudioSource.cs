namespace Engine;

/// <summary>Who may drown out whom when much sounds at once.</summary>
public enum SoundRank
{
    /// <summary>
    /// The interface, and all that names no rank: played as asked, but for a pitch that strays when it comes again at once.
    /// </summary>
    Plain,

    Music,

    /// <summary>Shots and hits; refused when all voices are busy.</summary>
    Routine,

    Ability,

    /// <summary>A ship explodes, a shield breaks; presses the ranks below down for a moment.</summary>
    Event,

    /// <summary>A wave, the victory; like an event, but never varied.</summary>
    Story,
}

/// <summary>Plays clips. It ignores the time scale, and falls silent when it is disabled.</summary>
public sealed class AudioSource : Component
{
    private const float PAN_REACH = 0.6f;

    private AudioClip? m_held;
    private int m_startSample;

    public static float masterVolume { get; set; } = 1;
    public static bool masterMute { get; set; }

    [Serialize] public AudioClip? clip { get; set; }
    [Serialize] public float volume { get; set; } = 1;
    [Serialize] public float pitch { get; set; } = 1;

    /// <summary>From 0 to 1: how much its place on the screen and its distance from the main camera count.</summary>
    [Serialize] public float spatial { get; set; }

    /// <summary>From -1, left, to 1.</summary>
    [Serialize] public float pan { get; set; }

    /// <summary>Up to this distance it keeps its volume; at twice the distance it has half.</summary>
    [Serialize] public float reach { get; set; } = 40;

    [Serialize] public bool loop { get; set; }
    [Serialize] public bool mute { get; set; }
    [Serialize] public SoundRank rank { get; set; }

    /// <summary>Never refused, nor softened beside its like: the answer to what the player did.</summary>
    [Serialize] public bool isCertain { get; set; }

    /// <summary>Plays whenever it is enabled.</summary>
    [Serialize] public bool playOnWake { get; set; }

    /// <summary>Where it is in its clip; set before playing, where it will start.</summary>
    public int sample
    {
        get => Audio.mixer.MainVoice(this) is { } voice ? (int)voice.position : m_startSample;
        set
        {
            if (Audio.mixer.MainVoice(this) is { } voice)
                Audio.mixer.Seek(voice, Math.Max(0, value));
            else
                m_startSample = Math.Max(0, value);
        }
    }

    /// <summary>Whether <see cref="clip"/>, or one given to <see cref="PlayOnce"/>, sounds.</summary>
    public bool isPlaying => !paused && Audio.mixer.Sounds(this);

    internal bool paused { get; private set; }

    /// <summary>Starts <see cref="clip"/> anew.</summary>
    public void Play()
    {
        int start = m_startSample;
        Audio.mixer.MainVoice(this)?.Stop();
        m_startSample = 0;
        paused = false;
        if (!live || !clip)
            return;

        Hold(clip);
        Audio.Start(new Cue(this, clip, isMain: true, firstSample: start));
    }

    /// <summary>Beside whatever it plays already.</summary>
    public void PlayOnce(AudioClip clip, float volume = 1)
    {
        if (live && clip)
            Audio.Start(new Cue(this, clip, isMain: false, volume));
    }

    public void Pause() => paused = true;

    public void Resume() => paused = false;

    public void Stop()
    {
        Audio.mixer.Stop(this);
        m_startSample = 0;
        paused = false;
    }

    /// <summary>How loud it is on the left and on the right.</summary>
    internal Vector2 Gains()
    {
        float side = pan;
        float level = mute ? 0 : MathF.Max(0, volume);
        if (spatial > 0 && Camera.main is { } listener)
        {
            Vector3 seen = listener.WorldToViewport(transform.position);
            float distance = Vector3.Distance(listener.transform.position, transform.position);
            side += Mathf.Clamp((seen.x * 2 - 1) * MathF.Sign(seen.z), -1, 1) * PAN_REACH * spatial;
            level *= Mathf.Lerp(1, distance > reach ? reach / distance : 1, spatial);
        }
        return new Vector2(Mathf.Clamp01(1 - side), Mathf.Clamp01(1 + side)) * level;
    }

    protected override void OnEnable()
    {
        if (playOnWake)
            Play();
    }

    protected override void OnDisable() => Stop();

    protected override void OnDestroy() => Hold(null);

    private void Hold(AudioClip? next)
    {
        if (next)
            Assets.Hold(next);
        if (m_held)
            Assets.Release(m_held);
        m_held = next;
    }
}
