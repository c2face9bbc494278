using System.Diagnostics;
using System.Runtime;

namespace Engine;

/// <summary>What each frame cost: one CSV line with <c>--stats FILE</c>, on the screen with F3.</summary>
internal sealed class FrameStats : Component
{
    private static readonly Phase[] s_phases = Enum.GetValues<Phase>();
    private static readonly double[] s_milliseconds = new double[s_phases.Length];
    private static long s_mark, s_allocatedBefore, s_allocated;
    private static (TimeSpan Compiling, TimeSpan AllCores) s_before;
    private static StreamWriter? s_file;

    private bool m_shown;

    /// <summary>The steps of a frame, in the groups that are timed.</summary>
    public enum Phase { Input, Steps, Logic, Interface, Draw, Present }

    private static DateTime processStart => field == default ? field = Process.GetCurrentProcess().StartTime : field;

    public static void BeginFrame() => (s_mark, s_allocatedBefore) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());

    public static void End(Phase phase)
    {
        long now = Stopwatch.GetTimestamp();
        (s_milliseconds[(int)phase], s_mark) = (Stopwatch.GetElapsedTime(s_mark, now).TotalMilliseconds, now);
        if (phase != s_phases[^1])
            return;
        s_allocated = GC.GetAllocatedBytesForCurrentThread() - s_allocatedBefore;
        s_file?.WriteLine(string.Join(',', Figures().Select(figure => figure.Value)));
    }

    protected override void OnWake()
    {
        if (Switches.Value("stats") is not { } file)
            return;
        s_file = new StreamWriter(file);
        s_file.WriteLine(string.Join(',', Figures().Select(figure => figure.Name)));
        App.quitting += s_file.Flush;
    }

    protected override void OnFrame()
    {
        m_shown ^= Backend.input.Down(Key.F3);
        if (m_shown)
            Dev.Text(string.Join("   ", Figures().Select(figure => $"{figure.Name} {figure.Value}")));
    }

    private static int CountObjects(IReadOnlyList<Transform> level) => level.Count + level.Sum(transform => CountObjects(transform.children));

    /// <summary>
    /// Since the last call: how long the main thread stood while the runtime compiled code for it, and the work of all cores together.
    /// On a busy machine the second is the only figure that can be compared between runs.
    /// </summary>
    private static (string Name, string Value)[] ProcessorTimes()
    {
        var before = s_before;
        s_before = (JitInfo.GetCompilationTime(currentThread: true), Environment.CpuUsage.TotalTime);
        return
        [
            ("compiling_ms", $"{(s_before.Compiling - before.Compiling).TotalMilliseconds:0.0}"),
            ("all_cores_ms", $"{(s_before.AllCores - before.AllCores).TotalMilliseconds:0.0}"),
        ];
    }

    private static IEnumerable<(string Name, string Value)> Figures() =>
    [
        ("frame", $"{Time.frame}"),
        ("since_start_s", $"{(DateTime.Now - processStart).TotalSeconds:0.000}"),
        .. s_phases.Select(phase => ($"{phase}_ms".ToLowerInvariant(), $"{s_milliseconds[(int)phase]:0.000}")),
        .. ProcessorTimes(),
        ("draw_calls", $"{Rendering.drawCalls}"),
        ("triangles", $"{Rendering.triangles}"),
        ("allocated", $"{s_allocated}"),
        ("objects", $"{CountObjects(World.roots)}"),
        ("memory_mb", $"{Environment.WorkingSet >> 20}"),
    ];
}
