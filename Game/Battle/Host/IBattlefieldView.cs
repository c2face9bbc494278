namespace Game.Battle;

/// <summary>Where a ship stood when another form took its place.</summary>
public readonly record struct ShipPose(Vector3 Position, Quaternion Rotation, float RowShift);

/// <summary>The presentation of the board: it gives units their bodies and moves them between rows.</summary>
public interface IBattlefieldView : IDisposable
{
    /// <summary>Seconds for which the back ship waits while the middle row moves up.</summary>
    float SecondShiftDelay { get; }

    /// <summary>The world position of a cell's anchor.</summary>
    Vector3 GetPosition(BattleSide side, BattlePos position);

    /// <summary>Shows a unit at its cell, or in the pose of the form it replaces; false when it has no model.</summary>
    bool PlaceUnit(Unit unit, ShipPose? pose);

    ShipPose? GetPose(Unit unit);

    /// <summary>Moves the living ship of a cell forward.</summary>
    void ShiftShipToRow(Cell cell, BattlefieldRow row, float delay);
}
