namespace Game.Core;

/// <summary>Lays slow motion and pauses over the battle's speed. Requests nest: each stop needs its own restore.</summary>
public static class TimeScaleManager
{
    /// <summary>The scale that each open request asked for.</summary>
    private static readonly Stack<float> s_stops = [];

    private static float s_ratio = 1;

    static TimeScaleManager() => App.reset += () =>
    {
        s_stops.Clear();
        (s_ratio, TimeManager.DisablePause) = (1, null);
    };

    /// <summary>All changes of speed share it, so that a new one replaces a running one.</summary>
    public static int KzTweenId { get; } = KzTween.GetRandomId();

    /// <summary>The speed of the battle: 2 in a fast one. It ends neither a pause nor slow motion.</summary>
    public static float ScaleRatio
    {
        get => s_ratio;
        set
        {
            s_ratio = value;
            if (!KzTween.IsPlaying(KzTweenId))
                Apply();
        }
    }

    /// <param name="coeff">0 pauses at once; anything else is a factor on the slow motion of the settings.</param>
    public static void StopTime(float coeff)
    {
        var settings = TimeScaleSettings.Instance;
        s_stops.Push(settings.TimeScaleValue * coeff);
        if (coeff == 0)
            Apply();
        else
            ApplyOver(settings.TimeStopLength, settings.TimeStopCurve);
    }

    public static void RestoreTime()
    {
        s_stops.TryPop(out _);
        if (s_stops.Count > 0)
            Apply();
        else
            ApplyOver(TimeScaleSettings.Instance.TimeRestoreLength, TimeScaleSettings.Instance.TimeRestoreCurve);
    }

    /// <summary>Drops every request.</summary>
    public static void EnsureTimeRestore()
    {
        s_stops.Clear();
        RestoreTime();
    }

    /// <summary>Normal speed from this moment on, whatever was asked for.</summary>
    public static void Reset()
    {
        s_stops.Clear();
        KzTween.Stop(KzTweenId);
        ScaleRatio = 1;
    }

    private static void Apply() => TimeManager.TimeScale = s_ratio * (s_stops.Contains(0) ? 0 : s_stops.TryPeek(out float stop) ? stop : 1);

    private static void ApplyOver(float seconds, Curve ease) => KzTween.Custom(KzTweenId, seconds, 0, true, ease, onUpdate: static (_, _) => Apply());
}
