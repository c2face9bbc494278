using System.Diagnostics;

namespace Bench;

/// <summary>Times frames in a real window.</summary>
public static class FrameTimer
{
    public const int WIDTH = 1280, HEIGHT = 720;

    private const int WARM_FRAMES = 90, FRAMES = 150;

    /// <summary>Opens a window for a measurement and closes it again; false where there is no display.</summary>
    public static bool InWindow(Report report, Action measure)
    {
        try
        {
            Backend.Open(nameof(Bench), WIDTH, HEIGHT);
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

    /// <param name="budget">For the whole frame.</param>
    /// <param name="issuing">For the calls to the driver. Without a graphics card these draw the picture, so that the budget can't
    /// hold.</param>
    public static void Measure(Report report, string what, Action draw, string budget = "", string issuing = "")
    {
        if (issuing.Length > 0 && !Backend.gpu.software)
            budget += $", {issuing}";
        var times = new (double Whole, double Issuing)[FRAMES];
        long allocated = 0;
        for (int frame = -WARM_FRAMES; frame < FRAMES; frame++)
        {
            if (frame == 0)
                allocated = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            draw();
            double issued = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Rendering.Present();
            times[Math.Max(0, frame)] = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, issued);
        }
        allocated = (GC.GetAllocatedBytesForCurrentThread() - allocated) / FRAMES;
        report.Row(what,
            $"frame {Median(time => time.Whole):0.0} ms, issuing {Median(time => time.Issuing):0.0} ms, {allocated} B", budget);

        double Median(Func<(double Whole, double Issuing), double> pick) => times.Select(pick).Order().ElementAt(FRAMES / 2);
    }
}
