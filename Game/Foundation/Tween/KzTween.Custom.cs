namespace Game.Foundation;

// Tweens without a target: known by an id, they hand their progress to a callback.
public sealed partial class KzTween
{
    private const int MIN_ID = 10000;
    private const int MAX_ID = 100000;
    private const int MAX_REDRAWS = 30;

    private static readonly SeededRandom s_random = new(nameof(KzTween));
    private static readonly Dictionary<int, CustomTween> s_customTweensById = [];

    private readonly List<KeyValuePair<int, CustomTween>> m_customPass = [];

    public delegate void OnUpdateDelegate(float currentTime, float easeTypeCurveValue);

    public static void Custom(int id, float time, float delay = 0, bool ignoreTimeScale = false,
        Action? onStart = null, OnUpdateDelegate? onUpdate = null, Action? onComplete = null) =>
        Custom(id, time, delay, ignoreTimeScale, easeTypeCurve: null, onStart, onUpdate, onComplete);

    public static void Custom(int id, float time, float delay, bool ignoreTimeScale, Curve? easeTypeCurve,
        Action? onStart = null, OnUpdateDelegate? onUpdate = null, Action? onComplete = null)
    {
        Transform host = EnsureSingletonExist().transform;
        Stop(id);
        s_customTweensById[id] =
            new CustomTween(host, new Course(time, delay, ignoreTimeScale, easeTypeCurve, onStart, null, onComplete), onUpdate);
    }

    /// <summary>An id that no custom tween has at this moment. Reserve it once and reuse it.</summary>
    public static int GetRandomId()
    {
        int id = s_random.Next(MIN_ID, MAX_ID);
        for (int redraws = 0; redraws < MAX_REDRAWS && IsPlaying(id); redraws++)
            id = s_random.Next(MIN_ID, MAX_ID);
        return id;
    }

    /// <summary>Stays true after <see cref="Stop(int)"/> until the next pass.</summary>
    public static bool IsPlaying(int id) => s_customTweensById.ContainsKey(id);

    public static void Pause(int id) => s_customTweensById.GetValueOrDefault(id)?.Pause();

    public static void Resume(int id) => s_customTweensById.GetValueOrDefault(id)?.Resume();

    /// <summary>Has no effect on a tween that was requested in this frame and has not started.</summary>
    public static void Stop(int id) => s_customTweensById.GetValueOrDefault(id)?.Stop();

    private static bool Holds(int id, CustomTween tween) => s_customTweensById.GetValueOrDefault(id) == tween;

    // Walks a copy: what callbacks start joins the next frame.
    private void UpdateCustomTweens()
    {
        m_customPass.Clear();
        m_customPass.AddRange(s_customTweensById);
        foreach ((int id, CustomTween tween) in m_customPass)
        {
            if (!Holds(id, tween) || !tween.Advance())
                continue;

            tween.Stop();
            if (Holds(id, tween))
                s_customTweensById.Remove(id);
        }
    }
}
