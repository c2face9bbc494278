namespace Game.Scene;

/// <summary>A lasting ray from the caster's charge point to its target.</summary>
public abstract class RayView(Beam logic) : EffectConditionView<FxVoidRay>(logic)
{
    protected abstract FxVoidRay? Template { get; }

    protected override FxVoidRay? Create()
    {
        if (logic.Caster.LiveBody?.ChargePoint is not { } origin || logic.Target.LiveBody is not { } target)
            return null;

        FxVoidRay? ray = Fx.Spawn(Template);
        ray?.Action(logic.Caster, origin, target);
        return ray;
    }

    protected override void Remove(FxVoidRay effect) => effect.DestroyEffect();
}

/// <summary>A ray that grows with its damage. The condition may bring an effect of its own.</summary>
public sealed class VoidRayView(VoidRay logic) : RayView(logic)
{
    protected override FxVoidRay? Template => logic.Effect.Alive()?.Get<FxVoidRay>() ?? Settings.VoidRayPrefab;

    public bool CanDamage() => Effect is { CanDamage: true };

    public override void OnFrameUpdate() => Effect?.SetPower01(logic.DamageNormalized);
}

/// <summary>A draining ray that never grows.</summary>
public sealed class AxePassiveView(AxePassiveRay logic) : RayView(logic)
{
    protected override FxVoidRay? Template => Settings.AxePassivePrefab;
}
