using System.Text.RegularExpressions;

namespace Builder;

/// <summary>
/// Each amount in an ability's text is one that a battle on the bare rules shows. The text takes it from the formulas of the record, and
/// what they come to is another matter: a poison may sleep for a while, and a fever grow with each ship that has it.
/// </summary>
public sealed partial class AbilityAmountsCheck : IContentCheck
{
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        foreach ((IAbilityData ability, TextLine text) in Checked.GetDescriptions(build))
        {
            if (text.Language != Language.English || !Amount.IsMatch(text.Value))
                continue;

            UnitDataBase? ship = Checked.FindOwner(ability);
            foreach ((int index, (double told, bool isShown)) in AbilityTrial.FindAmounts(ship, ability).Index())
            {
                if (!isShown && text.Value.Contains($"{{{index}}}"))
                    build.Report.Error(text.Place, $"no battle shows {told:0}, which {{{index}}} stands for: \"{text.Value}\"");
            }
        }
    }

    [GeneratedRegex(@"\{\d\}")] private static partial Regex Amount { get; }
}
