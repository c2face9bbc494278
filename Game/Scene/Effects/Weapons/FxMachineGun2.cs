/*
 * Action loads the waves and remembers the round; OnFrame then lets TakeWave pick a target at each
 * wave delay and starts a Fire routine at the place where it stands. TakeWave walks round the ring
 * given by Order, with m_currentTargetPos as its place in it. Fire shoots volleys from all
 * muzzles, as bullets or else as missiles. Bullet hits pass through OnBulletHit, which filters
 * them before the caller's handler sees them.
 */
namespace Game.Scene;

/// <summary>Waves of bullets or missiles from all muzzles at once, each wave at one position, in the order of its mode.</summary>
public sealed class FxMachineGun2 : FxGun, IFxCursorAbility, IFxFlight
{
    private const string BOREMYS_ROLE = "ECM";

    private static readonly int[] s_boremysTargetIds = [15958, 14295, 15841];

    [Serialize] private FxBullet? m_bulletPrefab;
    [Serialize] private FxMissile? m_missilePrefab;
    [Serialize] private TargetMode m_targetMode;
    [Serialize] private int m_waves = 3;
    [Serialize] private int m_bulletsPerWave = 3;
    [Serialize] private float m_waveDelay = 0.5f;
    [Serialize] private float m_bulletDelay = 0.1f;
    [Serialize] private float m_defaultBulletSpeed = 60;
    [Serialize] private Vector2 m_cursorColliderSize;

    private BulletHitHandler? m_onBulletHit;
    private MissileCallbacks m_callbacks;
    private BattlePos m_currentTargetPos = BattlePos.Left;
    private float m_bulletSpeed;
    private int m_wavesLeft;
    private int m_roundNumber;

    public enum TargetMode
    {
        LeftFrontRight = 0, LeftRightFront = 1, CursorTarget = 2, LeftBackRight = 3, Boremys = 4, FrontLeftRightBack = 5, Random = 6,
    }

    public TargetMode Mode => m_targetMode;
    public override float ShotInterval => m_bulletDelay;

    /// <summary>
    /// The last arm also serves Boremys, so when ApplyBoremysRule changes that mode to
    /// FrontLeftRightBack the current position keeps its place in the ring.
    /// </summary>
    private ReadOnlySpan<BattlePos> Order => m_targetMode switch
    {
        TargetMode.LeftFrontRight => [BattlePos.Left, BattlePos.Front, BattlePos.Right],
        TargetMode.LeftRightFront => [BattlePos.Left, BattlePos.Right, BattlePos.Front],
        TargetMode.LeftBackRight => [BattlePos.Left, BattlePos.Back, BattlePos.Right],
        _ => [BattlePos.Front, BattlePos.Left, BattlePos.Right, BattlePos.Back],
    };

    public static bool IsBoremysTarget(Unit? unit) =>
        unit != null && (unit.Data.Role?.Name == BOREMYS_ROLE || s_boremysTargetIds.Contains(unit.Data.Id));

    public void SetSpeed(float value) => m_bulletSpeed = value > 0 ? value : m_bulletSpeed;

    public void SetBulletCount(int count) => m_bulletsPerWave = count > 0 ? count : m_bulletsPerWave;

    public Vector2 GetWidthAndHeight() => m_cursorColliderSize;

    /// <summary>
    /// Three waves 0.5 apart and three volleys 0.1 apart make 1.2 seconds; a bullet at speed 60
    /// over 30 units adds 0.5. The bullet is asked before the missile, and with neither the flight
    /// counts as 0.
    /// </summary>
    public float GetFlightTime(float distance, int count, float? speed) =>
        (m_waves - 1) * m_waveDelay + ((count > 0 ? count : m_bulletsPerWave) - 1) * m_bulletDelay
        + (((IFxFlight?)m_bulletPrefab ?? m_missilePrefab)?.GetFlightTime(distance, 0, speed ?? m_defaultBulletSpeed) ?? 0);

    public void Action(Unit instigator, Unit? target, BulletHitHandler? onBulletHit, MissileCallbacks callbacks)
    {
        Instigator = instigator;
        Target = target;
        m_onBulletHit = onBulletHit;
        m_callbacks = callbacks;
        // Fills the clock with a whole delay, so the first wave comes with the next frame and not
        // half a second later.
        SkipAhead(m_waveDelay);
        m_wavesLeft = m_waves;
        m_roundNumber = ActiveBattle?.Round.Number ?? m_roundNumber;
        // TakeWave steps on before it looks, so starting at the last entry makes the first wave go
        // to the first: Right leads to Left in LeftFrontRight. Random draws just the starting
        // point and then follows the ring.
        m_currentTargetPos = m_targetMode == TargetMode.Random ? (BattlePos)Fx.HitRandom.Next(Battlefield.Width) : Order[^1];
        if (m_targetMode == TargetMode.Boremys)
            ApplyBoremysRule(LivingEnemies);
    }

    protected override void OnWake() => m_bulletSpeed = m_defaultBulletSpeed;

    protected override void OnFrame()
    {
        // TakeWave must stay last, because it uses up a wave. The round number keeps leftover
        // waves from being fired in a later round.
        if (m_wavesLeft > 0 && IsDue(m_waveDelay) && CanFire() && ActiveBattle!.Round.Number == m_roundNumber && TakeWave() is { } target)
            StartRoutine(Fire(target.Model.position));
    }

    /// <summary>
    /// It hunts its favourite prey. Without any it fires one plain wave, and never at a titan's fleet or for a boss alone.
    /// </summary>
    private void ApplyBoremysRule(IReadOnlyList<Unit> enemies)
    {
        if (enemies.Any(unit => unit.HasTag(UnitTags.Type.Titan)))
        {
            m_wavesLeft = 0;
        }
        else if (!enemies.Any(IsBoremysTarget))
        {
            // The new mode stays with this object, so a later Action no longer applies the rule.
            m_targetMode = TargetMode.FrontLeftRightBack;
            m_wavesLeft = enemies.Any(unit => unit.HasTag(UnitTags.Type.Boss)) ? 0 : 1;
        }
    }

    private bool CanFire() => ActiveBattle != null && !Instigator!.IsDead;

    private BattlePos GetNextPosition(BattlePos position)
    {
        // Read anew for each wave, so the aim follows a target that changes its cell; without one
        // it takes the caster's own position.
        if (m_targetMode == TargetMode.CursorTarget)
            return (Target?.Cell ?? Instigator?.Cell)?.Position ?? BattlePos.Front;

        int index = 0;
        // The position must be in the ring, or the index runs past its end.
        while (Order[index] != position)
            index++;
        return Order[(index + 1) % Order.Length];
    }

    /// <summary>The next wave's target. A wave that finds nobody is not used up, except that of a hunter.</summary>
    private ShipView? TakeWave()
    {
        for (int tries = 0; tries < Battlefield.Width; tries++)
        {
            m_currentTargetPos = GetNextPosition(m_currentTargetPos);
            ShipView? target = GetTargetInLane(m_currentTargetPos);
            // A hunter looks at one position a wave and pays for it even when it finds no prey.
            // Three waves therefore check Front, Left and Right, and leave Back out.
            if (target || m_targetMode == TargetMode.Boremys)
            {
                m_wavesLeft--;
                // Prey is tested at the exact position, since GetTargetInLane may have answered
                // with the other ship of the lane.
                return m_targetMode != TargetMode.Boremys || IsBoremysTarget(GetTarget(m_currentTargetPos)?.Ship) ? target : null;
            }
        }

        return null;
    }

    private IEnumerator Fire(Vector3 point)
    {
        // CanFire is asked before every volley, so a wave breaks off when the caster dies or the
        // round ends. The point stays fixed, even if the target moves.
        for (int volley = 0; volley < m_bulletsPerWave && CanFire(); volley++)
        {
            foreach (Transform muzzle in Muzzles)
                InstantiateBullet(point, muzzle.position);
            PlayShotSound();
            yield return Wait.Seconds(m_bulletDelay);
        }
    }

    private void InstantiateBullet(Vector3 point, Vector3 muzzle)
    {
        if (Fx.Spawn(m_bulletPrefab, muzzle) is { } bullet)
        {
            bullet.SetSpeed(m_bulletSpeed);
            // The direction is taken from each muzzle separately, so the streams meet at the
            // point.
            bullet.Action(Instigator!, point - muzzle, OnBulletHit, m_callbacks.OnPass);
        }
        else if (Fx.Spawn(m_missilePrefab, muzzle) is { } missile)
        {
            missile.SetSpeed(m_bulletSpeed);
            missile.Action(Instigator!, point, m_callbacks);
        }
    }

    private void OnBulletHit(Unit unit, FxBullet bullet, Component touched)
    {
        // A wall's cell is on no battlefield: it swallows these bullets without being hurt.
        if (unit.IsWall)
            bullet.OnConfirmedHit();
        if (unit.Battlefield is not { } field || field.GetAliveUnits(unit.Side).Count == 0)
            return;

        // In LeftBackRight a living front ship is passed over while the one behind it lives: the
        // hit goes unreported, nothing stops the bullet, and it flies on to the back.
        bool isMeantForBack = m_targetMode == TargetMode.LeftBackRight && unit is { IsDead: false, Cell.Position: BattlePos.Front }
            && field.GetCell(unit.Side, BattlePos.Back).IsLiving;
        if (!isMeantForBack)
            m_onBulletHit?.Invoke(unit, bullet, touched);
    }
}
