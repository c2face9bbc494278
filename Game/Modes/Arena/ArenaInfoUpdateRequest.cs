// Shell: the request.
namespace Game.Modes;

/// <summary>One question to the server about the arena.</summary>
public sealed class ArenaInfoUpdateRequest
{
    public static float s_recacheTimeout = 5;
}
