/*
 * Copies a player's progress into named numbers when it is constructed, so that a summary taken
 * before an action can be compared with one taken after it. ChangesSince is called on the later
 * summary with the earlier one as its argument, and matches the numbers by name.
 */
namespace Game.Modes;

/// <summary>The numbers of a player record that missions and raids can change, for telling what they did change.</summary>
public sealed class RecordSummary
{
    /// <summary>
    /// Keeps the order of insertion, which is also the order of the report; names found only in the
    /// earlier summary come last.
    /// </summary>
    private readonly OrderedDictionary<string, int> m_values = [];

    public RecordSummary(PlayerData player)
    {
        m_values["player level"] = player.Level;
        m_values["player experience"] = player.Experience;
        m_values["streak"] = player.VictoryCount;
        m_values["next main mission"] = player.CurrentMainMissionIndex;
        foreach ((BattleType type, int count) in player.InitiatedBattlesMap)
            m_values[$"{type} battles"] = count;
        // An item used up in between may be missing later, and is then told as falling to 0.
        foreach (int id in player.Inventory.GetItems())
            m_values[$"item {id} {ItemData.Get(id)?.Name}"] = player.Inventory.GetCount(id);
        foreach (HeroInstance ship in player.HeroCollection.Heroes)
        {
            m_values[$"ship {ship.Id} level"] = ship.Level;
            m_values[$"ship {ship.Id} experience"] = ship.Experience;
        }

        foreach ((int id, MissionStats stats) in player.MissionStatsById)
        {
            foreach (MissionDifficulty difficulty in MissionData.Difficulties)
                AddMission($"mission {id} {difficulty}", stats.GetStats(difficulty), difficulty);
        }
    }

    /// <summary>One line for each number that differs; what a record lacks counts as 0.</summary>
    public IEnumerable<string> ChangesSince(RecordSummary earlier) =>
        from name in m_values.Keys.Union(earlier.m_values.Keys)
        let before = earlier.m_values.GetValueOrDefault(name)
        let now = m_values.GetValueOrDefault(name)
        where before != now
        select $"  {name}: {before} -> {now}";

    private void AddMission(string name, MissionStats.MissionStatsData stats, MissionDifficulty difficulty)
    {
        m_values[$"{name} wins"] = stats.CompleteTimes;
        m_values[$"{name} losses"] = stats.LostTimes;
        m_values[$"{name} stars"] = stats.Stars;
        // Counted upwards, so a victory adds one: with 3 tries a day and 1 left, this is 2.
        m_values[$"{name} tries used"] = MissionStats.MaxRetries(difficulty) - stats.Retries;
    }
}
