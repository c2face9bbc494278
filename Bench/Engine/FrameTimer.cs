using System.Diagnostics;

namespace Bench;

/// <summary>Times frames in a real window.</summary>
public static class FrameTimer
{
    public const int WIDTH = 1280, HEIGHT = 720;

    private const int WARM_FRAMES = 90, FRAMES = 150;

    /// <summary>Opens a window for a measurement and closes it again; false where there is no display.</summary>
    public static bool InWindow(Report report, bool drawingThread, Action measure)
    {
        try
        {
            Backend.Open(nameof(Bench), WIDTH, HEIGHT, drawingThread);
        }
        catch (GpuException error)
        {
            report.Row("frames not measured", error.Message);
            return false;
        }

        measure();
        Backend.Close();
        return true;
    }

    /// <summary>"Issuing" is the main thread's part; the rest of a frame it waits for the picture to be shown.</summary>
    public static void Measure(Report report, string what, Action draw, string budget = "")
    {
        var times = new (double Whole, double Issuing)[FRAMES];
        long allocated = 0;
        for (var frame = -WARM_FRAMES; frame < FRAMES; frame++)
        {
            if (frame == 0)
                allocated = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            draw();
            var issuing = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Rendering.Present();
            times[Math.Max(0, frame)] = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, issuing);
        }
        allocated = (GC.GetAllocatedBytesForCurrentThread() - allocated) / FRAMES;
        report.Row(what, $"frame {Median(time => time.Whole):0.0} ms, issuing {Median(time => time.Issuing):0.0} ms, {allocated} B", budget);

        double Median(Func<(double Whole, double Issuing), double> pick) => times.Select(pick).Order().ElementAt(FRAMES / 2);
    }
}
