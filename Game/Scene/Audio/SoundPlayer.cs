namespace Game.Scene;

/// <summary>Lets an object play clips of its own under the game's volume, mute switch and pitch.</summary>
public sealed class SoundPlayer : Component
{
    [Serialize] private AudioClip? m_playOnEnable;
    [Serialize] private float m_delay;

    /// <summary>It is off again once what it belongs to has closed, or the next opening would play its clip as well.</summary>
    [Serialize] private bool m_isOnce;

    private AudioSource? m_source;

    public static bool CanPlayOnEnable { get; set; } = true;

    [Serialize] public float Volume { get; set => field = MathF.Max(0, value); } = 1;

    public bool Play(AudioClip? clip) =>
        SoundManager.Instance.PlaySoundOneShot(m_source, new Sound { Clip = clip, Volume = SoundManager.Instance.Volume * Volume });

    public void SetPaused(bool isPaused)
    {
        if (isPaused)
            m_source?.Pause();
        else
            m_source?.Resume();
    }

    public void SetMute(bool isMute) => m_source?.mute = isMute;

    public void SetPitch(float pitch) => m_source?.pitch = pitch;

    protected override void OnEnable()
    {
        m_source = GetOrAdd<AudioSource>();
        m_source.spatial = 0;
        SoundManager.Instance.RegPlayer(this);
        if (m_playOnEnable && CanPlayOnEnable && !SoundManager.Instance.Mute)
            StartRoutine(PlayDelayed());
    }

    protected override void OnDisable()
    {
        SoundManager.Instance.UnregPlayer(this);
        if (m_isOnce)
            obj.SetActive(false);
    }

    private IEnumerator PlayDelayed()
    {
        if (m_delay > 0)
            yield return Wait.Seconds(m_delay);

        if (live)
            Play(m_playOnEnable);
    }
}
