namespace Game.Scene;

/// <summary>A light that changes with its ship's wounds, and a second one once the perk has saved the ship.</summary>
public sealed class TemplarPerkView(TemplarPerk logic) : EffectConditionView<FxScaleByCondition>(logic)
{
    private SceneObject? m_used;

    private bool IsVariant => logic.Caster.HasTag(UnitTags.Type.TemplarAe);

    public override void OnUse(Unit caster, Unit target) =>
        m_used ??= Fx.SpawnUnder(IsVariant ? Settings.TemplarAePerkPrefab : Settings.TemplarPerkPrefab, logic.Caster.LiveBody?.Model);

    public override void OnEnd()
    {
        base.OnEnd();
        Fx.Remove(m_used);
        m_used = null;
    }

    protected override FxScaleByCondition? Create()
    {
        FxScaleByCondition? idle =
            Fx.SpawnUnder(IsVariant ? Settings.TemplarAePerkIdlePrefab : Settings.TemplarPerkIdlePrefab, logic.Caster.LiveBody?.Model);
        idle?.Action(logic.Caster);
        return idle;
    }
}
