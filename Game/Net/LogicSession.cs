// Shell: login, session data, inbox and chat.
namespace Game.Net;

/// <summary>The logged-in account, for one run of the game.</summary>
public sealed class LogicSession
{
    public int ClientId { get; set; } = SharedConsts.INVALID_CLIENT_ID;
    public string? NameTag { get; set; }

    /// <summary>Null until the login has been answered.</summary>
    public ClientConfig? ClientConfig { get; set; }

    public LeaderboardsManager LeaderboardsManager { get; } = new();

    public GameMasterPerks GMPerks { get; set; }

    public bool HasGMPerk(GameMasterPerks perk) => (GMPerks & perk) == perk;
}
