// Shell: the other constants that client and server share.
namespace Game.Net;

/// <summary>Numbers on which client and server agree.</summary>
public static class SharedConsts
{
    public const int INVALID_CLIENT_ID = -1;
    public const int INVALID_CLAN_ID = -1;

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
}
