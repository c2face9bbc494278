namespace Game.Scene;

/// <summary>A bubble that dims as it is used up.</summary>
public sealed class BearShieldView(BearShield logic) : EffectConditionView<FxBearShield>(logic)
{
    public override void OnFrameUpdate() => Effect?.SetDurability01(logic.Health01);

    protected override FxBearShield? Create() => Fx.SpawnUnder(Settings.BearShield, logic.Caster.LiveBody?.transform);

    protected override void Remove(FxBearShield effect) => effect.DestroyEffect();
}
