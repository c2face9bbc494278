namespace Game.Net;

/// <summary>Numbers and names on which client and server agree.</summary>
public static class SharedConsts
{
    public const int INVALID_CLIENT_ID = -1;
    public const int INVALID_CLAN_ID = -1;
    public const int INVALID_ID = -1;

    /// <summary>The sender of what no player sent.</summary>
    public const int SYSTEM_ID = 0;

    public const int REVISION_INVALID = -2;
    public const int REVISION_NEW = -1;

    public const string HEADER_SERVER_RESPONSE = "x-src";
    public const string HEADER_DATA_INTEGRITY = "x-di";
    public const string HEADER_OS = "x-os";
    public const string HEADER_DATA_LENGTH = "x-dl";
    public const string HEADER_SERVER_VERSION = "x-sv";

    /// <summary>Desktops have no code of their own.</summary>
    public enum OS { UNKNOWN = 0, iOS = 1, ANDROID = 2, EDITOR = 3, HUAWEI = 4 }
}
