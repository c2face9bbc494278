/*
 * Prints an episode as text, one line for each mission, for the "episode" command. Describe turns
 * a 1-based number into an episode through the campaign order, then has Line format the main
 * missions first and the side missions after them.
 */
using System.Globalization;

namespace Game.Data;

/// <summary>The developer command that shows an episode's tree.</summary>
public static class CampaignCommands
{
    /// <summary>The main chain and the side branches of the episode at this place in the campaign.</summary>
    [DevCommand("episode")]
    public static string Describe(string[] arguments)
    {
        if (arguments is not [var text])
            throw new ArgumentException("episode NUMBER");

        // Number 3 reads index 2. The ordered ids also cover episodes beyond the active count, so
        // those can be shown too. Text that is no integer makes Parse throw.
        int number = int.Parse(text, CultureInfo.InvariantCulture);
        EpisodeData episode = EpisodeData.Get(EpisodeStorage.Instance.OrderedIds.ElementAtOrDefault(number - 1))
            ?? throw new ArgumentException($"There is no episode number {number}");

        return string.Join('\n',
        [
            $"Episode {number}: {episode.Id} {episode.Name}".TrimEnd(),
            .. episode.MainMissions.Select((id, index) => Line("main", index, id)),
            .. episode.SideMissions.Select((id, index) => Line("side", index, id)),
        ]);
    }

    private static string Line(string kind, int index, int id)
    {
        string head = $"{kind} {index + 1,2}: {id}";
        // A mission that the tree names but the storage lacks still gets its line, which makes the
        // gap visible.
        if (MissionData.Get(id) is not { } mission)
            return head + " has no record";

        string global = mission.GetGlobalMainNumber() is var number and > 0 ? $", global {number}" : "";
        string after = MissionStorage.Instance.GetPrev(mission) is { } parent ? $", after {parent.Id}" : "";
        return $"{head}{global}{after}  {mission.Name}".TrimEnd();
    }
}
