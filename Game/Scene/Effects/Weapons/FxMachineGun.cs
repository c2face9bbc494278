/*
 * OnWake fills a ring of inactive bullets, and Action names the caster, the target and the hit
 * handler. From then on OnFrame takes the next bullet and the next muzzle whenever the interval is
 * full, a round is active and Aim succeeds. A bullet whose LifeTime runs out is switched off
 * instead of destroyed, so that Fire can use it again; OnDestroy has to undo that arrangement.
 */
namespace Game.Scene;

/// <summary>A steady stream of pooled bullets from its muzzles in turn, until it is destroyed.</summary>
public sealed class FxMachineGun : FxGun
{
    private readonly List<FxBullet> m_bullets = [];

    [Serialize] private FxBullet? m_bulletPrefab;
    [Serialize] private float m_shootDelay = 0.3f;
    [Serialize] private int m_maxBullets = 10;
    [Serialize] private bool m_isAimingRequired;
    [Serialize] private Transform? m_muzzlesRoot;
    [Serialize] private BattlePos m_defaultTargetPosition = BattlePos.Back;

    private BulletHitHandler? m_onHit;
    private BattlePos m_currentTargetPos;
    private int m_shots;

    public override float ShotInterval => m_shootDelay;

    /// <summary>Lasts only until each bullet is fired, which gives it back the speed of its template.</summary>
    public void SetSpeed(float value) => m_bullets.ForEach(bullet => bullet.SetSpeed(value));

    public void Action(Unit instigator, Unit? target, BulletHitHandler? onHit)
    {
        Instigator = instigator;
        Target = target;
        m_onHit = onHit;
        BattlePos position = m_defaultTargetPosition;
        // Instigator must be set by now, as GetTarget looks at its enemies. From Back the search
        // goes on to Front, Right and Left; outside an active round it finds nobody and Target
        // stays null.
        for (int tries = 0; Target == null && tries < Battlefield.Width; tries++, position = DefaultSelection(position))
            Target = GetTarget(position)?.Ship;
    }

    protected override void OnWake()
    {
        // Without a prefab the loop ends at once, the pool stays empty and OnFrame fires nothing.
        for (int i = 0; i < m_maxBullets && Fx.Spawn(m_bulletPrefab) is { } bullet; i++)
        {
            bullet.transform.localScale = transform.worldScale;
            bullet.obj.SetActive(false);
            bullet.GetOrAdd<LifeTime>().IsDestroyAllowed = () =>
            {
                bullet.obj.SetActive(false);
                return false;
            };
            m_bullets.Add(bullet);
        }
    }

    protected override void OnFrame()
    {
        // IsDue comes first so that the clock runs even when no shot is possible; a shot that
        // fails the later tests is dropped, not saved up. Both indices use the same shot number,
        // since the increment comes last: number 11 with ten bullets and three muzzles takes
        // bullet 1 and muzzle 2.
        if (IsDue(m_shootDelay) && ActiveBattle != null && Muzzles.Count > 0 && m_bullets.Count > 0 && Aim())
            Fire(m_bullets[m_shots % m_bullets.Count], Muzzles[m_shots++ % Muzzles.Count]);
    }

    protected override void OnDestroy()
    {
        foreach (FxBullet bullet in m_bullets.Where(bullet => bullet))
        {
            // A bullet in flight gets its normal end back and is destroyed when its time is up. An
            // inactive one no longer counts its time, so it must be destroyed here.
            if (bullet.obj.activeSelf)
                bullet.Get<LifeTime>()!.IsDestroyAllowed = null;
            else
                Destroy(bullet.obj);
        }
    }

    private static BattlePos DefaultSelection(BattlePos position) => position switch
    {
        BattlePos.Front => BattlePos.Right,
        BattlePos.Right => BattlePos.Left,
        BattlePos.Left => BattlePos.Back,
        _ => BattlePos.Front,
    };

    /// <summary>
    /// A dead target sends the aim on from the last position, a living one holds it at its own
    /// cell. Without a target that has a cell, the caster's own position is used on the other side.
    /// </summary>
    private BattlePos GetNextPosition(BattlePos position) => Target switch
    {
        { Cell: not null, IsDead: true } => DefaultSelection(position),
        { Cell: { } cell } => cell.Position,
        _ => Instigator?.Cell?.Position ?? m_defaultTargetPosition,
    };

    /// <summary>False when there is nobody to turn the muzzles to.</summary>
    private bool Aim()
    {
        if (!m_isAimingRequired || !m_muzzlesRoot)
            return true;

        for (int tries = 0; tries < Battlefield.Width; tries++)
        {
            m_currentTargetPos = GetNextPosition(m_currentTargetPos);
            if (GetTargetInLane(m_currentTargetPos) is { } view)
            {
                m_muzzlesRoot.LookAt(view.Model.position);
                return true;
            }
        }

        return false;
    }

    private void Fire(FxBullet bullet, Transform muzzle)
    {
        if (!bullet || !muzzle)
            return;

        // A bullet that is still in flight must not sweep through ships on its way back to the muzzle.
        bullet.obj.SetActive(false);
        bullet.transform.position = muzzle.position;
        bullet.Reset();
        bullet.Get<LifeTime>()!.Reset();
        bullet.obj.SetActive(true);
        bullet.Action(Instigator!, muzzle.forward, m_onHit, null);
        PlayShotSound();
    }
}
