// Shell: the other constants that client and server share.
namespace Game.Net;

/// <summary>Numbers on which client and server agree.</summary>
public static class SharedConsts
{
    public const int INVALID_CLIENT_ID = -1;
    public const int INVALID_CLAN_ID = -1;
}
