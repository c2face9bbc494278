namespace Game.Scene;

/// <summary>The mark of a virus that is seen to fly from the ship that passed it on.</summary>
public abstract class JumpingVirusView(VirusCondition logic) : EffectConditionView<FxVirusMark>(logic)
{
    protected abstract FxVirusMark? Template { get; }

    public override void OnUse(Unit caster, Unit target)
    {
        if (caster != target && caster.GetTransform().Alive() is { } from && target.GetTransform().Alive() is { } to)
            Effect?.Jump(from.position, to);
    }

    protected override FxVirusMark? Create() => Fx.SpawnUnder(Template, logic.Target.LiveBody?.Model);

    protected override void Remove(FxVirusMark effect) => effect.DestroyEffect();
}

/// <summary>Shows only while the virus is awake.</summary>
public sealed class KrisVirusView(KrisVirus logic) : JumpingVirusView(logic)
{
    protected override FxVirusMark? Template => logic.UseDebuff ? Settings.KrisVirusPassivePrefab : null;
}

/// <summary>Shows for as long as the virus lasts.</summary>
public sealed class ZhenVirusView(ZhenVirus logic) : JumpingVirusView(logic)
{
    protected override FxVirusMark? Template => Settings.ZhenIgnitePassivePrefab;
}

/// <summary>A burst on the hull of the host each time the virus spreads.</summary>
public sealed class LynxIgniteView(LynxVirus logic) : ConditionBaseVirtualView(logic)
{
    public override void OnUse(Unit caster, Unit target) =>
        Fx.SpawnUnder(BattleSettings.Instance.LynxIgnitePassivePrefab, target.Body?.Model);
}

/// <summary>A burst at the place of the host each time the virus spreads.</summary>
public sealed class CutterVirusView(CutterVirus logic) : ConditionBaseVirtualView(logic)
{
    public override void OnUse(Unit caster, Unit target) =>
        Fx.SpawnUnder(BattleSettings.Instance.CutterVirusPassivePrefab, target.Body?.Model.parent);
}
