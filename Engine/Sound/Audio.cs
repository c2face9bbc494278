namespace Engine;

/// <summary>Joins the mixer to the frame and to the speaker, which is opened for the first sound.</summary>
internal static class Audio
{
    private static ISpeaker? s_tried;
    private static bool s_audible;

    public static Mixer mixer { get; private set; } = new();

    public static void Start(in Cue cue)
    {
        if (s_tried != Backend.speaker)
            (s_tried, s_audible) = (Backend.speaker, Backend.speaker.Open(Mixer.RATE, mixer.Fill));
        mixer.Add(cue);
    }

    public static void Frame() => mixer.Tune(AudioSource.masterMute ? 0 : AudioSource.masterVolume, s_audible ? 0 : Time.unscaledDelta);

    public static void Reset() =>
        (mixer, s_tried, s_audible, AudioSource.masterVolume, AudioSource.masterMute) = (new Mixer(), null, false, 1, false);
}
