namespace Game.Core;

/// <summary>The state of a clan's boss, and the damage that each member has dealt, by client id.</summary>
public sealed class ClanBossInfo
{
    [Member(1)] public int Id { get; set; } = -1;

    /// <summary>The boss's place in the sequence of bosses, which repeats in cycles.</summary>
    [Member(2)] public int Index { get; set; }

    [Member(3)] public double HealthNormalized { get; set; } = 1;
    [Member(4)] public int CycleNumber { get; set; } = 1;
    [Member(5)] public int TotalKilled { get; set; }
    [Member(6)] public int BuffLevel { get; set; }
    [Member(7)] public int TryCount { get; set; }
    [Member(8)] public int Ts { get; set; }
    [Member(9)] public float HealthDebuff01 { get; set; }
    [Member(10)] public float PowerDebuff01 { get; set; }

    /// <summary>Who is admitted to this boss; null admits everybody.</summary>
    [Member(11)] public List<int>? Players { get; set; }

    [Member(12)] public Dictionary<int, long> BossDamage { get; set; } = [];
    [Member(13)] public Dictionary<int, long> PreviousBossDamage { get; set; } = [];
    [Member(14)] public Dictionary<int, long> TotalBossDamage { get; set; } = [];

    public long GetBossDamage(int clientId) => BossDamage.GetValueOrDefault(clientId);

    public long GetPreviousBossDamage(int clientId) => PreviousBossDamage.GetValueOrDefault(clientId);

    public long GetTotalBossDamage(int clientId) => TotalBossDamage.GetValueOrDefault(clientId);

    public void AddBossDamage(int clientId, long damage)
    {
        BossDamage[clientId] = GetBossDamage(clientId) + damage;
        TotalBossDamage[clientId] = GetTotalBossDamage(clientId) + damage;
    }

    public void ResetCurrentBossDamage()
    {
        foreach (int clientId in BossDamage.Keys.ToList())
        {
            PreviousBossDamage[clientId] = BossDamage[clientId];
            BossDamage[clientId] = 0;
        }
    }
}
