/*
 * Chooses the music for a game state and runs it as tasks in a queue, all on one shared source.
 * Play first tells the current task to stop, then queues the new one behind it, so the fade-out
 * ends before the next track starts. Stop also notes the track and position of music that is to be
 * resumed, and Play reads them back. These notes live in a state object that can be loaded from
 * and saved to disk.
 */
namespace Game.Scene;

/// <summary>The one source of music. A change fades the old track out before the new one fades in.</summary>
public static class MusicManager
{
    private static QueueTask s_queue = NewQueue();
    private static MusicState? s_state;

    static MusicManager() => App.reset += () =>
    {
        s_queue = NewQueue();
        s_state = null;
        Volume = 1;
        LastVolume = 1;
        SaveStateOnDisk = false;
    };

    /// <summary>Whether the music goes on where it was also after a restart of the game.</summary>
    public static bool SaveStateOnDisk { get; set; }

    public static float Volume { get; set => field = Mathf.Clamp01(value); } = 1;

    /// <summary>The level from before the music was turned down to nothing.</summary>
    public static float LastVolume { get; set => field = Mathf.Clamp01(value); } = 1;

    public static bool Mute { get => AudioSource.mute; set => AudioSource.mute = value; }

    public static AudioSource AudioSource => field ? field : field = CreateSource();

    /// <summary>
    /// Looks at the last task alone. While lobby music fades out and battle music waits behind it,
    /// battle music is the current one; after a mere Stop there is none.
    /// </summary>
    public static PlayMusicTask? CurrentTask =>
        s_queue.Tasks is [.., PlayMusicTask { IsStopping: false, HasFinished: false } task] ? task : null;

    public static MusicType CurrentMusicType => CurrentTask?.MusicType ?? MusicType.Unknown;

    /// <summary>
    /// Loaded on first use and then kept, so SaveStateOnDisk must be set before anything reads the
    /// state.
    /// </summary>
    private static MusicState State =>
        s_state ??= (SaveStateOnDisk ? LocalData.Load<MusicState>(LocalData.MusicStateDataFile) : null) ?? new MusicState();

    public static bool HasTrack(MusicType type) => SoundStorage.Instance.GetMusicData(type) != null;

    public static bool IsBattleMusic(MusicType type) => type is >= MusicType.Battle_01 and <= MusicType.Battle_Defeat;

    /// <summary><see cref="MusicType.Unknown"/> for a state in which the music goes on as it is.</summary>
    public static MusicType GetMusicType(GameState state) => state switch
    {
        GameState.LoadingScreen or GameState.Campaign_EpisodeMap => GetCampaignMusic(),
        GameState.Lobby or GameState.CrusadeMap or GameState.Destroyer => MusicType.Lobby,
        GameState.Battle => BattleCore.GetMode(BattleCore.Type).Look.Music,
        GameState.Flappy => MusicType.Flappy,
        GameState.MaintenanceMinigame => MusicType.MaintenanceMinigame,
        GameState.SpaceAdventure01 => MusicType.SpaceAdventure01,
        _ => MusicType.Unknown,
    };

    public static void Play(MusicType type)
    {
        if (type == MusicType.Unknown || type == CurrentMusicType)
            return;

        // Checked before Stop, so music without data leaves the old track playing.
        if (SoundStorage.Instance.GetMusicData(type) is not { } data)
        {
            KzLog.Error($"Music data is null for {type}");
            return;
        }

        Stop();
        // Also true for an empty list, from which PlayMusicTask could not pick a first track. The
        // old music has been stopped by now, so silence follows.
        if (data.Tracks.All(track => track.ClipPath == ""))
            return;

        // Battle music is never noted by Stop, so it starts with a random track at sample 0.
        int track = State.Tracks.GetValueOrDefault(type, PlayMusicTask.RANDOM_TRACK);
        bool playOnce = type is MusicType.Battle_Victory or MusicType.Battle_Defeat;
        s_queue.Add(new PlayMusicTask(AudioSource, type, track, State.Positions.GetValueOrDefault(type), IsBattleMusic(type), playOnce));
        s_queue.Run();
    }

    /// <summary>Fades the music out. All but battle music will go on later where it stands now.</summary>
    public static void Stop()
    {
        if (CurrentTask is not { } task)
            return;

        // An idle task has not taken over the source yet, so the sample read below would belong to
        // the track before it.
        if (!IsBattleMusic(task.MusicType) && !task.IsIdle)
        {
            State.Tracks[task.MusicType] = task.TrackIndex;
            State.Positions[task.MusicType] = AudioSource.sample;
        }

        // Merely sets a flag; the task fades out over the coming frames, but no longer counts as
        // current.
        task.Stop();
    }

    public static void SaveData()
    {
        if (!SaveStateOnDisk)
            return;

        try
        {
            LocalData.Save(State, LocalData.MusicStateDataFile);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"Failed to save music state: {error.Message}");
        }
    }

    private static QueueTask NewQueue() => new() { AlwaysRunning = true, Name = "music" };

    private static AudioSource CreateSource()
    {
        // The source is created anew if it was destroyed, so the handler is removed first, or it
        // would run twice for each change.
        GameEventManager.RemoveHandler(OnGameEvent);
        GameEventManager.AddHandler(OnGameEvent);
        AudioSource source = new SceneObject(nameof(MusicManager)) { keep = true }.Add<AudioSource>();
        source.rank = SoundRank.Music;
        return source;
    }

    private static void OnGameEvent(GameEventBase gameEvent)
    {
        if (gameEvent is not MusicLevelChangedEvent change)
            return;

        // Scales the level in proportion, which keeps the track's own loudness: at 0.4, a change
        // from 0.8 to 0.4 gives 0.2. A previous level of zero allows no ratio, so the new one is
        // taken as it is.
        if (change.NewVolume > 0)
            AudioSource.volume = change.PreviousVolume > 0 ? AudioSource.volume * change.NewVolume / change.PreviousVolume
                : change.NewVolume;

        Volume = change.NewVolume;
    }

    private static MusicType GetCampaignMusic()
    {
        int episode = EpisodeMap.EpisodeToLoad?.GetNumber() ?? PlayerData.WorkingCopy?.CurrentLocationParam ?? 0;
        // Episode 3 gives Campaign_01 + 2. Episodes outside 2 to 5, and 0 for none known, fall
        // back to the first, so the campaign types must stay consecutive.
        return episode is >= 2 and <= 5 ? MusicType.Campaign_01 + (episode - 1) : MusicType.Campaign_01;
    }
}

/// <summary>Where each kind of music was left.</summary>
public sealed class MusicState
{
    /// <summary>
    /// Indexes the music's own track list, not the shuffled order, which differs with each task.
    /// </summary>
    [Member(1)] public Dictionary<MusicType, int> Tracks { get; set; } = [];

    /// <summary>In samples.</summary>
    [Member(2)] public Dictionary<MusicType, int> Positions { get; set; } = [];
}
