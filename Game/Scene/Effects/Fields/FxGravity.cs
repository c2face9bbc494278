/*
 * Draws in and tilts the ships of ShipsInRange every late frame, and counts the time until
 * Explode. The explosion reports the ships it caught through m_onExplode, then ReleaseAll sends
 * every held ship home and empties the list. A ship that leaves earlier goes home through
 * OnShipLeft, and OnDestroyed releases those still held. All these ways end in SendBack, which
 * decides whether a ship may be moved.
 */
namespace Game.Scene;

/// <summary>A field that pulls ships towards its centre and tilts them, until it blows up and lets them go back to their rows.</summary>
public sealed class FxGravity : FxZone
{
    [Serialize] private float m_speed = 1;
    [Serialize] private float m_maxDistance = 1;
    [Serialize] private float m_maxAngle = 45;
    [Serialize] private float m_moveBackTime = 0.3f;
    [Serialize] private float m_rotateBackTime = 0.3f;
    [Serialize] private Curve m_moveBackCurve = KzTween.EaseType.Linear;
    [Serialize] private Curve m_rotateBackCurve = KzTween.EaseType.Linear;
    [Serialize] private FxExplosion? m_explosionPrefab;
    [Serialize] private float m_explosionDelay = 3;

    private Action<Unit, ColliderOwner>? m_onExplode;
    private bool m_explode;
    private float m_time;

    public void Action(Action<Unit, ColliderOwner>? onExplode)
    {
        m_onExplode = onExplode;
        m_explode = false;
        m_time = 0;
    }

    protected override void OnLateFrame()
    {
        foreach (ShipView view in ShipsInRange)
        {
            if (IsMovable(view))
                Pull(view.transform);
        }

        m_time += Time.delta;
        // The flag allows one explosion for each Action, since the time keeps growing past the
        // delay.
        if (m_time > m_explosionDelay && !m_explode)
            Explode();
    }

    protected override void OnShipLeft(ShipView view)
    {
        BattleSettings.RowShift rowShift = BattleSettings.Instance.RowShiftConfig;
        // A ship that leaves by itself returns with the common row shift timing; m_moveBackTime
        // and its curve serve only ReleaseAll.
        SendBack(view, rowShift.RowShiftTime, rowShift.RowShiftEaseCurve);
    }

    protected override void OnDestroyed() => ReleaseAll();

    /// <summary>
    /// Comparing with false also rules out a view without a ship, where HasTag yields null.
    /// </summary>
    private static bool IsMovable(ShipView view) => view && view.Ship?.HasTag(UnitTags.Type.IgnoreFxGravity) == false;

    private void Pull(Transform ship)
    {
        Quaternion level = ship.parent?.rotation ?? Quaternion.identity;
        Vector3 toCentre = transform.position - ship.position;
        // Ships nearer than m_maxDistance are no longer drawn in, only tilted.
        if (toCentre.length > m_maxDistance)
            ship.Translate(level * toCentre.normalized * (m_speed * Time.delta));

        // The tilt is greatest within m_maxDistance and falls off with distance beyond it: with an
        // angle of 45 and a maximum distance of 1, a ship level with the centre and 3 away leans
        // by 15 degrees. A reach of 0 would divide by zero.
        float reach = Math.Max(m_maxDistance, toCentre.length);
        if (reach == 0)
            return;

        Vector3 axis = level * Vector3.Cross((ship.position - transform.position).normalized, Vector3.up);
        Quaternion tilted = level * Quaternion.Euler(axis * (m_maxAngle * m_maxDistance / reach));
        // Closes only a share of the remaining angle each frame, so the ship leans over gradually.
        ship.rotation = Quaternion.Lerp(ship.rotation, tilted, Time.delta);
    }

    private void Explode()
    {
        // Set before the spawn, so a field that gets no blast tries once and then goes on pulling.
        m_explode = true;
        if (Fx.Spawn(m_explosionPrefab, transform.position, transform.rotation) is not { } blast)
            return;

        // ReleaseAll below empties ShipsInRange, so the callback needs its own copy whenever it
        // comes. Only ships held at this moment are reported, and views destroyed since are
        // skipped.
        List<ShipView> caught = [.. ShipsInRange];
        blast.transform.localScale = transform.worldScale;
        blast.Explode(found =>
        {
            foreach (Collider collider in found)
            {
                if (caught.Find(view => view && view.Collider == collider)?.Ship is { } ship)
                    m_onExplode?.Invoke(ship, this);
            }
        });
        Collider.Alive()?.enabled = false;
        ReleaseAll();
    }

    private void ReleaseAll()
    {
        ShipsInRange.ForEach(view => SendBack(view, m_moveBackTime, m_moveBackCurve));
        // An empty list makes a later call from OnDestroyed do nothing, so no ship is sent back
        // twice.
        ShipsInRange.Clear();
    }

    private void SendBack(ShipView view, float time, Curve? ease)
    {
        // A ship with a MoveEffect is already being moved by something else, and these tweens
        // would compete with it.
        if (!IsMovable(view) || view.MoveEffect)
            return;

        KzTween.RotateTo(view.transform, Vector3.zero, m_rotateBackTime, 0, false, Space.Local, m_rotateBackCurve);
        // The place is local to the ship's parent: no rotation, and RowShift along its forward
        // axis.
        KzTween.MoveTo(view.transform, Vector3.forward * view.RowShift, time, 0, false, Space.Local, ease, null, null);
    }
}
