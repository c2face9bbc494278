using System.Globalization;
using System.Text.RegularExpressions;

namespace Builder;

/// <summary>Makes an episode and its missions, each in three difficulties, of every plan in <c>Content/missions/</c>.</summary>
public sealed partial class MissionStep : IBuildStep
{
    private const string GROWTH = "builtin/" + FleetGrowth.PATH + ".table";

    public void Run(ContentBuild build)
    {
        var writer = new MissionWriter(ReadGrowth(build));
        foreach (SourceFile file in build.Take("missions", ".plan"))
        {
            var plan = new EpisodePlan(TableParser.Parse(file, build.Report), build.Report);
            build.Emit($"data/episode_data/{file.Name}.table", MissionWriter.WriteEpisode(plan), plan.Place);

            // A file for each, so that its faults are told at its row.
            foreach ((int row, MissionPlan mission) in plan.Missions.Index())
                build.Emit($"data/mission_data/{file.Name}/{row:D3}.table", writer.WriteMission(mission), mission.Place);
        }
    }

    // The tables are compiled only when the missions are there, so this one is read from its source.
    private static FleetGrowth ReadGrowth(ContentBuild build)
    {
        List<(string Key, SourceNode Value)> fields =
            build.Find(GROWTH) is { } source ? TableParser.Parse(source, new ContentReport()).Entries : [];
        return FleetGrowth.Create(Read("m_stars"), Read("m_moduleLevels"), Read("m_moduleRanks"));

        LinearTableFunction Read(string key)
        {
            var function = new LinearTableFunction();
            string text = (fields.Find(field => field.Key == key).Value as TextNode)?.Text ?? "";
            foreach (Match point in Point().Matches(text))
                function.Add(Number(point.Groups[1]), Number(point.Groups[2]));
            return function;
        }
    }

    private static float Number(Group digits) => float.Parse(digits.Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\(([\d.]+), ([\d.]+)\)")]
    private static partial Regex Point();
}
