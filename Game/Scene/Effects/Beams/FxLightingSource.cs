/*
 * Contacts keep m_unitsInRange up to date, and OnFrame moves the ball and calls TryHit when the
 * delay has passed. TryHit picks one unit and spawns a FxLighting at it, which carries the
 * handlers given to Action. Action has to come before the first contact, because units that enter
 * while there is no instigator are not listed.
 */
namespace Game.Scene;

/// <summary>A ball that drifts forward and now and then throws a bolt at an enemy ship or wall within its reach.</summary>
public sealed class FxLightingSource : ColliderOwner
{
    private const int MOST_CANDIDATES = 4;

    private readonly List<Unit> m_unitsInRange = [];

    [Serialize] private FxLighting? m_lightingPrefab;
    [Serialize] private float m_defaultMinDelay = 0.4f;
    [Serialize] private float m_lightingSpeed = 80;
    [Serialize] private int m_defaultHitCount = 3;
    [Serialize] private float m_defaultSpeed = 40;

    private Unit? m_instigator;
    private Unit? m_currentTarget;
    private Action<Unit>? m_onHit;
    private Action<Unit>? m_onPass;
    private float m_speed;
    private float m_minDelay;
    private float m_currentDelay;
    private int m_hitCount;

    public void SetDefaultParams()
    {
        m_speed = m_defaultSpeed;
        m_hitCount = m_defaultHitCount;
    }

    public void SetSpeed(float value)
    {
        // The speed can be set only before Action; once there is an instigator the call is logged
        // and ignored.
        if (value <= 0 || m_instigator != null)
            KzLog.Error("SetSpeed failed");
        else
            m_speed = value;
    }

    /// <summary>A count or a delay of 0 leaves the template's.</summary>
    public void Action(Unit instigator, int hitCount, float delay, Action<Unit>? onHit, Action<Unit>? onPass)
    {
        m_instigator = instigator;
        m_onHit = onHit;
        m_onPass = onPass;
        m_currentDelay = 0;
        m_hitCount = hitCount >= 1 ? hitCount : m_defaultHitCount;
        m_minDelay = delay > 0 ? delay : m_defaultMinDelay;
    }

    protected override void OnAwake()
    {
        SetDefaultParams();
        Collider.Alive()?.isTrigger = true;
    }

    protected override void OnFrame()
    {
        transform.Translate(Vector3.forward * (m_speed * Time.delta));
        m_currentDelay += Time.delta;
        // TryHit stands last because it spawns the bolt. If it fails, neither the time nor the
        // count changes, so it is tried again on the next frame.
        if (m_hitCount > 0 && m_currentDelay > m_minDelay && m_unitsInRange.Count > 0 && TryHit())
        {
            m_currentDelay = 0;
            m_hitCount--;
        }
    }

    protected override void OnTriggerEnter(TriggerEventData data)
    {
        // The Contains test keeps a unit that touches with several colliders from being listed
        // twice, which would double its chance and leave an entry behind after Remove.
        if (GetUnit(data) is { } unit && m_instigator != null && unit.Side != m_instigator.Side && !m_unitsInRange.Contains(unit))
            m_unitsInRange.Add(unit);
    }

    protected override void OnTriggerExit(TriggerEventData data)
    {
        if (GetUnit(data) is { } unit)
            m_unitsInRange.Remove(unit);
    }

    private static Unit? GetUnit(TriggerEventData data) => (Unit?)data.GetFirst<ShipView>()?.Ship ?? data.GetFirst<FxWall>()?.Unit;

    private bool TryHit()
    {
        // A unit can die or lose its cell with no exit event, so the list is cleaned here. The
        // code below relies on Cell not being null.
        m_unitsInRange.RemoveAll(static unit => unit.IsDead || unit.Cell == null);
        // With several units in range the cell struck last is left out: with A and B there, a bolt
        // at A is followed by one at B. With a single unit struck is null, which equals no
        // position, so the same one can be hit again.
        BattlePos? struck = m_unitsInRange.Count > 1 ? m_currentTarget?.Cell?.Position : null;
        List<Unit> candidates = [.. m_unitsInRange.Where(unit => unit.Cell!.Position != struck).Take(MOST_CANDIDATES)];
        if (candidates.Count == 0)
            return false;

        m_currentTarget = candidates[Fx.HitRandom.Next(candidates.Count)];
        if (Fx.Spawn(m_lightingPrefab, transform.position) is not { } bolt)
            return false;

        // Set before Action, which starts the flight. The hit count of 1 there makes the bolt end
        // at its target and not leap on.
        bolt.SetSpeed(m_lightingSpeed);
        bolt.Action(m_instigator!, m_currentTarget, m_currentTarget.Battlefield, 1, m_onHit, m_onPass);
        return true;
    }
}
