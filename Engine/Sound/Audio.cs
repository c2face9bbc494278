namespace Engine;

/// <summary>Joins the mixer to the frame and to the speaker, which is opened for the first sound.</summary>
internal static class Audio
{
    private static ISpeaker? s_tried;
    private static bool s_audible;

    public static Mixer mixer { get; private set; } = new();

    /// <summary>Set before the first sound, it hears all in place of the speaker.</summary>
    public static Recorder? recorder { get; set; }

    public static void Start(in Cue cue)
    {
        if (recorder is null && s_tried != Backend.speaker)
        {
            s_tried = Backend.speaker;
            s_audible = Backend.speaker.Open(Mixer.RATE, mixer.Fill);
        }

        // A clip that is still being decoded is waited for here: inside the mixer, all other sounds would stop meanwhile.
        _ = cue.clip.waveform;
        bool isHeard = mixer.Add(cue);
        recorder?.Note(cue.clip, isHeard);
    }

    public static void Frame()
    {
        mixer.Tune(AudioSource.masterMute ? 0 : AudioSource.masterVolume, s_audible || recorder is not null ? 0 : Time.unscaledDelta);
        recorder?.Take(mixer, Time.unscaledDelta);
    }

    public static void Reset()
    {
        mixer = new Mixer();
        recorder = null;
        s_tried = null;
        s_audible = false;
        AudioSource.masterVolume = 1;
        AudioSource.masterMute = false;
    }
}
