namespace Game.Battle;

/// <summary>A bonus that starts at 0 and grows by a fixed step with what happens to the unit.</summary>
public abstract class GrowingAura(AuraSource source, AuraParam param, float step, string effect) : ParamAura(source, param, 0)
{
    public string Effect => effect;

    /// <summary>The steps taken so far.</summary>
    public float AuraLevel { get; private set; }

    public void Tick(float times = 1)
    {
        Value += Math.Max(0, step) * times;
        AuraLevel += times;
    }
}

public sealed class OnDodgeIncreaseParam(AuraSource source, AuraParam param, float step, string effect)
    : GrowingAura(source, param, step, effect)
{
    public override AuraType Type => AuraType.OnDodgeIncreaseParam;
}

public sealed class OnDamageIncreaseParam(AuraSource source, AuraParam param, float step, string effect, float damagePerStep)
    : GrowingAura(source, param, step, effect)
{
    public override AuraType Type => AuraType.OnDamageIncreaseParam;

    /// <summary>The damage that one step takes.</summary>
    public float ValueCounter => damagePerStep;

    /// <summary>The damage gathered towards the next step.</summary>
    public double DamageCounter { get; set; }

    /// <summary>True when the aura has grown.</summary>
    public bool OnDamage(double damage)
    {
        DamageCounter += damage;
        if (damagePerStep <= 0 || DamageCounter < damagePerStep)
            return false;

        double steps = Math.Floor(DamageCounter / damagePerStep);
        DamageCounter -= steps * damagePerStep;
        Tick((float)steps);
        return true;
    }
}
