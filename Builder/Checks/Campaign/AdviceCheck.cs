/*
 * Reads the English texts line by line and picks out hints and mission descriptions by their keys.
 * A marked comment directly above such a line is split into wishes, which Check tests against the
 * ships that players can own and against the fleets that FindFleets gets for a hint. Without that
 * comment, a line whose wording matches Bringing is itself a fault, so advice in those words has
 * to be marked.
 */
using System.Text.RegularExpressions;

namespace Builder;

/// <summary>
/// Advice to bring something can be followed: a ship that players can own has it, and so has each fleet that is shown with the hint. What a
/// text means stands in a comment above it, as roles, conditions or actions: <c>// asks for Tank, Heal, Stun or Silence</c>.
/// </summary>
public sealed partial class AdviceCheck : IContentCheck
{
    private const string MARK = "// asks for ";

    public void Run(ContentBuild build)
    {
        HeroData[] ships = [.. HeroStorage.Instance.Items.Where(ship => ship.MatchmackingReady)];
        foreach (SourceFile file in build.Files($"{TextCompiler.FOLDER}/{Language.English.GetLanguageKey()}"))
        {
            string[] lines = file.Text.Split('\n');
            foreach ((int index, string line) in lines.Index().Where(line => Advising.IsMatch(line.Item)))
            {
                string above = index > 0 ? lines[index - 1].Trim() : "";
                // Only the line directly above counts. "Tank, Heal, Stun or Silence" becomes three
                // wishes, and either Stun or Silence fulfils the last.
                if (above.StartsWith(MARK, StringComparison.Ordinal))
                    Check(file.At(index + 1), line, above[MARK.Length..].Split(", "));
                else if (Bringing.Match(line) is { Success: true } words)
                    build.Report.Error(file.At(index + 1),
                        $"\"{words.Value.Trim()}\" needs a comment above it that names what is meant: \"{MARK}Silence\"");
            }
        }

        void Check(Place place, string line, string[] wishes)
        {
            // Empty for a mission's line, which is then tested against the ownable ships alone.
            HeroData?[][] fleets = [.. FindFleets(line)];
            foreach (string wish in wishes)
            {
                string[] names = wish.Split(" or ");
                if (!ships.Any(Has))
                    build.Report.Error(place, $"no ship that players can own has {wish}: advise something else");
                // However many fleets lack the wish, it is reported once.
                if (fleets.Any(fleet => !fleet.Any(Has)))
                    build.Report.Error(place, $"a fleet that is shown with this has no {wish}");

                bool Has(HeroData? ship) => ship != null && names.Any(name => ship.Role?.Name == name || Gives(ship, name));
            }
        }
    }

    /// <summary>
    /// From each entry of type Decks both fleets are taken, at index 0 and 1. One without a single
    /// ship is left out, since it would lack whatever is asked for.
    /// </summary>
    private static IEnumerable<HeroData?[]> FindFleets(string line) =>
        from entry in HintKey.Match(line) is { Success: true } key ? HintData.Get(int.Parse(key.Groups[1].Value))?.Entries ?? [] : []
        where entry.Type == HintEntryType.Decks
        from index in new[] { 0, 1 }
        let fleet = entry.GetDeck(index).Units.ToArray()
        where fleet.Any(ship => ship != null)
        select fleet;

    /// <summary>
    /// Goes through the actions of the ship's auto, active and passive abilities; the name must
    /// equal the kind that one of them adds or its action type, letter case included.
    /// </summary>
    private static bool Gives(HeroData ship, string name) =>
        ship.AutoAbilities.Concat(ship.ActiveAbilities).Select(id => (IAbilityData?)AbilityData.Get(id))
            .Concat(ship.PassiveAbilities.Select(PassiveAbilityData.Get)).OfType<IAbilityData>()
            .SelectMany(ability => ability.ActionSequences).SelectMany(sequence => sequence.Actions)
            .Any(action => action.AddedKind()?.ToString() == name || action.Type.ToString() == name);

    [GeneratedRegex(@"^(?:hint_\d+_text_|mission_\d+_desc_)")] private static partial Regex Advising { get; }
    [GeneratedRegex(@"^hint_(\d+)_")] private static partial Regex HintKey { get; }

    [GeneratedRegex(@"\b(?:[Bb]ring|[Ss]ave|[Kk]eep|[Tt]ake|[Pp]ut) (?:an? |some|who|those who)"
        + @"|\b(?:[Ww]akes?|[Cc]lean\w*|[Ww]hoever can)\b")]
    private static partial Regex Bringing { get; }
}
