namespace Game.UI;

/// <summary>A part of the start scene, which stands before any bundle is open. It is no window: those come with the game's core.</summary>
public abstract class StartScreen : Component
{
    public virtual void SetState(bool visible) => obj.SetActive(visible);

    /// <summary>Texts that are built in, in the player's language.</summary>
    protected static string Text(string key) => TextStorage.TryGetTextSafe(key, out string? text) ? text : key;

    /// <summary>A button that closes the screen and then does its own thing.</summary>
    protected void Closes(UIButton2 button, Func<Action?>? then = null) => button.OnAction = () =>
    {
        Action? action = then?.Invoke();
        SetState(false);
        action?.Invoke();
    };
}
