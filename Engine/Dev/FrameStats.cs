using System.Diagnostics;
using System.Runtime;

namespace Engine;

/// <summary>What each frame cost: one CSV line with <c>--stats FILE</c>, on the screen with F3.</summary>
internal sealed class FrameStats : Component
{
    private static readonly Phase[] s_phases = Enum.GetValues<Phase>();
    private static readonly double[] s_milliseconds = new double[s_phases.Length];
    private static long s_mark, s_allocatedBefore, s_allocated;
    private static (TimeSpan Compiling, TimeSpan AllCores) s_total, s_processor;
    private static StreamWriter? s_file;

    private bool m_shown;

    /// <summary>The steps of a frame, in the groups that are timed.</summary>
    public enum Phase { Input, Steps, Logic, Interface, Draw, Present }

    /// <summary>In the last frame.</summary>
    public static double MillisecondsOf(Phase phase) => s_milliseconds[(int)phase];

    public static void BeginFrame()
    {
        s_mark = Stopwatch.GetTimestamp();
        s_allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
    }

    public static void End(Phase phase)
    {
        long now = Stopwatch.GetTimestamp();
        s_milliseconds[(int)phase] = Stopwatch.GetElapsedTime(s_mark, now).TotalMilliseconds;
        s_mark = now;
        if (phase != s_phases[^1])
            return;
        s_allocated = GC.GetAllocatedBytesForCurrentThread() - s_allocatedBefore;
        MeasureProcessor();
        s_file?.WriteLine(string.Join(',', Figures().Select(figure => figure.Value)));
    }

    protected override void OnStart()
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
        if (!m_shown)
            return;

        // One below the other: a line across the window would keep the pointer from the buttons at its top.
        foreach ((string figure, string value) in Figures())
            Dev.Text($"{figure} {value}");
    }

    private static int CountObjects(IReadOnlyList<Transform> level)
    {
        int count = level.Count;
        for (int i = 0; i < level.Count; i++)
            count += CountObjects(level[i].children);
        return count;
    }

    /// <summary>How long the main thread stood while the runtime compiled code for it, and the work of all cores together.</summary>
    private static void MeasureProcessor()
    {
        (TimeSpan Compiling, TimeSpan AllCores) before = s_total;
        s_total = (JitInfo.GetCompilationTime(currentThread: true), Environment.CpuUsage.TotalTime);
        s_processor = (s_total.Compiling - before.Compiling, s_total.AllCores - before.AllCores);
    }

    private static IEnumerable<(string Name, string Value)> Figures() =>
    [
        ("frame", $"{Time.frame}"),
        ("since_start_s", $"{App.age.TotalSeconds:0.000}"),
        ("first_picture_s", $"{Backend.firstShown.TotalSeconds:0.000}"),
        .. s_phases.Select(phase => ($"{phase}_ms".ToLowerInvariant(), $"{s_milliseconds[(int)phase]:0.000}")),
        ("compiling_ms", $"{s_processor.Compiling.TotalMilliseconds:0.0}"),
        ("all_cores_ms", $"{s_processor.AllCores.TotalMilliseconds:0.0}"),
        ("draw_calls", $"{Rendering.drawCalls}"),
        ("triangles", $"{Rendering.triangles}"),
        ("allocated", $"{s_allocated}"),
        ("objects", $"{CountObjects(World.roots)}"),
        ("memory_mb", $"{Environment.WorkingSet >> 20}"),
        .. Dev.meters.Select(meter => ($"{meter.name}_ms", $"{meter.sum.Milliseconds:0.0000}")),
        .. Dev.meters.Select(meter => ($"{meter.name}_allocated", $"{meter.sum.Allocated}")),
    ];
}
