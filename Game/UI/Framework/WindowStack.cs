// Shell: the stack itself.
namespace Game.UI;

/// <summary>The pages of a game state, the last one on top.</summary>
public sealed class WindowStack
{
    public static WindowStack? Instance => null;

    public WindowTask? Peek => null;

    public void Push<T>(Action<T>? onShow = null, Action<T>? onAfterShow = null) where T : Window
    {
    }
}
