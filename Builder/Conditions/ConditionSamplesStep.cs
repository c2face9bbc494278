/*
 * Generates content for testing conditions: a table with one ability per sample, their English
 * names, and a mob that carries all of them. Run emits four entries with the sparring table as
 * their origin, and WriteAbility and WriteName turn one sample into its piece of text. The ability
 * ids tie the entries together, so the table, the names and the mob's list must come from the same
 * samples.
 */
using Key = Game.Data.AbilityAction.Params.Type;
using static System.FormattableString;

namespace Builder;

/// <summary>Makes an ability of every row of <see cref="ConditionSamples"/>, and the mob that fires them all.</summary>
public sealed class ConditionSamplesStep : IBuildStep
{
    public const string SPARRING_SHIPS = "data/mob_data/sparring.table";

    public void Run(ContentBuild build)
    {
        // The mob is a copy of the sparring ship, so content without that has no samples.
        if (build.Find(SPARRING_SHIPS) is not { } origin)
            return;

        IReadOnlyList<ConditionSample> samples = ConditionSamples.All;
        build.Emit("data/ability_data/condition_samples.table", string.Join('\n', samples.Select(WriteAbility)), origin);
        build.Emit("texts/en/abilities/condition_samples.txt", string.Join('\n', samples.Select(WriteName)), origin);
        build.Emit("texts/en/mobs/condition_samples.txt", $"mob_{ConditionSamples.MOB_ID}_name_0\tSampler", origin);
        // The new mob takes everything from the sparring mob except its id and its auto abilities.
        build.Emit("data/mob_data/condition_samples.table", $"""
            - $like: {ConditionSamples.SPARRING_MOB_ID}
              m_id: {ConditionSamples.MOB_ID}
              m_autoAbilities: {string.Join(", ", samples.Select(sample => sample.AbilityId))}
            """, origin);
    }

    /// <summary>
    /// A tab separates the key from the text.
    /// </summary>
    private static string WriteName(ConditionSample sample) => $"ability_{sample.AbilityId}_name_0\t{sample.Kind} sample";

    private static string WriteAbility(ConditionSample sample)
    {
        // Invariant writes 1.5 with a point even where the system's culture uses a comma. The
        // duration is always the first parameter.
        List<(Key Key, string Formula)> parameters = [(Key.ConditionDuration, Invariant($"{sample.Duration}")), .. sample.Parameters];
        // A tick time of 0 or less leaves the key out altogether instead of writing a zero.
        if (sample.FixedTickTime > 0)
            parameters.Add((Key.ConditionFixedTickTime, Invariant($"{sample.FixedTickTime}")));

        (ActionSide side, ActionTarget target) = sample.Aim switch
        {
            SampleAim.Self => (ActionSide.Self, ActionTarget.Default),
            SampleAim.AllEnemies => (ActionSide.Enemy, ActionTarget.All),
            SampleAim.OtherAllies => (ActionSide.Ally, ActionTarget.AllExceptCaster),
            _ => (ActionSide.Cursor, ActionTarget.All),
        };

        // Keys and values are joined from the same list, so the first key belongs to the first
        // value: a duration, one parameter and a tick time give three of each. Aims that the
        // switch above doesn't name have become Cursor and All by now.
        return Invariant($"""
            - m_id: {sample.AbilityId}
              m_firstChargeTime: 1
              m_chargeTime: {ConditionSamples.CHARGE_TIME}
              m_actionSequences:
                - m_actions:
                    - m_expression: "[atk]"
                    - m_type: ConditionAdd
                      m_side: {side}
                      m_target: {target}
                      m_expression: "{sample.Formula}"
                      m_floatParams: {(int)sample.Given}
                      m_params.m_keys: {string.Join(", ", parameters.Select(parameter => parameter.Key))}
                      m_params.m_values: {string.Join(", ", parameters.Select(parameter => $"\"{parameter.Formula}\""))}
            """);
    }
}
