namespace Server;

/// <summary>Lets everybody do something a few times at once, and then once every so many seconds.</summary>
public sealed class Allowance<TKey>(int atOnce, double seconds) where TKey : notnull
{
    private const int CROWDED = 1000;

    private readonly Lock m_gate = new();

    /// <summary>When whoever has done it may do it as often as before again, in milliseconds.</summary>
    private readonly Dictionary<TKey, double> m_restored = [];

    /// <summary>False for one time too many, which doesn't count.</summary>
    public bool TryTake(TKey who) => TryWait(who, longest: 0) != null;

    /// <summary>Whether it may be done now. To ask doesn't count.</summary>
    public bool Allows(TKey who)
    {
        double now = Environment.TickCount64;
        lock (m_gate)
            return RestoredAfter(who, now) - now <= atOnce * seconds * 1000;
    }

    /// <summary>In how many seconds it may be done; null, and it doesn't count, when that would be too long.</summary>
    public double? TryWait(TKey who, double longest)
    {
        double now = Environment.TickCount64;
        lock (m_gate)
        {
            double restored = RestoredAfter(who, now), wait = restored - now - atOnce * seconds * 1000;
            if (wait > longest * 1000)
                return null;

            if (m_restored.Count >= CROWDED)
                Forget(now);
            m_restored[who] = restored;
            return Math.Max(wait / 1000, 0);
        }
    }

    private double RestoredAfter(TKey who, double now) => Math.Max(m_restored.GetValueOrDefault(who), now) + seconds * 1000;

    private void Forget(double now)
    {
        foreach (TKey rested in m_restored.Where(entry => entry.Value <= now).Select(entry => entry.Key).ToList())
            m_restored.Remove(rested);
    }
}
