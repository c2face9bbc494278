// Shell: the messages of a hosting page.
namespace Game.Net;

/// <summary>What the game's surroundings ask of it. On a desktop that is a pause when the window is minimised.</summary>
public static class WebGLReceiver
{
    public static event Action? OnPauseRequired;

    public static void Listen()
    {
        App.paused += paused =>
        {
            if (paused)
                OnPauseRequired?.Invoke();
        };
    }
}
