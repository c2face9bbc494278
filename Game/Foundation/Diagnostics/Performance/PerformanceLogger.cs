/*
 * Records performance rows to a CSV file in the save folder's log directory. Instance creates the
 * component on its own host when first asked for; StartRecording opens the file and writes the
 * header, OnFrame adds the rows, and StopRecording closes it. The open writer doubles as the
 * recording flag, so whatever ends a recording has to clear it.
 */
using System.Globalization;

namespace Game.Foundation;

/// <summary>Writes the frame rate and the player's place on the campaign map into a table, twice a second.</summary>
public sealed class PerformanceLogger : Component
{
    private const float RECORD_DELAY = 0.5f;
    /// <summary>
    /// Counts the rows above the column names, its own included; change it together with the lines
    /// StartRecording writes.
    /// </summary>
    private const int HEADER_ROWS = 5;

    private static PerformanceLogger? s_instance;

    private CsvWriter? m_writer;
    private float m_time;
    private double m_lastRow;
    private int m_frames;

    public static PerformanceLogger Instance =>
        s_instance ? s_instance : s_instance = Unloadable.CreateHost("Performance Logger").Add<PerformanceLogger>();

    public bool IsRecording => m_writer != null;

    /// <summary>The file of the present or the last recording.</summary>
    public string? FilePath { get; private set; }

    public static string FileName(DateTime time) =>
        string.Create(CultureInfo.InvariantCulture, $"Performance {time:yyyy-MM-d HH-mm-ss}.csv");

    /// <summary>When the file can't be made, recording stays off.</summary>
    public void StartRecording()
    {
        if (IsRecording)
            return;

        try
        {
            FilePath = Path.Combine(Directory.CreateDirectory(Path.Combine(App.savePath, "log")).FullName, FileName(DateTime.Now));
            m_writer = new CsvWriter(FilePath);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return;
        }

        m_writer.WriteLine("Header Size", HEADER_ROWS);
        m_writer.WriteLine("Device Name", Device.name);
        m_writer.WriteLine("Device Model", Device.model);
        m_writer.WriteLine("Device Type", "Desktop");
        m_writer.WriteLine("Scene Name", Scenes.active);
        m_writer.WriteLine("Mode", "Time", "FPS", "X", "Y", "Z");
        m_lastRow = Time.real;
        m_frames = 0;
        App.quitting += StopRecording;
    }

    public void StopRecording()
    {
        // Also runs on destruction, perhaps with nothing open: removing an absent handler does
        // nothing, and the writer may be null.
        App.quitting -= StopRecording;
        m_writer?.Close();
        m_writer = null;
        m_time = 0;
    }

    protected override void OnFrame()
    {
        if (m_writer == null)
            return;

        m_frames++;
        m_time += Time.delta;
        if (m_time < RECORD_DELAY)
            return;

        // Measured here, because the counter on the screen rests for accounts that may not see it.
        double fps = m_frames / (Time.real - m_lastRow);
        // The measurement starts over even when no row follows, so time spent off the map doesn't
        // blur the next row's rate.
        m_lastRow = Time.real;
        m_frames = 0;
        // Keeps the excess instead of zeroing, so rows don't drift: a total of 0.6 leaves 0.1
        // towards the next one.
        m_time -= RECORD_DELAY;
        if (GameCore.Instance?.GameState != GameState.Campaign_EpisodeMap || EpisodeMap.Instance?.Ship.Alive() is not { } ship)
            return;

        Vector3 place = ship.transform.position;
        m_writer.WriteLine("Metagame", Fixed(Time.real, 1), Fixed(fps, 2), Fixed(place.x, 3), Fixed(place.y, 3),
            Fixed(place.z, 3));
    }

    protected override void OnDestroy() => StopRecording();

    private static string Fixed(double value, int decimals) => value.ToString($"F{decimals}", CultureInfo.InvariantCulture);
}
