namespace Engine;

/// <summary>A sound in memory, mono or stereo.</summary>
public sealed class AudioClip : Asset
{
    private Deferred<Waveform>? m_late;
    private Waveform? m_waveform;

    internal AudioClip(Waveform waveform) => Replace(waveform);

    internal AudioClip(Deferred<Waveform> late) => m_late = late;

    public float length => samples / (float)rate;

    /// <summary>Per channel.</summary>
    public int samples => waveform.samples.Length / channels;

    public int rate => waveform.rate;
    public int channels => waveform.channels;

    /// <summary>Replaced as a whole, because the mixer reads it on its own thread.</summary>
    internal Waveform waveform => m_late?.value ?? m_waveform!;

    protected internal override long byteSize => waveform.samples.Length * sizeof(short);

    /// <param name="samples">From -1 to 1, the channels in turn.</param>
    public static AudioClip Create(float[] samples, int rate, int channels) => new(Waveform.FromLevels(samples, rate, channels));

    internal static Waveform Checked(Waveform sound) => sound is { rate: > 0, channels: 1 or 2 }
        ? sound
        : throw new InvalidDataException($"A sound has one or two channels and a rate, not {sound.channels} at {sound.rate} Hz.");

    internal void Replace(Waveform sound)
    {
        m_waveform = Checked(sound);
        m_late = null;
    }

    protected override void OnDestroy()
    {
        m_waveform = waveform with { samples = [] };
        m_late = null;
    }
}
