namespace Game.Services;

/// <summary>Measures frames per second over a stretch of the game.</summary>
public sealed class FrameRateMonitor : Component
{
    private const int RECENT_FRAMES = 30;

    private static FrameRateMonitor? s_instance;

    private readonly List<float> m_frames = [];

    public static FrameRateMonitor Instance =>
        s_instance != null ? s_instance : s_instance = new SceneObject(nameof(FrameRateMonitor)) { keep = true }.Add<FrameRateMonitor>();

    public bool IsMeasuring { get; private set; }

    public void Begin()
    {
        Reset();
        IsMeasuring = true;
    }

    /// <summary>Ends the measurement.</summary>
    public Info End()
    {
        IsMeasuring = false;
        return GetInfo(m_frames);
    }

    /// <summary>Forgets the frames so far; a running measurement goes on.</summary>
    public void Reset() => m_frames.Clear();

    /// <param name="frames">Seconds of each frame.</param>
    internal static Info GetInfo(IReadOnlyList<float> frames)
    {
        float[] slowest = [.. frames.OrderDescending()];
        return new Info(
            RateOf(frames.TakeLast(RECENT_FRAMES)), RateOf(frames), RateOf(slowest.Take(Share(0.01f))),
            RateOf(slowest.Take(Share(0.001f))));

        int Share(float part) => Math.Max((int)(slowest.Length * part), 1);
    }

    protected override void OnFrame()
    {
        if (IsMeasuring)
            m_frames.Add(Time.unscaledDelta);
    }

    private static short RateOf(IEnumerable<float> frames)
    {
        float average = frames.DefaultIfEmpty().Average();
        return average > 0 ? short.CreateSaturating(MathF.Round(1 / average)) : (short)0;
    }

    /// <summary>Frames per second: lately, on average, and over the slowest hundredth and thousandth of the frames.</summary>
    public readonly record struct Info(short Current, short Average, short OnePercent, short Zero1Percent);
}
