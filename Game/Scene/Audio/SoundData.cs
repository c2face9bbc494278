namespace Game.Scene;

/// <summary>One sound of the table.</summary>
public sealed class SoundData
{
    /// <summary>Folder and file inside the bundle of sounds.</summary>
    [Serialize] private string m_clipPath = "";
    [Serialize] private float m_volume = 1;
    [Serialize] private float m_fadeInTime;
    [Serialize] private float m_fadeOutTime;
    [Serialize] private SoundRank m_rank;

    public string ClipPath => m_clipPath;
    public SoundRank Rank => m_rank;

    private string Folder => m_clipPath[..Math.Max(m_clipPath.LastIndexOf('/'), 0)];
    private string File => m_clipPath[(m_clipPath.LastIndexOf('/') + 1)..];

    /// <summary>Has a worker decode the clip, so that <see cref="Load"/> finds it ready: a track of music would stop the picture.</summary>
    public Wait Preload()
    {
        bool isDone = false;
        bool hasBegun = DataLoader.LoadSoundAsync(Folder, File, _ => isDone = true);
        return Wait.While(() => hasBegun && !isDone);
    }

    /// <summary>A clip that cannot be loaded gives a silent sound.</summary>
    public Sound Load() => new()
    {
        Clip = DataLoader.LoadSound(Folder, File),
        ClipPath = m_clipPath,
        Volume = m_volume,
        FadeInDuration = m_fadeInTime,
        FadeOutDuration = m_fadeOutTime,
        Rank = m_rank,
    };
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
