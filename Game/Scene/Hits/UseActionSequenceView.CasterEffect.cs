/*
 * Shows the caster's part of a sequence and sees that its targets get reported.
 * OnCreateCasterEffect chooses between a spiral ship's own attack, a bare report of the aimed
 * cells, and Fire, which spawns the template. Fire applies the sequence's parameters, then offers
 * the components to TrySetUp until one claims the effect; if none does, the effect is placed as
 * decoration. ApplyParams must run before that scan, because it sets m_sticky, which the placing
 * code reads. UpdateTargets keeps the run waiting while m_triggerEffect exists.
 */
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Game.Scene;

// Making and placing the sequence's effect.
public sealed partial class UseActionSequenceView
{
    private const float TURN_TIME = 0.4f;

    /// <summary>
    /// The index is the rank that TurnCaster minimises, so an enemy in front is chosen before one
    /// at the back, left or right.
    /// </summary>
    private static readonly BattlePos[] s_lookOrder = [BattlePos.Front, BattlePos.Back, BattlePos.Left, BattlePos.Right];

    private bool m_sticky;

    private void OnCreateCasterEffect()
    {
        // The attack gets Report itself as its callback, so neither the side nor the hit type is
        // tested for what it touches.
        if (string.IsNullOrEmpty(Sequence.Effect) && logic.Ability.Type == AbilityType.Active
            && Caster.Body is ShipSpiralView spiral && CursorTarget is { } bitten)
            m_triggerEffect = spiral.Attack(bitten.Cell, Report);
        else if (string.IsNullOrEmpty(Sequence.Effect) || DataLoader.LoadAbilityEffect(Sequence.Effect) is not { } template)
            AddAimedTargets();
        else if (Caster.Body is { } view)
            Fire(template, view);
    }

    private void Fire(SceneObject template, ShipView view)
    {
        AbilityEffectPos effectPos = Sequence.GetRandomEffectPos();
        Transform start = GetEffectPoint(view, effectPos).Alive() ?? view.transform;
        // Stored before any set-up that may throw: Guard swallows the exception, and the run then
        // still waits for this object to go.
        SceneObject effect = m_triggerEffect = Fx.Spawn(template)!;
        ApplyParams(effect, view);

        var muzzle = new Muzzle(view, start, effectPos);
        // Works on a copy, since setting up a component may remove it from the effect.
        foreach (Component component in effect.components.ToArray())
        {
            if (TrySetUp(component, muzzle))
                return;
        }

        PlaceDecoration(effect.transform, start);
        if (effect.Get<FxGravity>() is { } gravity)
            gravity.Action(OnZoneHit);
        else
            AddAimedTargets();
    }

    /// <summary>
    /// Guns and rockets are told apart by powers of two: a value four times Gun1 gives Log2(4) = 2,
    /// hence GetGun(2). A null result makes Fire start from the ship's own transform.
    /// </summary>
    private Transform? GetEffectPoint(ShipView view, AbilityEffectPos effectPos) => effectPos switch
    {
        AbilityEffectPos.Charge => view.ChargePoint,
        AbilityEffectPos.Center => Sequence.HasParam(SequenceParam.Sticky) ? view.Model : view.transform,
        >= AbilityEffectPos.Gun1 and <= AbilityEffectPos.Gun4 =>
            view.Behaviour.Root.GetGun(int.Log2((int)effectPos / (int)AbilityEffectPos.Gun1)),
        >= AbilityEffectPos.Rocket1 and <= AbilityEffectPos.Rocket5 =>
            view.Behaviour.Root.GetRocket(int.Log2((int)effectPos / (int)AbilityEffectPos.Rocket1)),
        AbilityEffectPos.Target => CursorTarget?.GetTransform(),
        _ => Unknown(effectPos),
    };

    private static Transform? Unknown(AbilityEffectPos effectPos)
    {
        KzLog.Error($"Case for {effectPos} not implemented");
        return null;
    }

    private void ApplyParams(SceneObject effect, ShipView view)
    {
        effect.Get<HonorChargeFromAllies>()?.Ship = view.Ship;
        effect.transform.localScale = Vector3.one * (Caster.Data.EffectScale * (GetParam(SequenceParam.Scale) ?? 1));
        if (!effect.Get<LifeTime>())
            KzLog.Error($"{Sequence.Effect} has no LifeTime. FIX IT!");

        // An effect without a LifeTime was only logged above; it gets one here, so the conditions
        // below have something to act on.
        LifeTime life = effect.GetOrAdd<LifeTime>();
        if (GetParam(SequenceParam.LifeTime) is { } seconds)
            life.Reset(seconds);
        if (Sequence.HasParam(SequenceParam.DestroyOnCasterDeath))
            life.DestroyCondition = () => Caster.IsDead;
        if (Sequence.HasParam(SequenceParam.NoSound))
            Fx.Silence(effect);

        // StickySelf wins over Sticky. Sticky without an aimed ship finds no carrier, and the
        // effect counts as not sticky.
        Transform? carrier = Sequence.HasParam(SequenceParam.StickySelf) ? view.Model
            : Sequence.HasParam(SequenceParam.Sticky) ? CursorTarget?.GetTransform() : null;
        m_sticky = carrier;
        if (carrier)
            Fx.Stick(effect.transform, carrier);
    }

    /// <summary>Places an effect that has no weapon.</summary>
    private void PlaceDecoration(Transform effect, Transform start)
    {
        Transform? target = CursorTarget?.GetTransform();
        if (Sequence.EffectPos != AbilityEffectPos.Target)
        {
            if (!target)
                Place(effect, start.position, Quaternion.identity);
            else if (!m_sticky)
                Place(effect, start.position, Sequence.GetRandomEffectPos() == AbilityEffectPos.Center ? start.rotation
                    : TowardsAim(start));
        }
        else if (Sequence.AutoSide == ActionSide.Enemy || (Sequence.AutoSide == ActionSide.Ally && AutoTarget == ActionTarget.All))
        {
            // Uses the middle of the side's rows even when a single ship is aimed at, and leaves
            // the rotation alone.
            effect.position = GetCenter(SideCells);
        }
        else
        {
            Place(effect, target?.position ?? CursorPosition, target?.rotation ?? Quaternion.identity);
        }
    }

    /// <summary>Turns the caster to the enemy across from it, or else to the one that stands most in the way.</summary>
    private void TurnCaster(ShipView view)
    {
        // The same position scores -1 and beats every rank. A caster on the left facing enemies at
        // Front (0) and Left (-1) turns to Left; with only Back (1) and Right (3) it turns to
        // Back.
        Unit? facing = Caster.Battlefield!.GetAliveUnits(Caster.Side.Opposite())
            .Where(unit => unit.Body)
            .MinBy(unit => unit.Cell!.Position == Caster.Cell!.Position ? -1 : Array.IndexOf(s_lookOrder, unit.Cell.Position));
        // Moves the aim as well as the ship, so whatever is set up after this fires at the faced
        // enemy.
        if (CursorTarget != null && facing != null)
            CursorPosition = facing.GetWorldPosition();
        KzTween.LookAt(view.transform, CursorPosition, TURN_TIME);
    }

    private static void Place(Transform effect, Vector3 position, Quaternion rotation) =>
        (effect.position, effect.rotation) = (position, rotation);

    private Quaternion TowardsAim(Transform start) => Quaternion.LookRotation(CursorPosition - start.position);

    /// <summary>
    /// Null means the sequence doesn't name the parameter, which lets callers tell that from a
    /// given 0.
    /// </summary>
    private float? GetParam(SequenceParam param) => Sequence.TryGetParam(param, out float value) ? value : null;

    /// <summary>Where on its ship an effect starts.</summary>
    private readonly record struct Muzzle(ShipView Ship, Transform Point, AbilityEffectPos Kind);
}
