namespace Game.Scene;

/// <summary>
/// The sound of an effect or a ship: it starts after a delay with one of some clips, follows the game's sound level and switch,
/// and fades a loop out when what caused it is gone.
/// </summary>
public sealed class AudioSourceEx : Component
{
    [Serialize] private float m_delay;
    [Serialize] private float m_minPitch = 1;
    [Serialize] private float m_maxPitch = 1;

    /// <summary>Seconds into the clip.</summary>
    [Serialize] private float m_startTime;
    [Serialize] private float m_loopFadeTime = 1;
    [Serialize] private bool m_destroyOnEnd;

    /// <summary>Empty for the source's own clip.</summary>
    [Serialize] private List<AudioClip> m_audioClips = [];

    private SceneObject? m_instigator;
    private bool m_playOnAwake;
    private bool m_started;
    private bool m_isPlaying;
    private float m_ownVolume;
    private float m_time;

    static AudioSourceEx() => App.reset += () =>
    {
        GlobalEnabled = true;
        Volume = 1;
    };

    /// <summary>The player's sound switch. It also silences what is playing.</summary>
    public static bool GlobalEnabled { get; set; } = true;

    /// <summary>The player's sound level.</summary>
    public static float Volume { get; set; } = 1;

    public AudioSource? Source => field ??= Get<AudioSource>();
    public bool DestroyOnEnd { get => m_destroyOnEnd; set => m_destroyOnEnd = value; }
    public bool WillPlay => GlobalEnabled && Source is { enabled: true } source && (m_audioClips.Count > 0 || source.clip);

    /// <summary>What caused the sound; at first its own object. It cannot be changed while the sound plays.</summary>
    public SceneObject? Instigator
    {
        get => m_instigator;
        set => m_instigator = m_isPlaying ? m_instigator : value;
    }

    /// <summary>Plays after the delay, unless a play is already waiting.</summary>
    public void Play()
    {
        if (!m_started)
        {
            m_started = true;
            m_time = 0;
        }
    }

    /// <summary>Ends the sound, and a play that is waiting.</summary>
    public void Stop()
    {
        m_started = false;
        m_isPlaying = true;
        Source?.Stop();
    }

    protected override void OnWake()
    {
        m_instigator ??= obj;
        if (Source is not { } source)
            return;

        // Taken over before the source is enabled, or it would sound without delay and variation.
        m_playOnAwake = source.playOnWake;
        m_ownVolume = source.volume;
        source.playOnWake = false;
    }

    protected override void OnEnable()
    {
        if (m_playOnAwake)
            Play();
    }

    protected override void OnDisable()
    {
        m_started = false;
        m_isPlaying = false;
    }

    protected override void OnFrame()
    {
        if (m_started)
        {
            m_time += Time.delta;
            if (m_time > m_delay)
                Begin();
        }
        else if (m_isPlaying && Source is { isPlaying: true } source)
        {
            source.mute = !GlobalEnabled;
            if (source.loop && !m_instigator)
                FadeOut(source);
        }
        else if (m_isPlaying)
        {
            End();
        }
    }

    private void Begin()
    {
        m_started = false;
        AudioClip? clip = m_audioClips.Count > 0 ? m_audioClips[Rng.Range(0, m_audioClips.Count)] : Source?.clip;
        if (!WillPlay || !AudioManager.Instance.CanPlay(clip))
        {
            End();
            return;
        }

        AudioSource source = Source!;
        source.pitch = m_minPitch < m_maxPitch ? Rng.Range(m_minPitch, m_maxPitch) : 1;
        source.clip = clip;
        source.volume = m_ownVolume * Volume;
        source.mute = false;
        source.sample = (int)(m_startTime * clip!.rate);
        source.Play();
        m_isPlaying = true;
    }

    private void FadeOut(AudioSource source)
    {
        source.volume = Mathf.MoveTowards(source.volume, 0, Time.delta / m_loopFadeTime);
        if (source.volume > 0)
            return;

        source.Stop();
        End();
    }

    private void End()
    {
        m_isPlaying = Source is { isPlaying: true };
        if (m_destroyOnEnd && !m_isPlaying)
            Destroy(obj);
    }
}
