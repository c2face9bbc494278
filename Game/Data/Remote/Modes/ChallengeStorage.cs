namespace Game.Data;

/// <summary>The challenges, and what holds for all of them.</summary>
public sealed class ChallengeStorage
{
    [Member(1), Key("maxId")] public int MaxId { get; set; } = -1;
    [Member(2), Key("list")] public List<ChallengeData> List { get; set; } = [];
    [Member(3), Key("staminaCost")] public int StaminaCost { get; set; } = 5;
    [Member(4), Key("rmax_vip")] public int RaidMax_UnlockVipLevel { get; set; } = 3;
    [Member(5), Key("r1_vip")] public int Raid1_UnlockVipLevel { get; set; } = 1;
    [Member(6), Key("max_retries")] public int MaxRetries { get; set; } = 3;
    [Member(7), Key("spChId")] public int SpecialChallengeId { get; set; } = -1;

    /// <summary>The Unix time from which the ship graveyard's rotation counts its days.</summary>
    [Member(8), Key("start_time")] public int StartTime { get; set; }

    public ChallengeData? Get(int id) => List.Find(challenge => challenge.Id == id);
}
