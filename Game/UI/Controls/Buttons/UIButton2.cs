namespace Game.UI;

/// <summary>The usual button. It acts when its release has been shown, and taps meanwhile count as the same one.</summary>
public class UIButton2 : UIButtonBase
{
    public static readonly Event EVT_PRESS = new("BTN_PRESS"), EVT_MOVE_OFF = new("BTN_MOVE_OFF"), EVT_RELEASE = new("BTN_RELEASE");

    /// <summary>The last button whose action had to wait.</summary>
    private static UIButton2? s_acting;

    private bool m_actionPending;

    public Action? OnAction { get; set; }

    /// <summary>Some button was pressed, and its action has yet to run.</summary>
    internal static bool IsAnyActing => s_acting is { m_actionPending: true };

    private bool IsWindowLeft =>
        InParents<Window>(inactive: true) is { CWindowState: Window.WindowState.Idle or > Window.WindowState.Active };

    protected override void onPressInternal() => PlayAnimation(EVT_PRESS);

    protected override void onReleaseInternal() => PlayAnimation(EVT_RELEASE);

    protected override void onMoveOffInternal() => PlayAnimation(EVT_MOVE_OFF);

    // Not a routine of the button, which would end if its object were hidden meanwhile.
    protected override void onActionInternal()
    {
        if (!m_actionPending)
            TaskManager.Instance.Host.StartRoutine(ActAfterRelease());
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
        m_actionPending = true;
        s_acting = this;
        try
        {
            yield return Wait.RealSeconds(PlayAnimation(EVT_RELEASE));

            // A key or another button may have left the window meanwhile. Going back once more would leave an empty screen.
            if (exists && !IsWindowLeft && !GameStateTransitionTask.IsLeaving)
                Guard(OnAction);
        }
        finally
        {
            m_actionPending = false;
        }
    }
}
