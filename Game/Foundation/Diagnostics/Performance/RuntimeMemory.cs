/*
 * Collects memory snapshots by group and draws the chosen group on the overlay, one column a
 * snapshot. Init creates the instance; SaveSnapshot then adds measured snapshots to its
 * dictionary, called from code or by the Snapshot button. OnOverlay draws the toggle, then the
 * other buttons, which can change the groups or the one shown, and last the table, so a press
 * already counts in the same frame.
 */
namespace Game.Foundation;

/// <summary>Keeps snapshots of the memory in use, in named groups, and shows one group as a table.</summary>
public sealed partial class RuntimeMemory : OverlayComponent
{
    private const string CUSTOM_GROUP = "Custom";
    private const int COLUMN_WIDTH = 110;
    private const int ROW_HEIGHT = 30;

    private readonly Dictionary<string, List<Snapshot>> m_snapshotsByGroup = [];
    private string m_shownGroup = "";

    public static bool Enabled { get; set; }

    public static RuntimeMemory? Instance { get; private set; }

    public bool ShowsTable { get; set; }

    public IReadOnlyDictionary<string, List<Snapshot>> SnapshotsByGroup => m_snapshotsByGroup;

    public static RuntimeMemory Init() => Instance ? Instance : Instance = Unloadable.CreateHost("Runtime Memory").Add<RuntimeMemory>();

    /// <summary>Does nothing unless <see cref="Enabled"/> and after <see cref="Init"/>.</summary>
    public static void SaveSnapshot(string name, string? group = null)
    {
        if (!Enabled || !Instance)
            return;

        Instance.m_snapshotsByGroup.TryAdd(group ?? "", []);
        Instance.m_snapshotsByGroup[group ?? ""].Add(MakeSnapshot(name));
    }

    public static Snapshot MakeSnapshot(string name)
    {
        var snapshot = new Snapshot(name);
        // Measures all kinds before returning, so a snapshot enters its group with its figures
        // filled in.
        snapshot.Update();
        return snapshot;
    }

    protected override void OnOverlay()
    {
        if (!Enabled)
            return;

        // A press flips the flag; without one it stays as it was.
        ShowsTable ^= Button(0, "Memory");
        // The other buttons wait for a first group, which therefore has to come from a
        // SaveSnapshot call in code.
        if (!ShowsTable || m_snapshotsByGroup.Count == 0)
            return;

        DrawButtons();
        // A missing group and an emptied one both fail the pattern, so first is there to supply
        // the row names.
        if (m_snapshotsByGroup.GetValueOrDefault(m_shownGroup) is [Snapshot first, ..] snapshots)
        {
            DrawColumn(10, 100, [.. first.Types.Select(kind => kind.Name), "Time", "Name"]);
            foreach ((int index, Snapshot snapshot) in snapshots.Index())
                DrawColumn(COLUMN_WIDTH * (index + 1), COLUMN_WIDTH,
                    [.. snapshot.Types.Select(kind => $"{kind}"), snapshot.When, snapshot.Name]);
        }
    }

    private static bool Button(float x, string text, Color? color = null) =>
        DebugGuiDrawer.Button(new Rect(x, 0, 100, 40), text, Pivot.BottomLeft, color);

    /// <summary>
    /// Cells run from the bottom up, because y counts upwards from a bottom anchor: row 2 starts at
    /// 50 + 2 * 30 = 110.
    /// </summary>
    private static void DrawColumn(float x, float width, string[] cellsUpwards)
    {
        DebugGuiDrawer.Box(new Rect(x, 50, width, ROW_HEIGHT * cellsUpwards.Length), "", Pivot.BottomLeft);
        foreach ((int row, string text) in cellsUpwards.Index())
            DebugGuiDrawer.Label(new Rect(x, 50 + row * ROW_HEIGHT, width, ROW_HEIGHT), text, Pivot.BottomLeft, Pivot.Left);
    }

    private void DrawButtons()
    {
        // Named after the group's present count: "0", then "1", and from "0" again once the group
        // is cleared.
        if (Button(100, "Snapshot"))
            SaveSnapshot($"{m_snapshotsByGroup.GetValueOrDefault(CUSTOM_GROUP)?.Count ?? 0}", CUSTOM_GROUP);
        if (Button(200, "Clear"))
            m_snapshotsByGroup.GetValueOrDefault(m_shownGroup)?.Clear();
        if (Button(300, "Unload"))
            StartRoutine(Unload());
        foreach ((int index, string group) in m_snapshotsByGroup.Keys.Index())
        {
            if (Button(420 + 100 * index, group.Length == 0 ? "Default" : group, group == m_shownGroup ? Color.green : null))
                m_shownGroup = group;
        }

        static IEnumerator Unload()
        {
            yield return Assets.UnloadUnused();
            GC.Collect();
        }
    }
}
