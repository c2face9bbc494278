// Shell: capture, production, attacks, and looking up the mine's configuration.
namespace Game.Modes;

/// <summary>What the player record keeps of one mine.</summary>
public sealed class MineState
{
    [Member(1), Key("ep_id")] public int EpisodeId { get; set; } = -1;
    [Member(3), Key("owned")] public bool Owned { get; set; }

    /// <summary>The fleet that holds the mine.</summary>
    [Member(4), Key("enemy")] public PlayerInfo? Enemy { get; set; }

    /// <summary>What has been dug and not collected yet.</summary>
    [Member(5), Key("res_val")] public double ResourceValue { get; set; }

    /// <summary>How many levels of faster digging were bought.</summary>
    [Member(12), Key("buff_l")] public int RateBuff { get; set; }

    /// <summary>How many levels of the fleet's buff were bought.</summary>
    [Member(13), Key("army_buff_l")] public int ArmyBuff { get; set; }

    public Mine Data { get; } = new();

    /// <summary>The mine is still configured, and its live event runs.</summary>
    public bool IsValid => false;

    public bool IsResourceFull => ResourceValue >= Data.Cap;
    public string ResourceTimerId => $"{Source.Mine_Res}{EpisodeId}";
    public string CaptureTimerId => $"{Source.Mine_Atk}{EpisodeId}";

    /// <summary>What it digs in an hour.</summary>
    public double GetRateWithBuff() => Data.RatePerHour * Data.RateBuff.GetValue(RateBuff);

    /// <summary>Moves what the mine has stored into the inventory.</summary>
    public bool CollectResource(bool isMail) => false;

    /// <summary>Calls back once the mine has an enemy, which the server may have to choose.</summary>
    public void RequestEnemyIfNoneWithSpinner(Action onComplete)
    {
    }
}
