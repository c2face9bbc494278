/*
 * Does its whole work in one tick and then stops, so a longer duration brings no second cleanse.
 * OnTick asks for IgnoreZealot first and, if it is absent, lets Cleanse walk the fixed list of
 * types.
 */
namespace Game.Battle;

/// <summary>A cleanse: takes the debuffs off the ship in its first tick, and ends.</summary>
public sealed class ZealotNoDebuff(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.ZealotNoDebuff)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new ZealotNoDebuff(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 1)
        {
            Before = [(TrialRole.Foe, ConditionType.Curse)],
        },
    };

    /// <summary>
    /// Only these types are touched. IgniteAndBlockPassive is left out because OnTick treats it
    /// apart.
    /// </summary>
    private static readonly ConditionType[] s_cleansed =
    [
        ConditionType.Weakness, ConditionType.WeaknessActive, ConditionType.Stun, ConditionType.StunEnergy,
        ConditionType.StunActiveAbility, ConditionType.Silence, ConditionType.Curse, ConditionType.Ignite,
        ConditionType.IgniteSupportMultiple, ConditionType.TitanIgnite, ConditionType.GraniteIgnite, ConditionType.Provocation,
        ConditionType.HealDebuff, ConditionType.CritDebuff, ConditionType.CritDamageDebuff, ConditionType.DodgeDebuff,
        ConditionType.DamageResistDebuff, ConditionType.DamageDebuff, ConditionType.DamageOnActiveCast, ConditionType.StealingTrigger,
        ConditionType.Punishment, ConditionType.BearCritDebuff, ConditionType.KrisVirus, ConditionType.NyxDebuff,
        ConditionType.CutterVirus, ConditionType.ActiveSpeedDebuff, ConditionType.AutoSpeedDebuff, ConditionType.PassiveSpeedDebuff,
        ConditionType.StilettoVirus, ConditionType.LynxVirus, ConditionType.ZhenVirus, ConditionType.IgniteIncreaseDebuff,
    ];

    public override ConditionType Type => ConditionType.ZealotNoDebuff;

    protected override ConditionBase Recreate() => new ZealotNoDebuff(Duration, AbilityType, AbilityIndex);

    protected override void OnTick(Unit unit, float deltaTime)
    {
        ConditionManager conditions = unit.Conditions;
        if (!conditions.Has(ConditionType.IgnoreZealot))
            Cleanse(conditions);

        // The burn stays on the ship and only its hold on passive abilities is lifted, even under
        // IgnoreZealot. Without such a condition nothing is assigned.
        conditions.Get<IgniteAndBlockPassive>(ConditionType.IgniteAndBlockPassive)?.BlockPassive = false;
        // Comes last and without a condition, so the cleanse ends even when it was not allowed to
        // remove anything.
        Stop();
    }

    private static void Cleanse(ConditionManager conditions)
    {
        foreach (ConditionType type in s_cleansed)
        {
            // A type that is not on the ship gives null and is passed over. A KrisVirus with
            // UseOnDie set is reset instead of removed. The rest are removed by type, as a request
            // that BlockConditionRemove or BlockVirusRemove can refuse, unlike removal by
            // instance.
            ConditionBase? debuff = conditions.Get(type);
            if (debuff is KrisVirus { UseOnDie: true } breakout)
                breakout.ResetDebuff();
            else if (debuff != null)
                conditions.Remove(type, UnitActionCause.ActiveAbility);
        }
    }
}
