namespace Game.Scene;

/// <summary>The eight anchors on which ships stand, each in the holder of its row, and the clips that fly them in and out.</summary>
public sealed class BattlefieldView : Component, IBattlefieldView
{
    public const string INTRO = "intro_default";
    public const string INTRO_DESTROYER = "intro_default_destroyer";

    /// <summary>The victors fly on, out of sight.</summary>
    public const string DEPARTURE = "departure";

    [Serialize] private Transform m_agressorRoot = null!;
    [Serialize] private Transform m_defenderRoot = null!;

    // Both by BattlePos.
    [Serialize] private List<Transform> m_agressorCells = [];
    [Serialize] private List<Transform> m_defenderCells = [];

    public Transform AgressorRoot => m_agressorRoot;
    public Transform DefenderRoot => m_defenderRoot;
    public float SecondShiftDelay => BattleSettings.Instance.RowShiftConfig.RowSecondShiftDelay;

    public Transform Get(BattleSide side, BattlePos position) => side switch
    {
        BattleSide.Agressor => m_agressorCells[(int)position],
        BattleSide.Defender => m_defenderCells[(int)position],
        _ => throw new NotImplementedException($"Case for {side} not implemented"),
    };

    public Transform GetCellParent(BattleSide side, BattlePos position) => Get(side, position).parent!;

    public Vector3 GetPosition(BattleSide side, BattlePos position) => Get(side, position).position;

    /// <summary>How far a ship moves up from its own row to another.</summary>
    public float GetShiftForward(BattleSide side, BattlePos position, BattlefieldRow row)
    {
        float BehindFront(BattlePos other) =>
            GetCellParent(side, BattlePos.Front).localPosition.z - GetCellParent(side, other).localPosition.z;

        return (position, row) switch
        {
            (BattlePos.Left or BattlePos.Right, BattlefieldRow.Front) or (BattlePos.Back, BattlefieldRow.Middle) =>
                MathF.Min(BehindFront(BattlePos.Left), BehindFront(BattlePos.Right)),
            (BattlePos.Back, BattlefieldRow.Front) => BehindFront(BattlePos.Back),
            _ => throw new NotImplementedException($"Case for {position} to {row} not implemented"),
        };
    }

    public void InitAnimatorEvents(Battlefield battlefield)
    {
        foreach (Cell cell in battlefield.GetAllCells())
        {
            if (Get(cell.Side, cell.Position).Get<Animator>()?.Behaviour<ShipCellAnimatorStateMachine>() is { } machine)
            {
                machine.Battlefield = battlefield;
                machine.Side = cell.Side;
                machine.Pos = cell.Position;
            }
        }
    }

    /// <summary>Plays a state from its start on the field and on every anchor.</summary>
    public void PlayAnimation(string? state)
    {
        if (string.IsNullOrEmpty(state))
            return;

        foreach (Transform place in m_agressorCells.Concat(m_defenderCells).Prepend(transform))
            place.Get<Animator>()?.PlayAtOnce(state);
    }

    public void PlaySound(BattleSide side, BattlePos position, SoundPrefabType type) => BattleSettings.CreateEffect(
        SoundStorage.Instance.GetPrefabData(type)?.LoadEx(), null, GetPosition(side, position), Quaternion.identity, Vector3.one,
            battleEffect: true);

    public bool PlaceUnit(Unit unit, ShipPose? pose)
    {
        if (unit is not Ship { Cell: { } cell } ship)
            return false;

        Transform anchor = Get(cell.Side, cell.Position);
        if (BattleObjects.Instance.Launch(ship, anchor,
            BattleSettings.Instance.Animations.GetController(cell.Side, cell.Position)) is not { } view)
            return false;

        view.name = $"{cell.Side}.{cell.Position} - {view.name}";
        if (pose is { } old)
        {
            (view.transform.position, view.transform.rotation) = (old.Position, old.Rotation);
            view.ShiftRow(old.RowShift, 0);
        }

        // A new wave comes while its anchors are already under way.
        view.SetBoostsActive(ShipCellAnimatorStateMachine.IsUnderWay(anchor));
        return true;
    }

    /// <summary>Where a ship flies, for the one that takes its place. Whoever rises from a wreck doesn't take over its tilt.</summary>
    public ShipPose? GetPose(Unit unit) => unit is Ship { View: { } view }
        ? new ShipPose(view.WorldPosition, (unit.IsDead ? Get(unit.Side, unit.Cell!.Position) : view.transform).rotation, view.RowShift)
        : null;

    public void ShiftShipToRow(Cell cell, BattlefieldRow row, float delay) =>
        (cell.Unit as Ship)?.View?.ShiftRow(GetShiftForward(cell.Side, cell.Position, row), delay);

    public void Dispose() => Destroy(obj);
}
