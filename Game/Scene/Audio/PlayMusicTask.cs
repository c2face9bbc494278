namespace Game.Scene;

/// <summary>Plays the tracks of one kind of music in a shuffled order until it is stopped.</summary>
public sealed class PlayMusicTask : TaskBase
{
    public const int RANDOM_TRACK = -1;

    private readonly AudioSource m_source;
    private readonly IReadOnlyList<SoundData> m_tracks;
    private readonly int[] m_order;
    private readonly bool m_repeatTrack;
    private readonly bool m_playOnce;
    private int m_position;

    /// <param name="position">Where the first track begins, in samples.</param>
    public PlayMusicTask(AudioSource source, MusicType type, int trackIndex, int position, bool repeatTrack, bool playOnce)
    {
        m_source = source;
        MusicType = type;
        m_position = position;
        m_repeatTrack = repeatTrack;
        m_playOnce = playOnce;
        m_tracks = SoundStorage.Instance.GetMusicData(type)?.Tracks ?? throw new ArgumentException($"Music data is null for {type}");

        // Not from a seeded source: when a track begins depends on loading, and must not change a battle.
        m_order = [.. Enumerable.Range(0, m_tracks.Count)];
        Random.Shared.Shuffle(m_order);
        TrackIndex = trackIndex == RANDOM_TRACK ? m_order[0] : Math.Clamp(trackIndex, 0, m_tracks.Count - 1);
    }

    public MusicType MusicType { get; }
    public int TrackIndex { get; private set; }

    /// <summary>It was told to stop and is fading out.</summary>
    public bool IsStopping { get; private set; }

    public override void Stop() => IsStopping = true;

    protected override IEnumerator Routine()
    {
        PlaybackFlags flags = PlaybackFlags.FadeIn | PlaybackFlags.FadeOut;
        while (!IsStopping)
        {
            yield return m_tracks[TrackIndex].Preload();
            if (IsStopping || m_tracks[TrackIndex].Load() is not { IsValid: true } sound)
                break;

            sound.VolumeModifier = MusicManager.Volume > 0 ? MusicManager.Volume : MusicManager.LastVolume;
            // A track is a ring. Started anew by us, it would pause for the frames between its end and its beginning.
            if (!m_playOnce && (m_repeatTrack || m_order.Length == 1))
                flags |= PlaybackFlags.Loop;

            TaskBase track = new PlaySoundTask(m_source, sound, m_position, flags).Run();
            do
            {
                if (IsStopping)
                    track.Stop();

                yield return null;
            }
            while (!track.HasFinished);

            if (!m_repeatTrack)
                TrackIndex = m_order[(Array.IndexOf(m_order, TrackIndex) + 1) % m_order.Length];

            m_position = 0;
            flags = PlaybackFlags.FadeOut;
            IsStopping |= m_playOnce;
        }

        base.Stop();
    }
}
