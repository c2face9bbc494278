// Shell: every kind with its own arguments. Only kinds that act by their presence are built.
namespace Game.Battle;

/// <summary>Builds the condition that an ability action adds.</summary>
public static class ConditionFactory
{
    /// <summary>Null when the action adds nothing. The caller has rolled its chance and sets the flags of text and effect.</summary>
    public static ConditionBase? Create(AbilityAction action, Unit caster, Unit target, AbilityBase ability)
    {
        float duration = action.TryGetFloat(AbilityAction.Params.Type.ConditionDuration, caster, target, ability);
        return (ConditionType)action.GetConditionType() switch
        {
            ConditionType.Stun => new Stun(duration),
            ConditionType.Invulnerability => new Invulnerability(duration, ability.Type, ability.Index),
            ConditionType.TemplarPerk => new TemplarPerk(duration),
            ConditionType.PhoenixPerk => new PhoenixPerk(duration),
            var type and (ConditionType.Silence or ConditionType.Provocation or ConditionType.Invisibility or ConditionType.TeutonicShield)
                => new Marker(type, duration),
            _ => null,
        };
    }

    private sealed class Marker(ConditionType type, float duration) : ConditionBase(type, duration);
}
