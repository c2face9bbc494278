namespace Game.Data;

/// <summary>The rules of clans and of their bosses.</summary>
public sealed class ClansData
{
    [Member(1), Key("name_max_len")] public int NameMaxLength { get; set; } = 32;
    [Member(2), Key("maxId")] public int MaxId { get; set; }
    [Member(3), Key("bosses")] public List<ClanBossData> Bosses { get; set; } = [];

    /// <summary>The percentages by which a member's fuel and factory steps take less time.</summary>
    [Member(4), Key("st_bt")] public float StaminaTimerBoost { get; set; } = 25;

    [Member(5), Key("fc_bt")] public float FactoryTimerBoost { get; set; } = 10;

    /// <summary>The percentage by which missions pay a member more silver.</summary>
    [Member(6), Key("cp_silv")] public float CampaignSilverBonus { get; set; } = 25;

    [Member(7), Key("maxSize")] public int MaxSize { get; set; } = 15;

    /// <summary>A member's tries against the boss in a day.</summary>
    [Member(8), Key("maxBossTryCount")] public int MaxBossTryCount { get; set; } = 2;

    [Member(9), Key("crtPrice")] public ResourcePrice CreatePrice { get; set; } = new(CurrencyType.Silver, 0);
    [Member(10), Key("maxBossBuffLevel")] public int MaxBossBuffLevel { get; set; } = 10;
    [Member(11), Key("bossBuffEnabled")] public bool BossBuffEnabled { get; set; } = true;
    [Member(12), Key("bossBuffCurrency")] public CurrencyType BossBuffCurrency { get; set; } = CurrencyType.Gold;

    /// <summary>The price of a buff level, by the level that it brings.</summary>
    [Member(13), Key("bossBuffPrice")]
    public LinearTableFunction BossBuffPrice { get; set; } = new("Level", "Price") { list = [new(1, 10), new(2, 20)] };

    /// <summary>The percent that a buff level adds to the fleet.</summary>
    [Member(14), Key("bossBuffBonus")]
    public LinearTableFunction BossBuffBonus { get; set; } = new("Level", "Bonus") { list = [new(0, 0), new(1, 1), new(2, 2)] };

    /// <summary>The cycles from which the boss is fought with two, three and four fleets.</summary>
    [Member(15), Key("cycle_deck_2")] public int CycleNumberForDeck2 { get; set; } = 2;

    [Member(16), Key("cycle_deck_3")] public int CycleNumberForDeck3 { get; set; } = 3;
    [Member(17), Key("cycle_deck_4")] public int CycleNumberForDeck4 { get; set; } = 4;
    [Member(18), Key("boss_try_for_clan")] public int MaxBossTryCountForClan { get; set; } = 20;

    /// <summary>How far completed cycles weaken the boss: the first entry holds for cycle 1.</summary>
    [Member(19), Key("debuffs")] public List<ClanBossDebuff> Debuffs { get; set; } = [];

    /// <summary>What one member can send another.</summary>
    [Member(20), Key("gft")] public SecureItemPack Gift { get; set; } = new();

    [Member(21), Key("gft_max_snt")] public int GiftsMaxSent { get; set; } = 5;
    [Member(22), Key("gft_max_rcv")] public int GiftsMaxReceived { get; set; } = 5;

    /// <summary>The reward table of the ranking of clans; -1 for none.</summary>
    [Member(23), Key("ldbd_id")] public int LeaderboardId { get; set; } = -1;

    [Member(24), Key("ses")] public List<ClanSeason> Seasons { get; set; } = [];

    /// <summary>The most blueprints in one request to the clan.</summary>
    [Member(25), Key("blueprint_request_count")] public int BlueprintRequestCount { get; set; } = 5;

    /// <summary>The player experience for each blueprint that is given away.</summary>
    [Member(26), Key("blueprint_give_reward")] public int BlueprintGiveReward { get; set; } = 100;

    public ClanBossData? Get(int id) => Bosses.Find(boss => boss.Id == id);

    /// <summary>The next end of a season in Unix seconds; -1 when none is known.</summary>
    public int GetNextSeasonEndTime(int currentTime)
    {
        int next = Seasons.Select(season => season.EndUnixTime).Where(end => end > currentTime).DefaultIfEmpty().Min();
        return next < 1 ? -1 : next;
    }

    /// <summary>The fraction by which completing a cycle some times weakens the boss's health and shield in it.</summary>
    public float GetDurabilityDebuff01(int cycleNumber, int cycleCompleteTimes) =>
        GetDebuff01(cycleNumber, cycleCompleteTimes, debuff => debuff.HealthPercent);

    public float GetPowerDebuff01(int cycleNumber, int cycleCompleteTimes) =>
        GetDebuff01(cycleNumber, cycleCompleteTimes, debuff => debuff.PowerPercent);

    private float GetDebuff01(int cycleNumber, int cycleCompleteTimes, Func<ClanBossDebuff, int> getPercent)
    {
        if (Debuffs.ElementAtOrDefault(Math.Max(cycleNumber, 1) - 1) is not { } debuff)
            return 0;

        int count = Math.Min(Math.Max(cycleCompleteTimes, 0), debuff.MaxCount);
        return Math.Clamp(count * getPercent(debuff) / 100f, 0, 1);
    }
}
