namespace Game.Core;

/// <summary>What the client does once the engine stands.</summary>
public static class GameStart
{
    public static void Begin()
    {
        FoundationStart.Begin();
    }
}
