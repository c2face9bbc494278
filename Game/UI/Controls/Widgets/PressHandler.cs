namespace Game.UI;

/// <summary>The pointer going down on this object, as a plain event.</summary>
public sealed class PressHandler : Component
{
    public event Action? OnPress;

    protected override void OnWake() => GetOrAdd<UiListener>().onPress += (_, pressed) =>
    {
        if (pressed)
            OnPress?.Invoke();
    };
}
