namespace Builder;

/// <summary>
/// A wave that opens one mission doesn't open the next as well. In an episode's first ten missions, in which a player gets to know its
/// enemies, he would take them for one and the same battle.
/// </summary>
public sealed class FirstWavesCheck : IContentCheck
{
    private const int MISSIONS = 10;

    public void Run(ContentBuild build)
    {
        foreach (EpisodeData episode in EpisodeStorage.Instance.Items)
        {
            List<MissionData> missions = [.. episode.MainMissions.Take(MISSIONS).Select(MissionData.Get).OfType<MissionData>()];
            foreach ((MissionData before, MissionData mission) in missions.Zip(missions.Skip(1)))
            {
                if (FirstWaveOf(before).SequenceEqual(FirstWaveOf(mission)))
                    build.Error(mission, $"begins with the same wave as mission {before.Id}; let another ship stand in it");
            }
        }
    }

    private static IEnumerable<int> FirstWaveOf(MissionData mission) =>
        mission.GetDescription(MissionDifficulty.Normal).Armies.FirstOrDefault()?.Units.Select(unit => unit.Id) ?? [];
}
