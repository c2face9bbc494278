using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Takes the speaker's place and keeps what it would have played, at the pace of the game's own clock.</summary>
internal sealed class Recorder
{
    private readonly List<float> m_samples = [];
    private readonly StringBuilder m_cues = new();
    private double m_seconds;

    /// <summary>A line for each sound that was begun: its time, its clip, and whether there was room for it.</summary>
    public string cues => m_cues.ToString();

    public Waveform waveform => Waveform.FromLevels([.. m_samples], Mixer.RATE, 2);

    public void Note(AudioClip clip, bool isHeard) =>
        m_cues.AppendLine(CultureInfo.InvariantCulture, $"{m_seconds:0.00} {clip.name}{(isHeard ? "" : " left out")}");

    public void Take(Mixer mixer, float seconds)
    {
        m_seconds += seconds;
        float[] heard = new float[(int)(m_seconds * Mixer.RATE) * 2 - m_samples.Count];
        mixer.Fill(heard);
        m_samples.AddRange(heard);
    }
}
