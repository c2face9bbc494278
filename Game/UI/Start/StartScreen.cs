namespace Game.UI;

/// <summary>A part of the start scene, which stands before any bundle is open. It is no window: those come with the game's core.</summary>
public abstract class StartScreen : Component
{
    /// <summary>In the order in which they opened.</summary>
    private static readonly List<StartScreen> s_shown = [];

    private UIButton2? m_closeButton;

    /// <summary>They lie over everything, also over the game when a later login fails, and its windows must hear no key.</summary>
    public static bool AreShown => s_shown.Count > 0;

    protected bool IsInFront => s_shown.LastOrDefault() == this;

    public virtual void SetState(bool visible) => obj.SetActive(visible);

    /// <summary>Texts that are built in, in the player's language.</summary>
    protected static string Text(string key) => TextStorage.TryGetTextSafe(key, out string? text) ? text : key;

    protected override void OnEnable() => s_shown.Add(this);

    protected override void OnDisable() => s_shown.Remove(this);

    protected override void OnFrame()
    {
        if (!Input.Up(Key.Escape) || !IsInFront || m_closeButton is not { obj.active: true, OnAction: { } close })
            return;

        // What lies below must not answer the same key.
        Backend.input.Take(Key.Escape);
        close();
    }

    /// <summary>The button in the corner, which the back key presses too.</summary>
    protected void ClosesOnBack(UIButton2 button, Func<Action?>? then = null)
    {
        m_closeButton = button;
        Closes(button, then);
    }

    /// <summary>A button that closes the screen and then does its own thing.</summary>
    protected void Closes(UIButton2 button, Func<Action?>? then = null) => button.OnAction = () =>
    {
        Action? action = then?.Invoke();
        SetState(false);
        action?.Invoke();
    };
}
