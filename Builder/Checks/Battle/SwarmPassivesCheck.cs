namespace Builder;

/// <summary>The triggered passives of a swarm run to their end within the event that triggers them, so they cannot wait.</summary>
public sealed class SwarmPassivesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        IEnumerable<PassiveAbilityData> passives = Checked.Units
            .Where(unit => unit.TagsEnum.Has(UnitTags.Type.BlackSwarm))
            .SelectMany(unit => unit.PassiveAbilities)
            .Distinct()
            .Select(PassiveAbilityData.Get)
            .OfType<PassiveAbilityData>();
        foreach (PassiveAbilityData passive in passives.Where(passive => passive.ActionSequences.Any(Waits)))
            build.Error(passive, "a BlackSwarm unit has this passive, so its sequences can have no m_effect, Delay or Wait");
    }

    private static bool Waits(AbilityActionSequence sequence) =>
        sequence.Effect.Length > 0 || sequence.GetDelay(null, 1) > 0 || sequence.Actions.Any(action => action.Type == ActionType.Wait);
}
