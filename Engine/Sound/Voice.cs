namespace Engine;

/// <summary>
/// One sounding of a clip. The main thread sets how it sounds, once a frame; the mixer moves it on, and uses it again when it has ended.
/// </summary>
internal sealed class Voice
{
    private Vector2 m_wanted;
    private Vector2? m_heard;
    private float m_pitch;
    private bool m_loops, m_paused;

    public AudioSource source { get; private set; } = null!;
    public AudioClip clip { get; private set; } = null!;

    /// <summary>It plays the source's own clip, not one beside it.</summary>
    public bool isMain { get; private set; }

    public SoundRank rank { get; private set; }
    public double startedAt { get; private set; }
    public bool isLoop { get; private set; }
    public float gain { get; set; }
    public float detune { get; set; }

    /// <summary>In samples of the clip.</summary>
    public double position { get; set; }

    /// <summary>It has reached its end or was stopped; then it still takes one block to fade, or it would click.</summary>
    public bool ended { get; private set; }

    /// <summary>False until the end of the frame in which it began: its caller may still be setting up the source.</summary>
    public bool tuned { get; private set; }

    public void Begin(in Cue cue)
    {
        (source, clip, isMain, gain, position) = cue;
        rank = source.rank;
        startedAt = Time.real;
        isLoop = isMain && source.loop;
        detune = 1;
        m_heard = null;
        ended = false;
        tuned = false;
    }

    /// <summary>Lets go of source and clip, which a resting voice must not keep in memory.</summary>
    public void Rest()
    {
        source = null!;
        clip = null!;
    }

    public void Stop() => ended = true;

    public void Tune(float master)
    {
        m_wanted = source.Gains() * (gain * master);
        m_pitch = MathF.Max(0, source.pitch) * detune;
        m_loops = isMain && source.loop;
        m_paused = source.paused;
        tuned = true;
    }

    /// <summary>Moves on without being heard.</summary>
    public void Skip(double seconds)
    {
        if (!m_paused)
            MoveTo(position + seconds * clip.rate * m_pitch, clip.samples);
    }

    /// <summary>Adds its next samples to a stereo block. Changes of volume are spread over the block.</summary>
    public void MixInto(Span<float> block, int rate, float duck)
    {
        Vector2 wanted = ended || m_paused ? Vector2.zero : m_wanted * duck;
        Vector2 level = m_heard ?? wanted;
        m_heard = wanted;
        if (level == Vector2.zero && wanted == Vector2.zero)
        {
            Skip(block.Length / 2.0 / rate);
            return;
        }

        (short[] data, int clipRate, int channels) = clip.waveform;
        int count = data.Length / channels;
        double step = (double)m_pitch * clipRate / rate;
        Vector2 change = (wanted - level) / (block.Length / 2f);
        for (int i = 0; i < block.Length && position < count; i += 2, level += change)
        {
            int index = (int)position;
            float share = (float)(position - index);
            int here = index * channels, next = (index + 1 < count ? index + 1 : m_loops ? 0 : index) * channels, right = channels - 1;
            block[i] += (data[here] + (data[next] - data[here]) * share) * level.x / Waveform.FULL;
            block[i + 1] += (data[here + right] + (data[next + right] - data[here + right]) * share) * level.y / Waveform.FULL;
            MoveTo(position + step, count);
        }
        ended |= position >= count;
    }

    private void MoveTo(double next, int count)
    {
        position = next >= count && m_loops && count > 0 ? next % count : next;
        if (position >= count)
            ended = true;
    }
}

/// <summary>What a voice is to play.</summary>
internal readonly record struct Cue(AudioSource source, AudioClip clip, bool isMain, float gain = 1, double firstSample = 0);
