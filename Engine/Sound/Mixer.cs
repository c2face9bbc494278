/*
 * Voices move from a resting stack into a list of sounding ones and back, all under one lock,
 * because the main thread starts and tunes them while the output thread mixes. Add lets the rules
 * for rank and crowding admit or refuse a voice, Tune copies the settings of the sources, and Fill
 * mixes block by block. A new voice stays silent until its first Tune. Stopping only marks a voice
 * as ended; the next block, or Tune when no device runs, gives it back. Plain sounds go straight
 * to the output, the others through a bus that is compressed and limited.
 */
namespace Engine;

/// <summary>Sums the voices into one stereo stream, and decides who is heard when many sound at once.</summary>
internal sealed class Mixer
{
    public const int RATE = 48_000;
    public const int VOICES = 16;

    /// <summary>
    /// BLOCK counts floats, not stereo pairs: 512 floats are 256 pairs, about 5.3 ms at 48 kHz.
    /// </summary>
    private const int BLOCK = 256 * 2, USUAL_VOICES = 64;
    private const double SAME_SOUND = 1 / 15.0, CROWDED = 0.5, BUSY = 1.2;
    private const float COPY_DB = -3, SPREAD_DB = 1, SPREAD_SEMITONES = 0.6f, PLAIN_SEMITONES = 0.3f;
    private const float DUCK_DB = -4, ABILITY_DUCK_DB = -2, DUCK_IN = 0.05f, DUCK_OUT = 1, DUCK_END = 1.4f;

    private readonly Lock m_lock = new();
    private readonly List<Voice> m_voices = new(USUAL_VOICES);
    private readonly Stack<Voice> m_resting = new(Enumerable.Range(0, USUAL_VOICES).Select(_ => new Voice()));
    private readonly float[] m_bus = new float[BLOCK];
    private readonly Dynamics m_dynamics = new(RATE);
    private readonly Random m_random = new(1);
    /// <summary>
    /// Starting at DUCK_END makes the duck target 0, so nothing is pressed down before the first
    /// event.
    /// </summary>
    private float m_duck, m_sinceEvent = DUCK_END;

    public static float FromDecibels(float decibels) => MathF.Pow(10, decibels / 20);

    /// <summary>Starts a voice; false when the rules leave it out.</summary>
    public bool Add(in Cue cue)
    {
        lock (m_lock)
        {
            Voice voice = m_resting.TryPop(out Voice? rested) ? rested : new Voice();
            // Begin comes before Admit, which reads the rank, clip and start time and may then
            // change gain and detune.
            voice.Begin(cue);
            bool isHeard = Admit(voice);
            if (isHeard)
                m_voices.Add(voice);
            else
                Retire(voice);
            return isHeard;
        }
    }

    /// <summary>The voice that plays the source's own clip, while it does.</summary>
    public Voice? MainVoice(AudioSource source)
    {
        lock (m_lock)
        {
            foreach (Voice voice in m_voices)
            {
                if (ReferenceEquals(voice.source, source) && voice is { isMain: true, ended: false })
                    return voice;
            }
            return null;
        }
    }

    public bool Sounds(AudioSource source)
    {
        lock (m_lock)
        {
            foreach (Voice voice in m_voices)
            {
                if (ReferenceEquals(voice.source, source) && !voice.ended)
                    return true;
            }
            return false;
        }
    }

    public void Stop(AudioSource source)
    {
        lock (m_lock)
        {
            // Marking is enough: MainVoice passes over ended voices, so the source can start anew
            // while the old voice fades.
            foreach (Voice voice in m_voices)
            {
                if (ReferenceEquals(voice.source, source))
                    voice.Stop();
            }
        }
    }

    public void Seek(Voice voice, int sample)
    {
        lock (m_lock)
            voice.position = sample;
    }

    /// <summary>Takes over the settings of the sources. Without a device, time passes here.</summary>
    public void Tune(float master, float unheardSeconds)
    {
        lock (m_lock)
        {
            foreach (Voice voice in m_voices)
            {
                if (voice.ended)
                    continue;
                // The order matters: Skip moves by the pitch and the pause state that Tune has
                // just set.
                voice.Tune(master);
                voice.Skip(unheardSeconds);
            }
            // With no device FillBlock does not run to clear the list, so ended voices are given
            // back here.
            if (unheardSeconds > 0)
                RetireEnded();
        }
    }

    /// <summary>On the output thread; allocates nothing.</summary>
    public void Fill(Span<float> output)
    {
        for (; !output.IsEmpty; output = output[Math.Min(BLOCK, output.Length)..])
        {
            // The lock is taken anew for each block, so a long output does not keep the main
            // thread waiting throughout.
            lock (m_lock)
                FillBlock(output[..Math.Min(BLOCK, output.Length)]);
        }
    }

    private bool Admit(Voice voice)
    {
        // Loops and music return before the crowding rules, so they keep their gain and pitch, and
        // a looping Event ducks nothing.
        if (voice.isLoop || voice.rank == SoundRank.Music)
            return true;

        if (voice.rank == SoundRank.Plain)
        {
            voice.detune = SoundsAlready(voice) ? Detune(PLAIN_SEMITONES) : 1;
            return true;
        }

        // A certain sound skips FindRoom altogether, and with it the softening and the random
        // pitch.
        if (!voice.source.isCertain && !FindRoom(voice))
            return false;

        if (voice.rank >= SoundRank.Event)
            m_sinceEvent = 0;
        return true;
    }

    /// <summary>Whether the same clip began a moment ago.</summary>
    private bool SoundsAlready(Voice voice)
    {
        // The new voice is not in the list yet, so it cannot match itself.
        foreach (Voice other in m_voices)
        {
            if (other.clip == voice.clip && voice.startedAt - other.startedAt < CROWDED)
                return true;
        }
        return false;
    }

    /// <summary>Keeps a battle's sounds from piling up; false where there is no room for one more.</summary>
    private bool FindRoom(Voice voice)
    {
        int busy = 0, copies = 0;
        foreach (Voice other in m_voices)
        {
            double age = voice.startedAt - other.startedAt;
            if (other.ended || other.rank < SoundRank.Routine || other.isLoop)
                continue;
            // The same clip within a fifteenth of a second is refused whatever its rank, since the
            // two would nearly coincide.
            if (other.clip == voice.clip && age < SAME_SOUND)
                return false;
            busy += age < BUSY ? 1 : 0;
            copies += other.clip == voice.clip && age < CROWDED ? 1 : 0;
        }
        // Only Routine is refused for lack of room; higher ranks may take the count past VOICES.
        if (busy >= VOICES && voice.rank == SoundRank.Routine)
            return false;

        int variety = voice.rank == SoundRank.Story ? 0 : 1;
        // Each recent copy costs 3 dB: with two of them the new voice starts at -6 dB, about half,
        // give or take the random 1 dB.
        voice.gain *= FromDecibels(COPY_DB * copies + Spread(SPREAD_DB) * variety);
        voice.detune = Detune(SPREAD_SEMITONES * variety);
        return true;
    }

    private void RetireEnded()
    {
        // Backwards, because RemoveAt shifts the later voices down and a forward loop would skip
        // one.
        for (int i = m_voices.Count - 1; i >= 0; i--)
        {
            if (!m_voices[i].ended)
                continue;
            Retire(m_voices[i]);
            m_voices.RemoveAt(i);
        }
    }

    private void Retire(Voice voice)
    {
        voice.Rest();
        m_resting.Push(voice);
    }

    private float Detune(float semitones) => MathF.Pow(2, Spread(semitones) / 12);

    private float Spread(float reach) => (m_random.NextSingle() * 2 - 1) * reach;

    private void FillBlock(Span<float> output)
    {
        float seconds = output.Length / 2f / RATE;
        m_sinceEvent += seconds;
        // The target is full for 0.4 s after an event, then eases to 0 at 1.4 s. The rise is
        // limited to a twentieth of a second from 0 to 1, about 0.11 per full block, so that the
        // others do not drop with a click.
        m_duck = MathF.Min(m_duck + seconds / DUCK_IN, Mathf.SmoothStep(0, 1, Mathf.Clamp01((DUCK_END - m_sinceEvent) / DUCK_OUT)));

        Span<float> bus = m_bus.AsSpan(0, output.Length);
        bus.Clear();
        output.Clear();
        foreach (Voice voice in m_voices)
        {
            float depth =
                voice.rank switch { SoundRank.Music or SoundRank.Routine => DUCK_DB, SoundRank.Ability => ABILITY_DUCK_DB, _ => 0 };
            if (voice.tuned)
                voice.MixInto(voice.rank == SoundRank.Plain ? output : bus, RATE, FromDecibels(depth * m_duck));
        }
        // Only after mixing, so that a stopped voice gets its one block to fade.
        RetireEnded();

        m_dynamics.Process(bus);
        // Plain sounds miss the limiter, so the sum with the bus can still pass 1 and is clamped.
        for (int i = 0; i < output.Length; i++)
            output[i] = Math.Clamp(output[i] + bus[i], -1, 1);
    }
}
