namespace Game.Data;

/// <summary>
/// When seasons and live events take place, for ever. What it writes depends on nothing but the sources and the day, so a server that
/// was off for a year goes on as if it had run.
/// </summary>
public sealed partial class Calendar
{
    // A mode's service asks its season for number, start and end, and counts nothing itself.
    public CalendarEntry Arena { get; set; } = new() { Cycle = 7 };
    public CalendarEntry GrandArena { get; set; } = new() { Cycle = 7 };
    public CalendarEntry Titan { get; set; } = new() { Cycle = 14 };
    public CalendarEntry ClanBoss { get; set; } = new() { Cycle = 7 };
    public CalendarEntry ClanWar { get; set; } = new() { Cycle = 28 };

    /// <summary>The battle pass.</summary>
    public CalendarEntry Journey { get; set; } = new() { Cycle = 30 };

    public List<CalendarEvent> Events { get; set; } = [];

    private IEnumerable<(string Name, CalendarEntry Entry)> All =>
    [
        (nameof(Arena), Arena), (nameof(GrandArena), GrandArena), (nameof(Titan), Titan),
        (nameof(ClanBoss), ClanBoss), (nameof(ClanWar), ClanWar), (nameof(Journey), Journey),
        .. Events.Select(entry => (entry.Name, (CalendarEntry)entry)),
    ];

    public IEnumerable<string> Names => All.Select(entry => entry.Name);

    /// <summary>A season or an event by its name, in any case.</summary>
    public CalendarEntry? Find(string name) =>
        All.FirstOrDefault(entry => entry.Name.Equals(name, StringComparison.OrdinalIgnoreCase)).Entry;
}
