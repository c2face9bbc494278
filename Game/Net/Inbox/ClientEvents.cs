namespace Game.Net;

/// <summary>What a battle took from the titan.</summary>
public sealed class TitanDamageMessage : EventDataBase
{
    /// <summary>The battles of a server's whole life still add up.</summary>
    public const long MOST = long.MaxValue / 1_000_000_000;

    [Member(1)] public int Season { get; set; }
    [Member(2), UpTo(MOST)] public long Damage { get; set; }
}

/// <summary>What a battle took from the clan's boss.</summary>
public sealed class ClanBossDamageMessage : EventDataBase
{
    [Member(1)] public int ClanId { get; set; }
    [Member(2)] public int BossId { get; set; }
    [Member(3)] public int BossIndex { get; set; }
    [Member(4), UpTo(TitanDamageMessage.MOST)] public long Damage { get; set; }
    [Member(5)] public int CycleNumber { get; set; }
    [Member(6)] public bool Killed { get; set; }
}

/// <summary>The player has paid for a buff against the clan's boss.</summary>
public sealed class ClanBossBuffMessage : EventDataBase
{
    [Member(1)] public int ClanId { get; set; }
    [Member(2)] public int BossId { get; set; }
    [Member(3)] public int BossIndex { get; set; }
    [Member(4)] public int CycleNumber { get; set; }
}

/// <summary>The kills of one battle of a clan war.</summary>
public sealed class ClanWarKillMessage : EventDataBase
{
    [Member(1)] public int Season { get; set; }
    [Member(2)] public int StageNumber { get; set; }
    [Member(3)] public int EnemyIndex { get; set; }
    [Member(4)] public int Kills { get; set; }
}

/// <summary>The player has earned supply for a clan war.</summary>
public sealed class ClanWarAddSupplyMessage : EventDataBase
{
    [Member(1)] public int Season { get; set; }
    [Member(2)] public int StageNumber { get; set; }
}

/// <summary>More points on a board that adds them up, where a post that came twice would count twice.</summary>
public sealed class ScoreAddedMessage : EventDataBase
{
    [Member(1)] public LeaderboardType Type { get; set; }

    /// <summary>Which board of the type; 0 where there is only one.</summary>
    [Member(2)] public uint Identifier { get; set; }

    [Member(3), UpTo(LeaderboardScore.HIGHEST)] public int Score { get; set; }
}

/// <summary>Where the installation came from.</summary>
public sealed class HandleReferralEvent : EventDataBase
{
    [Member(1), Key("src")] public string? MediaSource { get; set; }
}

/// <summary>The client has applied a purchase.</summary>
public sealed class RemotePurchaseReceivedOnClientMessage : EventDataBase
{
    [Member(1), Key("slot_id")] public int SlotId { get; set; }
    [Member(2), Key("order_id")] public string? OrderId { get; set; }
    [Member(3), Key("purchase_context")] public PurchaseContextBase? PurchaseContext { get; set; }
}
