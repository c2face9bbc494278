namespace Game.Data;

/// <summary>
/// When a live event takes place, and what else exists only then. Everything is named by its id in the sources; each occurrence gets
/// ids of its own, because the player's progress is kept by them.
/// </summary>
public sealed class CalendarEvent : CalendarEntry
{
    internal const int IDS_PER_OCCURRENCE = 100;

    /// <summary>The name by which scripts find the entry.</summary>
    public string Name { get; set; } = "";

    /// <summary>The event's id in the sources, from 1 to 99; 0 for an entry that only dates other things.</summary>
    public int Event { get; set; }

    /// <summary>
    /// The best score that simulated players reach on the event's boards, for each range of player levels; the last holds for the rest.
    /// </summary>
    public List<int> TopScores { get; set; } = [];

    /// <summary>The same for the board of what the event's wheel pays, which is far less than the event itself brings.</summary>
    public List<int> WheelTopScores { get; set; } = [];

    /// <summary>
    /// The least that a board counts at once, where that is more than 1. Simulated players have whole multiples of it.
    /// </summary>
    public Dictionary<LeaderboardType, int> ScoreSteps { get; set; } = [];

    /// <summary>Quests that are open during the event.</summary>
    public List<int> Quests { get; set; } = [];

    /// <summary>An event's parameters name a set as "set 3".</summary>
    public List<int> QuestSets { get; set; } = [];

    /// <summary>Shops that are open during the event, by their names in <see cref="GeneralData"/>.</summary>
    public List<string> Stores { get; set; } = [];

    /// <summary>Slots of the real-money store that are on sale during the event.</summary>
    public List<int> Slots { get; set; } = [];

    /// <summary>Challenges that are listed during the event. For the first <see cref="Notice"/> days they are only announced.</summary>
    public List<int> Challenges { get; set; } = [];

    public int Notice { get; set; }

    /// <summary>What the dynamic currency stands for from the event's start on.</summary>
    public CurrencyType Currency { get; set; } = CurrencyType.DynamicCurrency;

    /// <summary>The variant of the crusade that the event plays; -1 for none.</summary>
    public int CrusadeConfig { get; set; } = -1;

    /// <summary>How simulated players gather points on one of the event's boards.</summary>
    public BoardCourse GetCourse(LeaderboardType board, int start, int end)
    {
        List<int> top = board == LeaderboardType.RouletteWheelCurrency ? WheelTopScores : TopScores;
        return new BoardCourse(start, end, top, ScoreSteps.GetValueOrDefault(board, 1));
    }

    public int GetId(Occurrence occurrence) => GetId(Event, occurrence);

    /// <summary>An id that no other occurrence of any entry ever has.</summary>
    internal static int GetId(int entry, Occurrence occurrence) => occurrence.Number * IDS_PER_OCCURRENCE + entry;

    /// <summary>An id for something that belongs to an occurrence, above all ids that sources use.</summary>
    internal static int GetId(int entry, Occurrence occurrence, int index) => GetId(entry, occurrence) * 10_000 + index;
}
