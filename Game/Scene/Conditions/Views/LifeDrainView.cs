namespace Game.Scene;

/// <summary>The beam of either kind of drain, with its teeth in the target and a glow where it arrives.</summary>
public sealed class LifeDrainView(Beam logic) : EffectConditionView<FxVampire>(logic)
{
    private FxParticles? m_source;

    public override void OnEnd()
    {
        base.OnEnd();
        m_source.Alive()?.DestroyEffect();
        m_source = null;
    }

    protected override FxVampire? Create()
    {
        if (logic.Caster.LiveBody?.ChargePoint is not { } origin || logic.Target.LiveBody is not { } target)
            return null;

        m_source ??= Fx.SpawnUnder(Settings.LifeDrainSourcePrefab, origin);
        FxVampire? drain = Fx.Spawn(Settings.LifeDrainPrefab);
        drain?.Action(logic.Caster, origin, target.transform);
        return drain;
    }

    protected override void Remove(FxVampire effect) => effect.DestroyEffect();
}
