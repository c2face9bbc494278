namespace Server;

/// <summary>Where a clan stands in its chain of bosses.</summary>
public sealed class ClanBoss
{
    /// <summary>The boss's place in the chain, from 0.</summary>
    public int Index { get; set; }

    /// <summary>How often the chain has begun.</summary>
    public int Cycle { get; set; } = 1;

    /// <summary>What is left of it, from 0 to 1.</summary>
    public double Health { get; set; } = 1;

    public int Buff { get; set; }
    public int Killed { get; set; }

    /// <summary>When this boss came, and when its cycle began.</summary>
    public int Since { get; set; }

    /// <inheritdoc cref="Since"/>
    public int CycleSince { get; set; }

    /// <summary>When it came down to its last tenth; 0 before.</summary>
    public int WeakSince { get; set; }

    /// <summary>Up to when simulated members have had their tries.</summary>
    public int PlayedUntil { get; set; }

    /// <summary>Nothing changes it, for tests.</summary>
    public bool IsLocked { get; set; }

    /// <summary>The day for which a test has set the clan's tries, and how many more or fewer there are.</summary>
    public int ExtraTriesDay { get; set; }

    /// <inheritdoc cref="ExtraTriesDay"/>
    public int ExtraTries { get; set; }

    /// <summary>Goes on to the next boss of the chain, or to the next cycle.</summary>
    public void Advance(int bossCount, int now)
    {
        Killed++;
        Health = 1;
        Buff = 0;
        WeakSince = 0;
        Since = now;
        if (++Index < bossCount)
            return;

        Index = 0;
        CycleSince = now;
        Cycle++;
    }
}

/// <summary>What a member has done to the bosses of his clan.</summary>
/// <param name="Season">Since the last weekly payment.</param>
public readonly record struct BossDamage(int ClientId, long Current, long Previous, long Total, long Season);
