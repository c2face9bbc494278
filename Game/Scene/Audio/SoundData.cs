namespace Game.Scene;

/// <summary>One sound of the table.</summary>
public sealed class SoundData
{
    /// <summary>Folder and file inside the bundle of sounds.</summary>
    [Serialize] private string m_clipPath = "";
    [Serialize] private float m_volume = 1;
    [Serialize] private float m_fadeInTime;
    [Serialize] private float m_fadeOutTime;

    public string ClipPath => m_clipPath;

    /// <summary>A clip that cannot be loaded gives a silent sound.</summary>
    public Sound Load()
    {
        int slash = m_clipPath.LastIndexOf('/');
        return new Sound
        {
            Clip = m_clipPath == "" ? null : DataLoader.LoadSound(m_clipPath[..Math.Max(slash, 0)], m_clipPath[(slash + 1)..]),
            ClipPath = m_clipPath,
            Volume = m_volume,
            FadeInDuration = m_fadeInTime,
            FadeOutDuration = m_fadeOutTime,
        };
    }
}

/// <summary>One sound template of the table.</summary>
public sealed class SoundPrefabData
{
    [Serialize] private string m_assetPath = "";

    public string AssetPath => m_assetPath;

    public AudioSource? Load() => DataLoader.LoadSoundPrefab(m_assetPath, typeof(AudioSource)) as AudioSource;

    public AudioSourceEx? LoadEx() => Load()?.Get<AudioSourceEx>();
}

/// <summary>The tracks of one kind of music.</summary>
public sealed class MusicData
{
    [Serialize] private List<SoundData> m_tracks = [];
    [Serialize] private SoundData m_ambient = new();
    [Serialize] private float m_delay = -1;

    public IReadOnlyList<SoundData> Tracks => m_tracks;
    public SoundData Ambient => m_ambient;
    public bool HasDelay => m_delay >= 0;

    /// <summary>Seconds from the end of a battle to its closing music.</summary>
    public float Delay => MathF.Max(0, m_delay);
}
