/*
 * Plays press, move-off and release animations for whichever of two faces _state names, as the
 * base class reports each stage of a press. Assigning state plays a turn to the other face, while
 * setStateAndSample jumps straight to a resting look, as also happens on enabling. A completed
 * click starts the release animation and then raises onAction, so a handler that wants the other
 * face has to set state itself.
 */
namespace Game.UI;

/// <summary>A button with two faces, of which its owner chooses; a click changes nothing by itself.</summary>
public class UIButtonDuel : UIButtonBase
{
    // Templates know the first by its name with the blank.
    public static readonly Event EVT_ST0_PRESS = new("EVT_ST0 PRESS"), EVT_ST0_MOVE_OFF = new("EVT_ST0_MOVE_OFF"),
        EVT_ST0_RELEASE = new("EVT_ST0_RELEASE");
    public static readonly Event EVT_ST1_PRESS = new("EVT_ST1_PRESS"), EVT_ST1_MOVE_OFF = new("EVT_ST1_MOVE_OFF"),
        EVT_ST1_RELEASE = new("EVT_ST1_RELEASE");
    public static readonly Event EVT_ST1_ST0_TURN = new("EVT_ST1_ST0_TURN"), EVT_ST0_ST1_TURN = new("EVT_ST0_ST1_TURN");

    private static readonly Event[] s_events =
        [EVT_ST0_PRESS, EVT_ST0_MOVE_OFF, EVT_ST0_RELEASE, EVT_ST1_PRESS, EVT_ST1_MOVE_OFF, EVT_ST1_RELEASE, EVT_ST1_ST0_TURN,
            EVT_ST0_ST1_TURN];

    [Serialize] private State _state;

    public event Action? onAction;

    public enum State { ST_0 = 0, ST_1 = 1 }

    /// <summary>A change is shown as a turn.</summary>
    public State state
    {
        get => _state;
        set
        {
            // _state still holds the old value here, so going from ST_0 to ST_1 picks
            // EVT_ST0_ST1_TURN; assigning first would pick the opposite turn.
            if (value != _state)
                PlayAnimation(ForState(EVT_ST0_ST1_TURN, EVT_ST1_ST0_TURN));
            _state = value;
        }
    }

    public void setStateAndSample(State value)
    {
        _state = value;
        // The new state is already assigned, so its own press animation is chosen, whose first
        // frame serves as the resting look.
        SampleAnimation(ForState(EVT_ST0_PRESS, EVT_ST1_PRESS), SampleMethod.FirstFrame);
    }

    protected override void onPressInternal() => PlayAnimation(ForState(EVT_ST0_PRESS, EVT_ST1_PRESS));

    protected override void onReleaseInternal() => PlayAnimation(ForState(EVT_ST0_RELEASE, EVT_ST1_RELEASE));

    protected override void onMoveOffInternal() => PlayAnimation(ForState(EVT_ST0_MOVE_OFF, EVT_ST1_MOVE_OFF));

    protected override void onActionInternal() => Guard(onAction);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        setStateAndSample(_state);
    }

    protected override void OnInitEvents()
    {
        base.OnInitEvents();
        foreach (Event evt in s_events)
            RegisterEvent(evt);
    }

    private Event ForState(Event inFirst, Event inSecond) => _state == State.ST_1 ? inSecond : inFirst;
}
