namespace Game.Scene;

// Which contacts are hits. The tests run in this order: side, dodge, invisibility, hit type. A refused contact leaves no trace.
public sealed partial class UseActionSequenceView
{
    private bool CanHit => Sequence.HitType switch
    {
        SequenceHitType.NoHit => false,
        SequenceHitType.HitFirst or SequenceHitType.HitAll or SequenceHitType.HitTarget => true,
        var other => throw BattleErrors.UnknownCase(other),
    };

    private MissileCallbacks MissileCallbacks => new(OnMissileHit, OnZoneHit, OnPass);

    private static bool IsInvisible(Unit unit) => unit.Conditions.Has(ConditionType.Invisibility);

    private bool PassesSide(BattleSide side) => Sequence.AutoSide switch
    {
        ActionSide.Enemy => side != Caster.Side,
        ActionSide.Ally => side == Caster.Side,
        _ => true,
    };

    /// <summary>Only a sequence that hits nothing but its target asks who was touched.</summary>
    private bool IsMeant(Unit unit) => Sequence.HitType != SequenceHitType.HitTarget || (unit == CursorTarget && !unit.IsDead);

    private void Report(Unit unit, ColliderOwner hitObject)
    {
        AddTarget(unit.Cell, hitObject is FxBullet
            ? Physics.contactPoint : (hitObject.Collider.Alive() ?? (Component)hitObject).transform.position);
        unit.Body?.OnHit(hitObject);
    }

    private void OnPass(Unit unit) => m_passedUnit = unit;

    private void OnBulletHit(Unit unit, FxBullet bullet, Component touched)
    {
        if (!PassesSide(unit.Side) || unit.TryDodge() || IsInvisible(unit) || !CanHit)
            return;

        if (IsMeant(unit) || (touched is FxWall && !unit.IsDead))
        {
            bullet.OnConfirmedHit();
            ReportBullet(unit, bullet);
        }
    }

    /// <summary>Nobody dodges a stream or hides from it, and it throws sparks even where it does no harm.</summary>
    private void OnStreamHit(Unit unit, FxBullet bullet, Component touched)
    {
        if (!PassesSide(unit.Side))
            return;

        bullet.OnConfirmedHit();
        if (CanHit && IsMeant(unit))
            ReportBullet(unit, bullet);
    }

    private void ReportBullet(Unit unit, FxBullet bullet)
    {
        Report(unit, bullet);
        if (Sequence.HitType != SequenceHitType.HitAll)
            bullet.StopBullet();
    }

    private void OnMissileHit(Unit unit, FxMissile missile)
    {
        if (PassesSide(unit.Side) && !unit.TryDodge() && CanHit)
            missile.ExplodeAtContact();
    }

    /// <summary>Blasts of missiles, launchers, gravity and radar hit whatever the hit type says.</summary>
    private void OnZoneHit(Unit unit, ColliderOwner zone)
    {
        if (PassesSide(unit.Side))
            Report(unit, zone);
    }

    /// <summary>Lasers, blades, lightning and pulses; true when it counted.</summary>
    private bool OnTouch(Unit unit, ColliderOwner weapon)
    {
        bool counts = PassesSide(unit.Side) && CanHit;
        if (counts)
            Report(unit, weapon);
        return counts;
    }

    private void OnSphereHit(Unit unit, FxLightingSource source)
    {
        if (!IsInvisible(unit))
            OnTouch(unit, source);
    }

    /// <summary>Either side counts: the way back reports the caster.</summary>
    private void OnStealingHit(Unit unit, FxStealing stealing)
    {
        if (CanHit)
            Report(unit, stealing);
    }

    private void OnPulsarHit(Unit unit, FxPulsar pulsar)
    {
        if (OnTouch(unit, pulsar))
            pulsar.OnConfirmedHit();
    }

    /// <summary>A wall in the way is always reported, and so mostly twice.</summary>
    private void OnDeathRayHit(Unit unit, FxDeathRay ray)
    {
        if (!PassesSide(unit.Side))
            return;

        if (unit.IsWall)
            Report(unit, ray);
        if (CanHit && IsMeant(unit))
            Report(unit, ray);
    }

    /// <summary>The ships show no reaction: there is no direction from which it came.</summary>
    private void OnExplosionHit(IReadOnlyList<Collider> colliders)
    {
        foreach (Collider collider in colliders)
        {
            if (collider.Get<ColliderEventListener>()?.GetFirst<ShipView>()?.Ship is { } ship && PassesSide(ship.Side) && CanHit)
                AddTarget(ship.Cell);
        }
    }
}
