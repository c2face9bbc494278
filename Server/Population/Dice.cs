namespace Server;

/// <summary>
/// Draws that follow from a few numbers alone, so that a simulated player is the same in every mode and after every restart.
/// </summary>
public struct Dice
{
    private ulong m_state;

    public Dice(params ReadOnlySpan<int> seeds)
    {
        foreach (int seed in seeds)
            m_state = Next(m_state ^ (uint)seed);
    }

    /// <summary>From 0 up to, and without, <paramref name="count"/>.</summary>
    public int Next(int count) => (int)(Next() % (uint)count);

    /// <summary>From 0 up to, and without, 1.</summary>
    public double Share() => Next() / (uint.MaxValue + 1.0);

    public T Pick<T>(IReadOnlyList<T> choice) => choice[Next(choice.Count)];

    public List<T> Shuffle<T>(IEnumerable<T> items)
    {
        List<T> shuffled = [.. items];
        for (int i = shuffled.Count - 1; i > 0; i--)
        {
            int other = Next(i + 1);
            (shuffled[i], shuffled[other]) = (shuffled[other], shuffled[i]);
        }

        return shuffled;
    }

    // SplitMix64.
    private static ulong Next(ulong state)
    {
        state += 0x9E3779B97F4A7C15;
        state = (state ^ (state >> 30)) * 0xBF58476D1CE4E5B9;
        state = (state ^ (state >> 27)) * 0x94D049BB133111EB;
        return state ^ (state >> 31);
    }

    private uint Next() => (uint)((m_state = Next(m_state)) >> 32);
}
