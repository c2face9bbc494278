using System.Globalization;
using System.Text.RegularExpressions;

namespace Builder;

/// <summary>
/// Each number that an ability's text writes out stands in its record: as seconds, a count, part of a formula or the share that a
/// percentage names. Players compare ships by these numbers, and records change more often than texts.
/// </summary>
public sealed partial class AbilityNumbersCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (IGrouping<IAbilityData, TextLine> texts in
            Checked.GetDescriptions(build).GroupBy(entry => entry.Ability, entry => entry.Text))
        {
            HashSet<double> known = ReadRecord(texts.Key);
            foreach (TextLine line in texts)
            {
                foreach (double number in Read(Placeholder.Replace(line.Value, ""))
                    .Where(number => !known.Contains(number) && !known.Contains(number / 100)))
                    build.Report.Error(line.Place, $"the record of ability {texts.Key.Id} has no {number}: \"{line.Value}\"");
            }
        }
    }

    /// <summary>Also of what it lends to its ship.</summary>
    private static HashSet<double> ReadRecord(IAbilityData ability) =>
    [
        .. from record in ability.ActionSequences.SelectMany(sequence => sequence.Actions).Select(action => action.AdditionalAbility)
               .OfType<IAbilityData>().Prepend(ability)
           from number in Read(AbilityCommands.Describe([record.Id.ToString(CultureInfo.InvariantCulture)]))
           select number,
    ];

    private static IEnumerable<double> Read(string text) =>
        Number.Matches(text).Select(match => double.Parse(match.Value.Replace(',', '.'), CultureInfo.InvariantCulture));

    [GeneratedRegex(@"\{\d+\}")] private static partial Regex Placeholder { get; }
    [GeneratedRegex(@"\d+([.,]\d+)?")] private static partial Regex Number { get; }
}
