using System.Globalization;
using System.Text.RegularExpressions;
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Builder;

/// <summary>
/// "Every 12 s", "for 6 s" and "once a battle" in an ability's text are what a battle on the bare rules shows. English is enough: that the
/// other languages name the same numbers is checked elsewhere.
/// </summary>
public sealed partial class AbilityTimesCheck : IContentCheck
{
    /// <summary>A step or two pass between a full charge and its use.</summary>
    private const double TOLERANCE = 0.15;

    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        foreach ((IAbilityData ability, TextLine text) in Checked.GetDescriptions(build))
        {
            if (text.Language != Language.English)
                continue;

            foreach (string fault in FindFaults(text.Value, ability))
                build.Report.Error(text.Place, $"{fault}: \"{text.Value}\"");
        }
    }

    private static IEnumerable<string> FindFaults(string text, IAbilityData ability)
    {
        UnitDataBase? ship = Checked.FindOwner(ability);
        if (Interval.Match(text) is { Success: true } every)
        {
            double? shown = ship is null ? ability.ChargeTime : AbilityTrial.FindInterval(ship, ability);
            if (shown is not { } interval || !IsNear(interval, Seconds(every)))
                yield return FormattableString.Invariant($"in battle it comes every {shown:0.0} s");
        }

        double[] spans = [.. Span.Matches(text).Select(Seconds)];
        if (spans.Length > 0)
        {
            // How long a wall stands is known to the scene alone.
            double[] shown = [.. AbilityTrial.FindDurations(ship, ability), .. ability.ActionSequences.SelectMany(FindLifeTime)];
            foreach (double span in spans.Where(span => !shown.Any(duration => IsNear(duration, span))))
                yield return FormattableString.Invariant($"nothing of it lasts {span} s in battle, but {string.Join(", ", shown)} s");
        }

        if (Survival.Match(text) is { Success: true } once && ship is not null)
        {
            string shown = AbilityTrial.SurvivesInEachWave(ship) ? "wave" : "battle";
            if (once.Groups[1].Value != shown)
                yield return $"it happens once a {shown}";
        }
    }

    private static IEnumerable<double> FindLifeTime(AbilityActionSequence sequence) =>
        sequence.TryGetParam(SequenceParam.LifeTime, out float seconds) ? [seconds] : [];

    private static double Seconds(Match match) => double.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture);

    private static bool IsNear(double shown, double told) => Math.Abs(shown - told) <= TOLERANCE;

    [GeneratedRegex(@"\b[Ee]very (\d+(?:\.\d+)?) s\b")] private static partial Regex Interval { get; }
    [GeneratedRegex(@"\b(?:for|in|within|for at most) (\d+(?:\.\d+)?) s\b")] private static partial Regex Span { get; }
    [GeneratedRegex(@"\b[Oo]nce a (wave|battle) it survives")] private static partial Regex Survival { get; }
}
