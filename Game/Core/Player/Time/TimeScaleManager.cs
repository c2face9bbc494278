namespace Game.Core;

/// <summary>Lays slow motion and pauses over the battle's speed. Requests nest: each stop needs its own restore.</summary>
public static class TimeScaleManager
{
    /// <summary>The scale that each open request asked for, the newest last.</summary>
    private static readonly List<float> s_stops = [];

    private static float s_ratio = 1;

    static TimeScaleManager() => App.reset += () =>
    {
        s_stops.Clear();
        s_ratio = 1;
        TimeManager.DisablePause = null;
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
        TimeScaleSettings settings = TimeScaleSettings.Instance;
        s_stops.Add(settings.TimeScaleValue * coeff);
        if (coeff == 0)
            Apply();
        else
            ApplyOver(settings.TimeStopLength, settings.TimeStopCurve);
    }

    /// <summary>Drops the newest request.</summary>
    public static void RestoreTime()
    {
        if (s_stops.Count > 0)
            s_stops.RemoveAt(s_stops.Count - 1);
        Resume();
    }

    /// <summary>Drops the newest request that is no pause: an aim or a charge may end while the player has paused.</summary>
    public static void EndNewestSlowMotion() => EndNewest(static stop => stop != 0);

    /// <summary>Drops the newest pause: slow motion may have begun in it.</summary>
    public static void EndNewestPause() => EndNewest(static stop => stop == 0);

    /// <summary>Drops every request but the pauses.</summary>
    public static void EndSlowMotion()
    {
        s_stops.RemoveAll(static stop => stop != 0);
        Resume();
    }

    /// <summary>Drops every request.</summary>
    public static void EnsureTimeRestore()
    {
        s_stops.Clear();
        Resume();
    }

    /// <summary>Normal speed from this moment on, whatever was asked for.</summary>
    public static void Reset()
    {
        s_stops.Clear();
        KzTween.Stop(KzTweenId);
        ScaleRatio = 1;
    }

    private static void EndNewest(Predicate<float> isMeant)
    {
        if (s_stops.FindLastIndex(isMeant) is >= 0 and var newest)
            s_stops.RemoveAt(newest);
        Resume();
    }

    private static void Resume()
    {
        if (s_stops.Count > 0)
            Apply();
        else
            ApplyOver(TimeScaleSettings.Instance.TimeRestoreLength, TimeScaleSettings.Instance.TimeRestoreCurve);
    }

    private static void Apply() => TimeManager.TimeScale = s_ratio * (s_stops.Contains(0) ? 0 : s_stops is [.., var stop] ? stop : 1);

    private static void ApplyOver(float seconds, Curve ease) =>
        KzTween.Custom(KzTweenId, seconds, 0, true, ease, onUpdate: static (_, _) => Apply());
}
