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
            if (ConditionSamples.All.FirstOrDefault(sample => sample.Kind == kind) is not { } sample || !added.Contains(sample.Given))
                build.Error(mob, $"there is no test ability for {kind}; it needs a row in {nameof(ConditionSamples)}");
        }
    }
}
