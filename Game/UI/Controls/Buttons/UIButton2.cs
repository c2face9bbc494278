namespace Game.UI;

/// <summary>
/// The usual button. It acts when its release has been shown, or before the player presses something else. Taps meanwhile count as the same
/// one.
/// </summary>
public class UIButton2 : UIButtonBase
{
    public static readonly Event EVT_PRESS = new("BTN_PRESS"), EVT_MOVE_OFF = new("BTN_MOVE_OFF"), EVT_RELEASE = new("BTN_RELEASE");

    /// <summary>The last button whose action had to wait.</summary>
    private static UIButton2? s_acting;

    private Routine? m_release;

    public Action? OnAction { get; set; }

    /// <summary>The button that was pressed last, while its action has yet to run.</summary>
    internal static UIButton2? Acting => s_acting is { m_release.done: false } ? s_acting : null;

    private bool IsWindowLeft =>
        InParents<Window>(inactive: true) is { CWindowState: Window.WindowState.Idle or > Window.WindowState.Active };

    /// <summary>Doesn't wait for the release any longer.</summary>
    internal void ActNow()
    {
        m_release?.Stop();
        Act();
    }

    protected override void onPressInternal() => PlayAnimation(EVT_PRESS);

    protected override void onReleaseInternal() => PlayAnimation(EVT_RELEASE);

    protected override void onMoveOffInternal() => PlayAnimation(EVT_MOVE_OFF);

    // Not a routine of the button, which would end if its object were hidden meanwhile.
    protected override void onActionInternal()
    {
        if (m_release is { done: false })
            return;

        m_release = TaskManager.Instance.Host.StartRoutine(ActAfterRelease());
        s_acting = this;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SampleAnimation(EVT_MOVE_OFF, SampleMethod.LastFrame);
    }

    protected override void OnInitEvents()
    {
        base.OnInitEvents();
        RegisterEvent(EVT_PRESS);
        RegisterEvent(EVT_MOVE_OFF);
        RegisterEvent(EVT_RELEASE);
    }

    private IEnumerator ActAfterRelease()
    {
        yield return Wait.RealSeconds(PlayAnimation(EVT_RELEASE));
        Act();
    }

    private void Act()
    {
        // A key or another button may have left the window meanwhile. Going back once more would leave an empty screen.
        if (exists && !IsWindowLeft && !GameStateTransitionTask.IsLeaving)
            Guard(OnAction);
    }
}
