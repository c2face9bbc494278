namespace Game.Foundation;

/// <summary>
/// A class-wide generator that <c>--seed N</c> makes repeatable. Each is seeded from the run's seed and its own name,
/// so the order in which classes are first used doesn't matter. Keep it in a static field; any thread may draw.
/// </summary>
public sealed class SeededRandom : Random
{
    private static readonly List<SeededRandom> s_all = [];
    private static int? s_seed;

    private readonly Lock m_lock = new();
    private readonly string m_name;
    private readonly MersenneTwister m_twister;

    public SeededRandom(string name)
    {
        m_name = name;
        lock (s_all)
        {
            m_twister = new MersenneTwister(OwnSeed());
            s_all.Add(this);
        }
    }

    /// <summary>Restarts every generator, also those made later, from this seed; null makes them unpredictable again.</summary>
    public static void SeedAll(int? seed)
    {
        lock (s_all)
        {
            s_seed = seed;
            foreach (SeededRandom random in s_all)
            {
                lock (random.m_lock)
                    random.m_twister.Seed(random.OwnSeed());
            }
        }
    }

    public override int Next() => Next(int.MaxValue);

    /// <summary>Uniform in [0, maxValue); 0 when that is empty.</summary>
    public override int Next(int maxValue) => Next(0, maxValue);

    /// <summary>Uniform in [minValue, maxValue); minValue when that is empty.</summary>
    public override int Next(int minValue, int maxValue)
    {
        if (maxValue <= minValue)
            return minValue;

        // Words in the incomplete last round of the range would favour small results.
        uint range = (uint)(maxValue - minValue);
        ulong usable = (1UL << 32) / range * range;
        uint word;
        do
            word = NextWord();
        while (word >= usable);
        return minValue + (int)(word % range);
    }

    public override double NextDouble() => Sample();

    public override void NextBytes(byte[] buffer) => NextBytes(buffer.AsSpan());

    protected override double Sample() => NextWord() / 4294967296.0;

    private uint NextWord()
    {
        lock (m_lock)
            return m_twister.Next();
    }

    private uint OwnSeed()
    {
        if (s_seed is not { } seed)
            return (uint)Guid.NewGuid().GetHashCode();

        return TextHash.Fnv1a(m_name) + (uint)seed * 2654435761;
    }
}
