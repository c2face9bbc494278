using static Tests.Records;
using Key = Game.Data.AbilityAction.Params.Type;

namespace Tests;

/// <summary>Base of the tests of conditions: gives them as an ability would, but at once, and ticks them by hand.</summary>
public abstract class ConditionTest : BattleTest
{
    protected const string FOUR = "Dummy,Dummy,Dummy,Dummy";

    protected static AbilityAction Adding(ConditionType kind, double seconds, double value, params (Key Key, double Value)[] parameters)
    {
        (Key Key, double Value)[] all = [(Key.ConditionDuration, seconds), .. parameters];
        return Fill(Fleets.Condition(kind, seconds, $"{value}"), new
        {
            m_params = new { m_keys = all.Select(pair => pair.Key), m_values = all.Select(pair => $"{pair.Value}") },
        });
    }

    protected static (Key, double) Every(double seconds) => (Key.ConditionFixedTickTime, seconds);

    protected static void Offer(
        Unit caster, Unit target, ConditionType kind, double seconds, double value = 0, params (Key, double)[] parameters) =>
        Offer(caster, target, Adding(kind, seconds, value, parameters));

    protected static void Offer(Unit caster, Unit target, AbilityAction action)
    {
        if (ConditionFactory.Create(action, caster, target, caster.ActiveAbility!) is { } condition)
            target.Conditions.Add(condition, caster, UnitActionCause.ActiveAbility);
    }

    /// <summary>Ticks in whole steps, so that a period of the same length fires exactly once in each.</summary>
    protected static void Tick(Unit unit, int times = 1, float step = 1)
    {
        for (int i = 0; i < times; i++)
            unit.Conditions.Tick(ConditionTickType.EveryFrame, step);
    }

    protected static void AddTagged(string name, params UnitTags.Type[] tags) => Fleets.AddShip(name, new { m_tagsEnum = Tagged(tags) });

    protected static ConditionType[] Held(Unit unit) => [.. unit.Conditions.Entries.ToArray().Select(entry => entry.Condition.Type)];

    /// <summary>What a hit costs the ship in health and shield.</summary>
    protected static long Cost(Unit unit, Action hit)
    {
        long before = Lost(unit);
        hit();
        return Lost(unit) - before;
    }
}
