namespace Game.Scene;

/// <summary>Owns the battle's loose sounds, carries them along with the camera, and keeps one clip from starting twice at once.</summary>
public sealed class AudioManager : Component
{
    /// <summary>Real seconds within which a second start of a clip would only make the first louder.</summary>
    private const double MIN_REPEAT_TIME = 1 / 15.0;

    private static AudioManager? s_instance;

    private readonly Dictionary<int, double> m_soundStartPlayTime = [];
    private Transform? m_soundsFolder;

    public static AudioManager Instance => s_instance ? s_instance : new SceneObject(nameof(AudioManager)).Add<AudioManager>();

    public void CreateSound(SoundPrefabType type)
    {
        if (SoundStorage.Instance.GetPrefabData(type)?.Load() is { } template)
            CreateSound(template);
        else
            KzLog.Warning($"Create sound of type '{type}' failed");
    }

    public void CreateSound(AudioSource? template)
    {
        if (!template || SoundManager.Instance.Mute)
            return;

        m_soundsFolder = m_soundsFolder.Alive() ?? new SceneObject("sounds", transform).transform;
        AudioSource sound = BattleSettings.CreateEffect(template, m_soundsFolder)!;

        // An extended source applies the sound level by itself.
        if (!sound.Get<AudioSourceEx>())
            sound.volume *= SoundManager.Instance.Volume;
    }

    /// <summary>Destroys the loose sounds and ends every loop. What effects have begun rings out, unless that is stopped too.</summary>
    public void DestroyAllSounds(bool includingEffects = false)
    {
        Destroy(m_soundsFolder.Alive()?.obj);
        m_soundsFolder = null;

        using var sounds = new Borrowed<AudioSourceEx>();
        SceneObject.FindAll(sounds.list);
        foreach (AudioSourceEx sound in sounds.list.Where(sound => includingEffects || sound.Source is { loop: true }))
            sound.Stop();
    }

    /// <summary>Whether a clip may start now; if so, it counts as started.</summary>
    public bool CanPlay(AudioClip? clip)
    {
        if (!clip || (m_soundStartPlayTime.TryGetValue(clip.id, out double last) && Time.real - last < MIN_REPEAT_TIME))
            return false;

        m_soundStartPlayTime[clip.id] = Time.real;
        return true;
    }

    protected override void OnWake()
    {
        if (s_instance)
            KzLog.Error("AudioManager already exist");

        s_instance = this;
        obj.keep = true;
    }

    protected override void OnLateFrame()
    {
        if (Camera.main is { } camera)
            (transform.position, transform.rotation) = (camera.transform.position, camera.transform.rotation);

        if (!m_soundsFolder)
            return;

        foreach (Transform sound in m_soundsFolder)
            sound.Get<AudioSource>()?.mute = SoundManager.Instance.Mute || !AudioSourceEx.GlobalEnabled;
    }
}
