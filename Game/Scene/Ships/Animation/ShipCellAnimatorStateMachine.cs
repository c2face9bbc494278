namespace Game.Scene;

/// <summary>On a cell's anchor: its ship's boosts burn as long as the anchor is under way.</summary>
public sealed class ShipCellAnimatorStateMachine : StateBehaviour
{
    public const string STATE_STOP = "Stop";

    public Battlefield? Battlefield { get; set; }
    public BattleSide Side { get; set; }
    public BattlePos Pos { get; set; }

    public static bool IsUnderWay(Transform? anchor) => anchor?.Get<Animator>() is { state.name: not STATE_STOP };

    public override void OnEnter(Animator animator, StateInfo state) =>
        (Battlefield?.GetCell(Side, Pos).Unit as Ship)?.View?.SetBoostsActive(state.name != STATE_STOP);
}
