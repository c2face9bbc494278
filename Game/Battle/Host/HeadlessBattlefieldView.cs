namespace Game.Battle;

/// <summary>A board of fixed places, the same as in the scene, so that auras reach equally far. Row shifts are only recorded.</summary>
public sealed class HeadlessBattlefieldView : IBattlefieldView
{
    /// <summary>Across and back from the middle of the field, by <see cref="BattlePos"/>, as a side sees it.</summary>
    private static readonly (float Across, float Depth)[] s_places = [(0, 4.6f), (-7, 8.4f), (7, 6.6f), (0, 10.6f)];

    private readonly List<(Cell Cell, BattlefieldRow Row, float Delay)> m_shifts = [];

    public IReadOnlyList<(Cell Cell, BattlefieldRow Row, float Delay)> Shifts => m_shifts;

    public float SecondShiftDelay => 0.5f;

    /// <summary>The attacker looks along +z. <see cref="BattlePos.Left"/> of both sides lies at -x: the two share a lane.</summary>
    public static Vector3 GetAnchor(BattleSide side, BattlePos position)
    {
        (float across, float depth) = s_places[(int)position];
        return new Vector3(across, 0, side == BattleSide.Agressor ? -depth : depth);
    }

    public Vector3 GetPosition(BattleSide side, BattlePos position) => GetAnchor(side, position);

    public bool PlaceUnit(Unit unit, ShipPose? pose) => true;

    public ShipPose? GetPose(Unit unit) => null;

    public void ShiftShipToRow(Cell cell, BattlefieldRow row, float delay) => m_shifts.Add((cell, row, delay));

    public void Dispose() { }
}
