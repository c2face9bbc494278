using System.Globalization;

namespace Builder;

/// <summary>
/// Tells whoever waits what is being made. A terminal has one line, which also counts what is done; anywhere else each kind of thing gets a
/// line when its turn comes. What takes no second isn't worth one.
/// </summary>
internal sealed class Progress : IDisposable
{
    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(0.25), s_shortest = TimeSpan.FromSeconds(1);

    private readonly ContentBuild m_build;
    private readonly bool m_isTerminal = !Console.IsErrorRedirected;
    private readonly HashSet<Batch> m_told = [];
    private readonly ManualResetEventSlim m_end = new();
    private readonly Thread m_thread;
    private int m_width;

    public Progress(ContentBuild build)
    {
        m_build = build;

        // The pool's threads are all at work.
        m_thread = new Thread(Tell) { IsBackground = true };
        m_thread.Start();
    }

    public void Dispose()
    {
        m_end.Set();
        m_thread.Join();
        Rewrite("");
        m_end.Dispose();
    }

    /// <summary>"Ships 12 of 130, sounds 7 of 90".</summary>
    private static string Describe(IEnumerable<Batch> batches) =>
        Capital(string.Join(", ", batches.Select(batch => $"{batch.Kind} {batch.Done} of {batch.Count}")));

    private static string Capital(string text) => text == "" ? "" : char.ToUpper(text[0], CultureInfo.InvariantCulture) + text[1..];

    private void Tell()
    {
        while (!m_end.Wait(s_pause))
        {
            List<Batch> open = m_build.Batches.FindAll(batch => batch.Age > s_shortest);
            if (m_isTerminal)
                Rewrite(Describe(open));
            else
                open.Where(m_told.Add).ToList().ForEach(batch => Console.Error.WriteLine($"{Capital(batch.Kind)}: {batch.Count}"));
        }
    }

    private void Rewrite(string line)
    {
        if (m_width > 0 || line != "")
            Console.Error.Write($"\r{line.PadRight(m_width)}{(line == "" ? "\r" : "")}");
        m_width = line.Length;
    }
}
