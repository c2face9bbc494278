namespace Game.Net;

/// <summary>What an account may do beyond a player's rights.</summary>
[Flags]
public enum GameMasterPerks
{
    None = 0,
    VisibleIds = 1,
    Reporting = 2,
    AddingFriends = 4,
    Mute = 8,
    FpsVisible = 16,
    TemperatureVisible = 32,
    AutobanImmune = 64,
    LogsEnabled = 128,
}
