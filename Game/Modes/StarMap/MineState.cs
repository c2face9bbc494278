// Shell: capture, production, attacks, and looking up the mine's configuration.
namespace Game.Modes;

/// <summary>What the player record keeps of one mine.</summary>
public sealed class MineState
{
    [Member(1), Key("ep_id")] public int EpisodeId { get; set; } = -1;

    /// <summary>How many levels of the fleet's buff were bought.</summary>
    [Member(13), Key("army_buff_l")] public int ArmyBuff { get; set; }

    public Mine Data { get; } = new();

    public PlayerInfo? Enemy { get; set; }

    /// <summary>Moves what the mine has stored into the inventory.</summary>
    public bool CollectResource(bool isMail) => false;
}
