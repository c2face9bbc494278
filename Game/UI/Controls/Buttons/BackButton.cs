namespace Game.UI;

/// <summary>Leaves its window as the back key does, so that a pop-up needs no code of its own for its ✕.</summary>
public sealed class BackButton : UIButton2
{
    // A touch would need the status panel's own way back in sight.
    public BackButton() => OnAction = () =>
        InParents<Window>()?.TriggerInput(Window.InputEvent.ButtonBack, inputDevice: Window.InputDevice.Keyboard);
}
