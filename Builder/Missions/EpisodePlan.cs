using System.Globalization;

namespace Builder;

/// <summary>What a mission asks for in place of a usual star.</summary>
public enum MissionTask { None, ThreeShips, NoEngineer, NoTank, NoGunship, Gunships, EcmShips, NoActive, Swift, Boss }

/// <summary>One row of a plan. Ids that it leaves out are -1.</summary>
/// <param name="After">For a side mission, the main mission from which it branches off.</param>
/// <param name="Waves">The ids of each wave's ships, by place.</param>
/// <param name="Gentle">By how many percent its enemies hit less hard on Normal.</param>
/// <param name="Lead">By how many percent its enemies are stronger than others of their level.</param>
/// <param name="Drops">The pieces of equipment that it is known for.</param>
/// <param name="Hard">The ship whose blueprints it drops on Hard, as <paramref name="Veteran"/> does on Veteran.</param>
public sealed record MissionPlan(
    EpisodePlan Episode, int Id, int After, int Scene, int Level, int[][] Waves, MissionTask Task, int[] Drops, int Hard, int Veteran,
    int Briefing, int Victory, int Intel, int Gentle, int Lead, Place Place)
{
    public bool IsSide => After != -1;
}

/// <summary>An episode as its designer writes it: a few values, and one row for each mission.</summary>
public sealed class EpisodePlan
{
    private const int EQUIPMENT = 21000;

    /// <summary>In the order of their ids.</summary>
    private static readonly string[] s_equipment =
        ["Valve", "Filament", "Gasket", "Bearing", "Fuse", "Hinge", "Relay", "Baffle", "Lens", "Spool", "Gauge", "Bracket"];

    private readonly ContentReport m_report;
    private readonly MapNode m_ships;

    public EpisodePlan(MapNode source, ContentReport report)
    {
        m_report = report;
        m_ships = Find(source, "ships") as MapNode ?? new MapNode([], source.Place);
        Id = Number(source, "id");
        Scene = Number(source, "scene");
        Grade = Number(source, "grade", 1);
        Mine = Number(source, "mine");
        Title = Number(source, "title");
        BossLead = Number(source, "bossLead", 0);
        Map = Text(source, "map");
        Picture = Text(source, "picture");
        Place = (Find(source, "id") ?? source).Place;
        Missions = [.. source.Entries.Select(entry => entry.Value).OfType<ListNode>().SelectMany(rows => rows.Items)
            .OfType<MapNode>().Select(Read)];
    }

    public Place Place { get; }
    public int Id { get; }
    public string Map { get; }

    /// <summary>Its sprite in the atlas <c>missions</c>.</summary>
    public string Picture { get; }

    public int Scene { get; }

    /// <summary>Of the equipment that its missions drop, from 1 to 4.</summary>
    public int Grade { get; }

    /// <summary>The mission whose victory opens the mine.</summary>
    public int Mine { get; }

    /// <summary>What the player may call himself once he has beaten its boss.</summary>
    public int Title { get; }

    /// <summary>By how many percent its boss and the escorts are stronger than other enemies of their level, or weaker.</summary>
    public int BossLead { get; }

    public List<MissionPlan> Missions { get; }

    private static SourceNode? Find(MapNode map, string key) => map.Entries.Find(entry => entry.Key == key).Value;

    private static string Text(MapNode map, string key) => (Find(map, key) as TextNode)?.Text ?? "";

    private MissionPlan Read(MapNode row)
    {
        MissionTask task = MissionTask.None;
        if (Text(row, "task") is not "" and var word && !Enum.TryParse(word, out task))
            m_report.Error(row.Place, $"there is no task \"{word}\"{ContentReport.Suggest(word, Enum.GetNames<MissionTask>())}");

        int[][] waves =
            [.. Text(row, "waves").Split('/').Select(wave => wave.Split(',').Select(ship => ShipId(ship.Trim(), row)).ToArray())];
        int[] drops = [.. Text(row, "drops").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(kind => EquipmentId(kind, row))];
        return new MissionPlan(
            this, Number(row, "id"), Number(row, "after"), Number(row, "scene", Scene), Number(row, "level", 1), waves, task, drops,
            Number(row, "hard"), Number(row, "veteran"), Number(row, "briefing"), Number(row, "victory"), Number(row, "intel"),
            Number(row, "gentle", 0), Number(row, "lead", 0), row.Place);
    }

    private int EquipmentId(string kind, MapNode row)
    {
        int index = Array.IndexOf(s_equipment, kind);
        if (index == -1)
            m_report.Error(row.Place, $"there is no equipment \"{kind}\"{ContentReport.Suggest(kind, s_equipment)}");
        return EQUIPMENT + 100 * Grade + Math.Max(index, 0) + 1;
    }

    private int ShipId(string name, MapNode row)
    {
        if (name != "" && Find(m_ships, name) == null)
            m_report.Error(row.Place,
                $"\"{name}\" is not among the ships{ContentReport.Suggest(name, m_ships.Entries.Select(ship => ship.Key))}");
        return Number(m_ships, name);
    }

    private int Number(MapNode map, string key, int fallback = -1)
    {
        string text = Text(map, key);
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int number))
            return number;
        if (text != "")
            m_report.Error(map.Place, $"{key} must be a whole number, not \"{text}\"");
        return fallback;
    }
}
