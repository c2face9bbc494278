namespace Game.Scene;

/// <summary>Plays the short sounds of the interface under the player's volume and mute switch.</summary>
public sealed class SoundManager
{
    private readonly Dictionary<int, double> m_nextPlayTimes = [];
    private readonly List<SoundPlayer> m_players = [];

    static SoundManager() => App.reset += () => Instance = new SoundManager();

    public static SoundManager Instance { get; private set; } = new();

    public float Volume { get; set => field = Mathf.Clamp01(value); } = 1;

    public bool Mute
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            m_players.ForEach(player => player.SetMute(value));
        }
    }

    public float Pitch
    {
        get;
        set
        {
            field = Mathf.Clamp01(value);
            m_players.ForEach(player => player.SetPitch(Pitch));
        }
    } = 1;

    /// <summary>Plays a clip on an object of its own, which goes when the clip is over.</summary>
    public static AudioSource Play2DSound(AudioClip clip, float volume, SoundRank rank = SoundRank.Plain)
    {
        static IEnumerator DestroyWhenOver(AudioSource source)
        {
            while (source.isPlaying)
                yield return null;

            EngineObject.Destroy(source.obj);
        }

        // Kept, so that the click which changes the scene is heard to its end.
        AudioSource source = new SceneObject("One shot audio") { keep = true }.Add<AudioSource>();
        source.clip = clip;
        source.volume = volume;
        source.rank = rank;
        source.isCertain = true;
        source.Play();
        source.StartRoutine(DestroyWhenOver(source));
        return source;
    }

    /// <summary>Answers the table's sound, whether or not it is heard; null for a type without an entry.</summary>
    public Sound? PlaySoundOneShot(SoundType type)
    {
        Sound? sound = SoundStorage.Instance.GetSoundData(type)?.Load();
        PlaySoundOneShot(sound);
        return sound;
    }

    public bool PlaySoundOneShot(Sound? sound)
    {
        if (!Mute && sound is { IsValid: true })
            Play2DSound(sound.Clip, sound.Volume * Volume, sound.Rank);

        return !Mute;
    }

    /// <summary>Plays over whatever the source is playing, but never a clip that is still running this way.</summary>
    public bool PlaySoundOneShot(AudioSource? source, Sound? sound)
    {
        if (Mute || !source || sound is not { IsValid: true } || m_nextPlayTimes.GetValueOrDefault(sound.Clip.id) > Time.real)
            return false;

        m_nextPlayTimes[sound.Clip.id] = Time.real + sound.Clip.length;
        source.PlayOnce(sound.Clip, sound.Volume);
        return true;
    }

    public void RegPlayer(SoundPlayer player)
    {
        m_players.Add(player);
        player.SetMute(Mute);
        player.SetPitch(Pitch);
    }

    public void UnregPlayer(SoundPlayer player) => m_players.RemoveAll(other => ReferenceEquals(other, player));
}
