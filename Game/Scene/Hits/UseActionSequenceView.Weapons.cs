/*
 * Recognises what a spawned effect is and starts it with the sequence's numbers and the right hit
 * callback. Fire passes the components in turn to TrySetUp, which handles helpers itself and tries
 * the rest as projectile, beam and ship-bound effect; true ends the scan. A weapon is placed and
 * given its numbers before its Action call, and later contacts come back through the hit methods,
 * which fill m_cursorTargets. Aiming reads CursorPosition, which TurnCaster may move during the
 * scan, so the order of components matters.
 */
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Game.Scene;

// How each kind of weapon is placed, given the sequence's numbers, and wired to the hit rules.
public sealed partial class UseActionSequenceView
{
    private const float WALL_DISTANCE = 5;
    private const float SINGULARITY_DEPTH = 3;

    /// <summary>
    /// A missing Speed makes the whole sum null, so the modifier alone changes nothing. Speed 10
    /// with a modifier of 2 gives 12.
    /// </summary>
    private float? Speed =>
        GetParam(SequenceParam.Speed) + Sequence.GetModifier(SequenceParam.SpeedModifier, logic.Ability, AbilityModifierType.Speed);

    /// <summary>0 when the sequence names none, which leaves the template's.</summary>
    private int Count => (int)(Sequence.GetShotCount(logic.Ability) ?? 0);

    private float CountBonus => Sequence.GetModifier(SequenceParam.CountModifier, logic.Ability, AbilityModifierType.Count);

    /// <summary>The first component of a known kind decides what the effect is; false lets the scan go on.</summary>
    private bool TrySetUp(Component component, Muzzle muzzle)
    {
        switch (component)
        {
            // Transform and the two helpers below never decide what the effect is, so the scan
            // goes on past them.
            case Transform:
                return false;
            case TweenLookAtFlag:
                TurnCaster(muzzle.Ship);
                return false;
            case FxScaleByCondition scaled:
                scaled.Action(Caster);
                return false;
            // A link that shares its object with a laser launcher is left to TrySetUpBeam.
            // Otherwise a main link ends the scan, while a secondary one is started and leaves the
            // decision to the components after it.
            case FxLink link when !link.Get<FxLaserLauncher>():
                SetupFxLink(link, muzzle);
                return link.Main;
            default:
                return TrySetUpProjectile(component, muzzle) || TrySetUpBeam(component, muzzle) || TrySetUpOnShip(component, muzzle);
        }
    }

    private bool TrySetUpProjectile(Component component, Muzzle muzzle)
    {
        switch (component)
        {
            case FxBullet bullet:
                AimFrom(muzzle, bullet);
                GiveSpeed(bullet.SetSpeed);
                bullet.Action(Caster, CursorPosition - muzzle.Point.position, OnBulletHit, OnPass);
                return true;
            case FxGun gun:
                SetupGun(gun, muzzle);
                return true;
            // Matched by interface, so the placing call takes the component itself.
            case IFxMissile missile:
                Erect(muzzle, component);
                SetupFxMissile(missile);
                return true;
            // Spawners get no hit callback, so this branch reports no targets.
            case FxSpawners spawners:
                Erect(muzzle, spawners);
                spawners.SetCount(Count);
                spawners.Action();
                return true;
            case FxGrenadeLauncher launcher:
                AimFrom(muzzle, launcher);
                launcher.SetShots(Count);
                launcher.Action(Caster, CursorPosition, MissileCallbacks);
                return true;
            default:
                return false;
        }
    }

    private bool TrySetUpBeam(Component component, Muzzle muzzle)
    {
        // CursorTarget looks up the ship's current form at each read; one local keeps the check
        // and the uses below on the same ship.
        Ship? target = CursorTarget;
        // A launcher anywhere on the object takes precedence over the component being scanned,
        // whichever of the two comes first.
        switch (component.Get<FxLaserLauncher>() ?? component)
        {
            case FxLaserLauncher launcher:
                launcher.transform.position = CursorPosition;
                launcher.SetNumberOfShots(Count);
                launcher.Action(OnZoneHit);
                return true;
            // Must stand before the three cases it guards, which use the target without a check.
            // Returning true ends the scan, so the effect isn't treated as decoration and no
            // target is added.
            case FxLaser or FxLighting or FxStealing when target is not { Battlefield: not null, Body: not null }:
                Fx.Remove(component);
                return true;
            case FxLaser laser:
                AimFrom(muzzle, laser);
                laser.Action(Caster, muzzle.Point, target!.Body!.Model, unit => OnTouch(unit, laser), OnPass);
                return true;
            case FxDeathRay ray:
                SetupFxDeathRay(ray, muzzle);
                return true;
            case FxLighting bolt:
                AimFrom(muzzle, bolt);
                GiveSpeed(bolt.SetSpeed);
                // Each part is cut to a whole number before adding: no Count and a bonus of 2.7
                // give 1 + 2 = 3 strikes.
                int strikes = (int)(GetParam(SequenceParam.Count) ?? 1) + (int)CountBonus;
                bolt.Action(Caster, target!, target!.Battlefield, strikes, unit => OnTouch(unit, bolt), OnPass);
                return true;
            case FxLightingSource ball:
                AimFrom(muzzle, ball);
                GiveSpeed(ball.SetSpeed);
                // Here the sum is cut, and a missing Count is 0: 1.5 with a bonus of 0.5 gives 2
                // bolts.
                int bolts = (int)((GetParam(SequenceParam.Count) ?? 0) + CountBonus);
                ball.Action(Caster, bolts, GetParam(SequenceParam.Delay) ?? 0, unit => OnSphereHit(unit, ball), OnPass);
                return true;
            case FxStealing stealing:
                AimFrom(muzzle, stealing);
                stealing.Action(Caster, target!, unit => OnStealingHit(unit, stealing), OnPass);
                return true;
            default:
                return false;
        }
    }

    private bool TrySetUpOnShip(Component component, Muzzle muzzle)
    {
        switch (component)
        {
            case FxWall wall:
                SetupWall(wall, muzzle.Ship);
                return true;
            case FxSpikeRadar radar:
                radar.SetOwner(Caster);
                radar.SetOnHit(OnZoneHit);
                Fx.Stick(radar.transform, muzzle.Ship.transform);
                return true;
            case FxShipMove move:
                move.Action(muzzle.Ship);
                return true;
            // The shell takes no hit callback, so the aimed cells are reported here.
            case FxShipShell shell:
                AddAimedTargets();
                shell.Action(muzzle.Ship);
                return true;
            case FxMelee melee:
                Mount(melee, muzzle.Ship.Model, muzzle);
                melee.Action(Caster, unit => OnTouch(unit, melee));
                return true;
            case FxExplosion explosion:
                SetupFxExplosion(explosion, muzzle);
                return true;
            case FxPulsar pulsar:
                Mount(pulsar, muzzle.Point, muzzle);
                pulsar.Action(unit => OnPulsarHit(unit, pulsar));
                return true;
            default:
                return false;
        }
    }

    private void AimFrom(Muzzle muzzle, Component effect) => Place(effect.transform, muzzle.Point.position, TowardsAim(muzzle.Point));

    /// <summary>What starts on its target has no direction to it, and takes the caster's.</summary>
    private void Erect(Muzzle muzzle, Component effect) => Place(
        effect.transform, muzzle.Point.position, muzzle.Kind == AbilityEffectPos.Target
            ? muzzle.Ship.transform.rotation : TowardsAim(muzzle.Point));

    private static void Mount(Component effect, Transform parent, Muzzle muzzle)
    {
        // Comes first because localPosition is measured from the parent, which this call sets.
        Fx.Stick(effect.transform, parent);

        // A start point that is the ship itself would carry the ship's row shift into the offset.
        if (muzzle.Kind != AbilityEffectPos.Center)
            effect.transform.localPosition = muzzle.Point.localPosition;
    }

    /// <summary>
    /// Without a Speed the setter isn't called, and the weapon keeps the template's own.
    /// </summary>
    private void GiveSpeed(Action<float> setSpeed)
    {
        if (Speed is { } speed)
            setSpeed(speed);
    }

    private void SetupGun(FxGun gun, Muzzle muzzle)
    {
        // A gun stuck to a carrier stays where it is. Others take the muzzle's own rotation, not
        // the direction to the aim.
        if (!m_sticky)
            Place(gun.transform, muzzle.Point.position, muzzle.Point.rotation);

        switch (gun)
        {
            case FxMachineGun stream:
                GiveSpeed(stream.SetSpeed);
                stream.Action(Caster, CursorTarget, OnStreamHit);
                break;
            case FxMachineGun2 waves:
                GiveSpeed(waves.SetSpeed);
                waves.SetBulletCount(Count);
                waves.Action(Caster, CursorTarget, OnBulletHit, MissileCallbacks);
                break;
            // A barrage needs a target on a battlefield. Without one it falls to the default case
            // and is removed, and the scan still ends, since the caller returns true.
            case FxMachineGun3 barrage when CursorTarget is { Battlefield: { } field } target:
                barrage.SetCount(Count);
                barrage.Action(Caster, target, field, MissileCallbacks);
                break;
            default:
                Fx.Remove(gun);
                break;
        }
    }

    private void SetupFxMissile(IFxMissile missile)
    {
        // Defaults go in first, so that the sequence's speed, count and radius have the last word.
        missile.SetDefaultParams();
        GiveSpeed(missile.SetSpeed);
        missile.SetCount(Count);
        if (GetParam(SequenceParam.Radius) is { } radius)
            missile.SetExplosionRadius(radius);

        // A singularity missile ignores the aim and ends 3 units below the caster.
        Vector3 end = missile is FxSingularityMissile ? Caster.GetTransform()!.position + Vector3.down * SINGULARITY_DEPTH : CursorPosition;
        missile.Action(Caster, end, MissileCallbacks);
    }

    private void SetupFxLink(FxLink link, Muzzle muzzle)
    {
        link.transform.position = Vector3.zero;
        // Has to precede the search for ends below, which reads the cells that this call adds.
        if (link.Main)
            AddAimedTargets();

        if (CursorTarget is { } target)
        {
            link.Action(Caster, muzzle.Ship.transform, target.GetTransform());
            return;
        }

        // Reached only without a single aimed ship. The list is null if nothing was reported since
        // the rules last took it, and cells whose unit has no ship view are dropped.
        List<ShipView> ends = [.. (m_cursorTargets ?? []).Select(cell => cell.Current.Unit.Body).OfType<ShipView>()];
        if (ends.Count == 0)
            link.DestroyEffect();

        // The given link serves the first end and copies serve the others: three ends make one
        // link and two copies. With no ends the loop doesn't run.
        for (int i = 0; i < ends.Count; i++)
        {
            FxLink strand = i == 0 ? link : Fx.Spawn(link)!;
            if (GetParam(SequenceParam.LifeTime) is { } seconds)
                strand.SetLifeTime(seconds);
            // Only the first strand keeps its sound, so it isn't heard once for each target.
            if (i > 0)
                Fx.Silence(strand.obj);
            strand.Action(Caster, muzzle.Point, ends[i].Model);
        }
    }

    private void SetupFxDeathRay(FxDeathRay ray, Muzzle muzzle)
    {
        // A ray with StickAndLookAtTarget isn't placed here and keeps its spawned position.
        if (!ray.StickAndLookAtTarget)
            AimFrom(muzzle, ray);
        ray.Action(Caster, unit => OnDeathRayHit(unit, ray), OnPass);
    }

    private void SetupWall(FxWall wall, ShipView view)
    {
        // Measured from the front position of the caster's side, not from the caster's cell, so a
        // ship at the back raises its wall just as far forward.
        Vector3 front = Caster.Battlefield!.View.GetPosition(Caster.Side, BattlePos.Front);
        Place(wall.transform, front + view.transform.forward * WALL_DISTANCE,
            Quaternion.Euler(0, Caster.Side == BattleSide.Agressor ? 0 : 180, 0));
        wall.SetOwner(view.Ship!, logic.Ability);
    }

    private void SetupFxExplosion(FxExplosion explosion, Muzzle muzzle)
    {
        // Aiming at all cells may leave no single target, and the muzzle then falls back to the
        // caster's own transform. The blast therefore goes to CursorPosition, which OnInit put at
        // the middle of the side.
        bool coversSide =
            AutoTarget == ActionTarget.AllCells && Sequence is { HitType: SequenceHitType.HitAll, EffectPos: AbilityEffectPos.Target };
        if (m_sticky)
            explosion.transform.localPosition = muzzle.Point.localPosition;
        else
            explosion.transform.position = coversSide ? CursorPosition : muzzle.Point.position;

        explosion.SetRadius(GetParam(SequenceParam.Radius) ?? 0);
        // Position and radius must be set by now, as the blast is what yields the colliders that
        // OnExplosionHit turns into targets.
        explosion.Explode(OnExplosionHit);
    }
}
