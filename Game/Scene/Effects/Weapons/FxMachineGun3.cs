/*
 * Fires a timed series of missiles from one muzzle, moving on to the unit of another cell after
 * each shot. Action stores the aim and restarts the count; OnFrame then fires whenever the delay
 * has passed, until the count is used up or no target is left. GetMissilePrefab picks the missile
 * by the position of the target's cell.
 */
namespace Game.Scene;

/// <summary>A barrage that walks clockwise round a side, each missile smaller than the one before.</summary>
public sealed class FxMachineGun3 : FxGun, IFxFlight
{
    [Serialize] private FxMissile? m_missileLeftSidePrefab;
    [Serialize] private FxMissile? m_missileRightSidePrefab;
    [Serialize] private float m_shootDelay = 0.3f;
    [Serialize] private Transform m_muzzle = null!;
    [Serialize] private int m_maxMissiles = 4;
    [Serialize] private float m_scaleCoeff = 0.8f;

    private Battlefield m_battlefield = null!;
    private MissileCallbacks m_callbacks;
    private int m_missileNumber;

    public override float ShotInterval => m_shootDelay;

    public void SetCount(int count) => m_maxMissiles = count > 0 ? count : m_maxMissiles;

    public FxMissile? GetMissilePrefab(BattlePos position) =>
        position is BattlePos.Front or BattlePos.Left ? m_missileLeftSidePrefab : m_missileRightSidePrefab;

    /// <summary>
    /// With the defaults, 4 missiles at 0.3 seconds add 1.2 seconds to the flight time of the left
    /// missile, which counts as 0 if there is none.
    /// </summary>
    public float GetFlightTime(float distance, int count, float? speed) =>
        (count > 0 ? count : m_maxMissiles) * m_shootDelay + (m_missileLeftSidePrefab?.GetFlightTime(distance, 0, null) ?? 0);

    public void Action(Unit instigator, Unit firstTarget, Battlefield battlefield, MissileCallbacks callbacks)
    {
        Instigator = instigator;
        Target = firstTarget;
        m_battlefield = battlefield;
        m_callbacks = callbacks;
        m_missileNumber = 0;
    }

    protected override void OnFrame()
    {
        if (m_missileNumber >= m_maxMissiles || Target is not { Cell: { } cell } target || !IsDue(m_shootDelay))
            return;

        // The number goes up after it is read, so with the default coefficient the scales run 1,
        // 0.8, 0.64, 0.512.
        Fire(target, cell.Position, MathF.Pow(m_scaleCoeff, m_missileNumber++));
        // A null target ends the barrage, because OnFrame then returns early until the next
        // Action.
        Target = target.IsDead ? null : ClockWiseTargetFinder.GetNextClockWiseTarget(m_battlefield.GetAllCells(), cell)?.Unit;
    }

    private void Fire(Unit target, BattlePos position, float scale)
    {
        if (Fx.Spawn(GetMissilePrefab(position), m_muzzle.position) is not { } missile)
            return;

        missile.transform.localScale = Vector3.one * scale;
        missile.InChildren<TrailRenderer>()?.width *= scale;
        missile.Action(Instigator!, target.GetWorldPosition(), m_callbacks);
    }
}
