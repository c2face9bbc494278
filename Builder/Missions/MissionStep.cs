namespace Builder;

/// <summary>Makes an episode and its missions, each in three difficulties, of every plan in <c>Content/missions/</c>.</summary>
public sealed class MissionStep : IBuildStep
{
    public void Run(ContentBuild build)
    {
        foreach (SourceFile file in build.Take("missions", ".plan"))
        {
            var plan = new EpisodePlan(TableParser.Parse(file, build.Report), build.Report);
            build.Emit($"data/episode_data/{file.Name}.table", MissionWriter.WriteEpisode(plan), plan.Place);

            // A file for each, so that its faults are told at its row.
            foreach ((int row, MissionPlan mission) in plan.Missions.Index())
                build.Emit($"data/mission_data/{file.Name}/{row:D3}.table", MissionWriter.WriteMission(mission), mission.Place);
        }
    }
}
