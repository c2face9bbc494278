namespace Engine;

/// <summary>Takes the speaker's place and keeps what it would have played, at the pace of the game's own clock.</summary>
internal sealed class Recorder
{
    private readonly List<float> m_samples = [];
    private double m_seconds;

    public Waveform waveform => Waveform.FromLevels([.. m_samples], Mixer.RATE, 2);

    public void Take(Mixer mixer, float seconds)
    {
        m_seconds += seconds;
        float[] heard = new float[(int)(m_seconds * Mixer.RATE) * 2 - m_samples.Count];
        mixer.Fill(heard);
        m_samples.AddRange(heard);
    }
}
