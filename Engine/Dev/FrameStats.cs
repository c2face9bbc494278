using System.Diagnostics;
using System.Runtime;

namespace Engine;

/// <summary>What each frame cost: one CSV line with <c>--stats FILE</c>, on the screen with F3.</summary>
internal sealed class FrameStats : Component
{
    private const double SECONDS_BETWEEN_SLOW_FIGURES = 0.1;

    private static readonly Phase[] s_phases = Enum.GetValues<Phase>();
    private static readonly double[] s_milliseconds = new double[s_phases.Length];
    private static long s_mark, s_allocatedBefore, s_allocated;
    private static (TimeSpan Compiling, TimeSpan AllCores) s_total, s_processor;
    private static StreamWriter? s_file;
    private static (int Objects, long Memory) s_slow;
    private static double s_slowTaken = double.NegativeInfinity;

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
        if (s_file is null)
            return;

        TakeSlowFigures();
        s_file.WriteLine(string.Join(',', Figures().Select(figure => figure.Value)));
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

        TakeSlowFigures();

        // One below the other: a line across the window would keep the pointer from the buttons at its top.
        foreach ((string figure, string value) in Figures())
            Dev.Text($"{figure} {value}");
    }

    /// <summary>To take these two costs more than some of the frames that they are taken of.</summary>
    private static void TakeSlowFigures()
    {
        if (Time.real < s_slowTaken + SECONDS_BETWEEN_SLOW_FIGURES)
            return;

        s_slow = (CountObjects(World.roots), Environment.WorkingSet >> 20);
        s_slowTaken = Time.real;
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
        ("objects", $"{s_slow.Objects}"),
        ("memory_mb", $"{s_slow.Memory}"),
        .. Dev.meters.Select(meter => ($"{meter.name}_ms", $"{meter.sum.Milliseconds:0.0000}")),
        .. Dev.meters.Select(meter => ($"{meter.name}_allocated", $"{meter.sum.Allocated}")),
    ];
}
