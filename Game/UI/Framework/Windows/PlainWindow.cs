namespace Game.UI;

/// <summary>
/// A window that has no logic yet. It closes on back, on its button and on a tap beside it,
/// since one pop-up that can't be closed would block the modal queue for good. Where it was a state's only page, the state is left with it.
/// </summary>
public abstract class PlainWindow : Window
{
    /// <summary>The tag of a template that the builder made because the window has none.</summary>
    public const string GENERATED_TAG = "Plain";

    public const float POPUP_LAYER = 40;

    [Serialize] private UIButton2? m_plainCloseButton;

    protected PlainWindow() => m_zLayer = POPUP_LAYER;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Leave);
        OnBackgroundClick(Leave);
        m_plainCloseButton?.OnAction = Leave;
    }

    private void Leave()
    {
        bool isOnlyPage = WindowStack.Instance is { Stack.Count: 1 } stack && stack.Contains(GetType());
        Close();
        if (isOnlyPage && GameStateTransitionTask.Started == 0 && GameCore.Instance?.GameState is not (null or GameState.None))
            GameStateTransitionTask.Start(GameState.Context_PreviousState);
    }
}
