namespace Game.Battle;

/// <summary>An aura that changes one parameter of the unit it covers.</summary>
public abstract class ParamAura(AuraSource source, AuraParam param, float value) : AuraBase(source)
{
    public AuraParam Param => param;
    public float Value { get; protected set; } = Math.Max(0, value);

    /// <summary>What it adds to the parameter.</summary>
    public virtual float Bonus => Value;

    /// <summary>Whether two auras are of a kind of which one caster gives only one. Growing auras are, whatever their parameter.</summary>
    public bool IsSameKind(ParamAura other) => Type == other.Type && (this is GrowingAura || Param == other.Param);
}

public sealed class IncreaseParam(AuraSource source, AuraParam param, float value) : ParamAura(source, param, value)
{
    public override AuraType Type => AuraType.IncreaseParam;
}

public sealed class DecreaseParam(AuraSource source, AuraParam param, float value) : ParamAura(source, param, value)
{
    public override AuraType Type => AuraType.DecreaseParam;
    public override float Bonus => -Value;
}
