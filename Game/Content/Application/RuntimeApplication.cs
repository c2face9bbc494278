namespace Game.Content;

/// <summary>The platform code of this build, as the servers know it.</summary>
public static class RuntimeApplication
{
    public const int NATIVE_PLAYER = 11;
    public const int WEB_PLAYER = 17;

    public static int platform => NATIVE_PLAYER;
    public static bool IsWeb => platform == WEB_PLAYER;
}
