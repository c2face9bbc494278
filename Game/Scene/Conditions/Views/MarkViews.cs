namespace Game.Scene;

/// <summary>Any effect that rides on a ship in its own size.</summary>
public sealed class ShipConditionView(ConditionBase logic, SceneObject? effectPrefab, Unit target) : EffectConditionView<SceneObject>(logic)
{
    protected override SceneObject? Create() => Fx.Attach(effectPrefab, target.LiveBody?.Model);
}

/// <summary>The extra shots that a ship holds ready.</summary>
public sealed class GrizzlyBuffView(GrizzlyBuff logic) : EffectConditionView<SceneObject>(logic)
{
    protected override SceneObject? Create() => Fx.SpawnUnder(Settings.GrizzlyPassivePrefab, logic.Caster.LiveBody?.transform);
}

/// <summary>The mark on the ship that broke a bear's shield.</summary>
public sealed class BearCritDebuffView(BearCritDebuff logic) : EffectConditionView<FxBearCritDebuff>(logic)
{
    protected override FxBearCritDebuff? Create() => Fx.SpawnUnder(Settings.BearCritDebuff, logic.Target.LiveBody?.transform);
}

/// <summary>The mark on a ship whose charge a plague slows.</summary>
public sealed class PlagueSlowChargeView(PlagueSlowCharge logic) : EffectConditionView<SceneObject>(logic)
{
    protected override SceneObject? Create()
    {
        SceneObject? effect = Fx.SpawnUnder(Settings.PlagueSlowChargePrefab, GetCarrier(logic));
        effect?.Get<LifeTime>()?.Reset(logic.Duration);
        return effect;
    }

    /// <summary>One kind of caster slows without a mark.</summary>
    internal static Transform? GetCarrier(SlowCharge slow) =>
        slow.Caster.HasTag(UnitTags.Type.WakizashiAe) ? null : slow.Target.LiveBody?.transform;
}

/// <summary>The snow on a ship whose charge the winter slows.</summary>
public sealed class ObjectNY18SlowChargeView(ObjectNY18SlowCharge logic) : EffectConditionView<FxParticles>(logic)
{
    protected override FxParticles? Create() => Fx.SpawnUnder(Settings.ObjectNY18SlowChargePrefab, PlagueSlowChargeView.GetCarrier(logic));

    protected override void Remove(FxParticles effect) => effect.DestroyEffect();
}
