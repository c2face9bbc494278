/*
 * Gathers the conditions that the sample mob's auto abilities add, and compares them with every
 * kind in ConditionBase.Kinds; without the mob nothing is checked.
 */
namespace Builder;

/// <summary>The sample mob has an ability for every kind of condition.</summary>
public sealed class ConditionSamplesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        if (UnitDataBase.Get(ConditionSamples.MOB_ID) is not { } mob)
            return;

        var added = mob.AutoAbilities.Select(AbilityData.Get).OfType<AbilityData>()
            .SelectMany(ability => ability.AllActions()).Select(action => action.AddedKind()).ToHashSet();
        foreach (ConditionType kind in ConditionBase.Kinds)
        {
            // A kind without a class of its own name falls back to the enum, so the error still
            // has a type to point to.
            Type type = typeof(ConditionBase).Assembly.GetType($"{typeof(ConditionBase).Namespace}.{kind}") ?? typeof(ConditionType);
            if (ConditionKind.Find(kind) is not { Sample: var sample })
                build.Report.Error(CodeIndex.PlaceOf(type),
                    $"nothing says what {kind} is: give its class a static Kind, as {nameof(Might)} has");
            else if (!added.Contains(sample.Given))
                build.Error(mob, $"there is no test ability for {kind}, though its {nameof(ConditionKind)} has a sample");
        }
    }
}
