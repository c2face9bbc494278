using System.Numerics;

namespace Game.Battle;

/// <summary>A condition whose strength is one number. Of two, the one that gives more per second stays; a tie refreshes.</summary>
public abstract class ValueCondition<T> : ConditionBase where T : INumber<T>
{
    protected T m_value;

    /// <summary>With a name in <paramref name="checkedAs"/>, a negative value is refused under that name.</summary>
    protected ValueCondition(
        string? checkedAs,
        T value,
        float duration,
        AbilityType abilityType,
        int abilityIndex,
        float fixedTickTime = 0,
        ActionGroup? actionGroup = null)
        : base(duration, fixedTickTime, abilityType, abilityIndex, actionGroup)
    {
        if (checkedAs != null && value < T.Zero)
            throw new ArgumentException($"{checkedAs}.Ctor() - Invalid value = {value}");

        m_value = value;
    }

    public virtual T Value => m_value;

    /// <summary>What is divided by the duration when two of a kind are compared.</summary>
    protected virtual T RatedValue => m_value;

    private float Rate => float.CreateTruncating(RatedValue) / Duration;

    protected override bool IsCurrentBetter(ConditionBase other) =>
        Duration != 0 && (other.Duration == 0 || Rate > ((ValueCondition<T>)other).Rate);

    protected override void OnUpdate(ConditionBase other)
    {
        base.OnUpdate(other);
        m_value = Refreshed(ValueOf(other));
    }

    /// <summary>The value after a refresh by a newcomer of the offered value.</summary>
    protected virtual T Refreshed(T offered) => offered;

    /// <summary>The share of a total that one tick is due, in single precision.</summary>
    protected float Spread(T total, float deltaTime) => deltaTime / Duration * float.CreateTruncating(total);

    protected static T ValueOf(ConditionBase other) => ((ValueCondition<T>)other).m_value;
}
