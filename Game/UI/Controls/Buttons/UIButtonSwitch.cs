/*
 * Flips switchEnabled on each completed click and plays the animations of the state that the click
 * found. The base class calls onReleaseInternal before onActionInternal, so the release animation
 * is chosen before the flag flips. Code that wants the look to follow at once calls
 * SetEnabledAndSample, as enabling does.
 */
namespace Game.UI;

/// <summary>A button that is on or off. Each release animation ends in the look of the other state.</summary>
public class UIButtonSwitch : UIButtonBase
{
    // Templates know the first by its name with the blank.
    public static readonly Event EVT_OFF_PRESS = new("BTN_OFF PRESS"), EVT_OFF_MOVE_OFF = new("BTN_OFF_MOVE_OFF"),
        EVT_OFF_RELEASE = new("BTN_OFF_RELEASE");
    public static readonly Event EVT_ON_PRESS = new("BTN_ON_PRESS"), EVT_ON_MOVE_OFF = new("BTN_ON_MOVE_OFF"),
        EVT_ON_RELEASE = new("BTN_ON_RELEASE");

    public event Action? OnEnableAction;
    public event Action? OnDisableAction;

    /// <summary>Setting it leaves the look as it is.</summary>
    [Serialize] public bool switchEnabled { get; set; }

    public void SetEnabledAndSample(bool on)
    {
        switchEnabled = on;
        // Turning on applies the ends of the off press and then the off release, the same poses
        // that a click from off passes through.
        SampleAnimation(on ? EVT_OFF_PRESS : EVT_ON_PRESS, SampleMethod.LastFrame);
        SampleRest();
    }

    protected override void onPressInternal()
    {
        // switchEnabled may have changed without the look, so the press first takes the resting
        // pose of the current state.
        SampleRest();
        PlayAnimation(switchEnabled ? EVT_ON_PRESS : EVT_OFF_PRESS);
    }

    protected override void onReleaseInternal() => PlayAnimation(switchEnabled ? EVT_ON_RELEASE : EVT_OFF_RELEASE);

    protected override void onMoveOffInternal() => PlayAnimation(switchEnabled ? EVT_ON_MOVE_OFF : EVT_OFF_MOVE_OFF);

    protected override void onActionInternal()
    {
        switchEnabled = !switchEnabled;
        // The flag has just flipped, so a click on a button that was off raises OnEnableAction.
        Guard(switchEnabled ? OnEnableAction : OnDisableAction);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SetEnabledAndSample(switchEnabled);
    }

    protected override void OnInitEvents()
    {
        base.OnInitEvents();
        foreach (Event evt in (ReadOnlySpan<Event>)[EVT_OFF_PRESS, EVT_OFF_MOVE_OFF, EVT_OFF_RELEASE, EVT_ON_PRESS,
            EVT_ON_MOVE_OFF, EVT_ON_RELEASE])
            RegisterEvent(evt);
    }

    private void SampleRest() => SampleAnimation(switchEnabled ? EVT_OFF_RELEASE : EVT_ON_RELEASE, SampleMethod.LastFrame);
}
