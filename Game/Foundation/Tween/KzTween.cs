namespace Game.Foundation;

/// <summary>
/// Changes values over time: a transform's place, a component's member, or whatever a callback does with the eased value.
/// A request replaces the tween of the same kind (or path, or id) and starts in the next pass. <c>onComplete</c> also runs
/// when a running tween is stopped or replaced, but not when its target is destroyed. A negative delay is a head start.
/// </summary>
public sealed partial class KzTween : Component
{
    // By reference: a destroyed transform equals null.
    private static readonly Dictionary<Transform, Instance> s_instancesByTarget = new(ReferenceEqualityComparer.Instance);
    private static readonly List<Instance> s_instances = [];
    private static KzTween? s_singleton;

    static KzTween() => App.reset += () => s_customTweensById.Clear();

    public enum Type { MoveTo = 0, RotateTo = 1, LookAt = 2, ScaleTo = 3, ValueTo = 4, ColorTo = 5 }

    public static void MoveTo(Transform? target, Vector3 position, float time, float delay = 0, bool ignoreTimeScale = false,
        Space space = Space.World, Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) =>
        MoveTo(target, position, time, delay, ignoreTimeScale, space, easeTypeCurve: null, null, null, onStart, onUpdate, onComplete);

    /// <summary>The path curves bend the way to the left and upwards, in parts of its length, by the eased value.</summary>
    public static void MoveTo(Transform? target, Vector3 position, float time, float delay, bool ignoreTimeScale, Space space,
        Curve? easeTypeCurve, Curve? moveForwardCurve, Curve? moveUpCurve,
        Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) =>
        GetInstance(target)?.InitMoveTo(
            position, time, delay, ignoreTimeScale, space, easeTypeCurve, moveForwardCurve, moveUpCurve, onStart, onUpdate, onComplete);

    public static void RotateTo(Transform? target, Vector3 rotation, float time, float delay = 0, bool ignoreTimeScale = false,
        Space space = Space.World, Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) =>
        RotateTo(target, rotation, time, delay, ignoreTimeScale, space, easeTypeCurve: null, onStart, onUpdate, onComplete);

    /// <summary>Each Euler angle takes the shorter way.</summary>
    public static void RotateTo(Transform? target, Vector3 rotation, float time, float delay, bool ignoreTimeScale, Space space,
        Curve? easeTypeCurve, Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) =>
        GetInstance(target)?.InitRotateTo(rotation, time, delay, ignoreTimeScale, space, easeTypeCurve, onStart, onUpdate, onComplete);

    public static void LookAt(Transform? target, Vector3 position, float time, float delay = 0, bool ignoreTimeScale = false,
        Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) =>
        LookAt(target, position, time, delay, ignoreTimeScale, easeTypeCurve: null, onStart, onUpdate, onComplete);

    public static void LookAt(Transform? target, Vector3 position, float time, float delay, bool ignoreTimeScale,
        Curve? easeTypeCurve, Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) =>
        GetInstance(target)?.InitLookAt(position, time, delay, ignoreTimeScale, easeTypeCurve, onStart, onUpdate, onComplete);

    public static void ScaleTo(Transform? target, Vector3 scale, float time, float delay = 0, bool ignoreTimeScale = false,
        Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) =>
        ScaleTo(target, scale, time, delay, ignoreTimeScale, easeTypeCurve: null, onStart, onUpdate, onComplete);

    /// <summary>The one kind that doesn't overshoot with its curve.</summary>
    public static void ScaleTo(Transform? target, Vector3 scale, float time, float delay, bool ignoreTimeScale,
        Curve? easeTypeCurve, Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) =>
        GetInstance(target)?.InitScaleTo(scale, time, delay, ignoreTimeScale, easeTypeCurve, onStart, onUpdate, onComplete);

    public static void ValueTo<T>(T? target, string memberName, float value, float time, float delay = 0, bool ignoreTimeScale = false,
        Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) where T : Component =>
        ValueTo(target, memberName, value, time, delay, ignoreTimeScale, easeTypeCurve: null, onStart, onUpdate, onComplete);

    /// <summary>Tweens a float at a path such as <c>Color.a</c>, on the object's first component of type T, whichever was passed.</summary>
    public static void ValueTo<T>(T? target, string memberName, float value, float time, float delay, bool ignoreTimeScale,
        Curve? easeTypeCurve, Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) where T : Component =>
        HolderOf(target)?.InitValueTo(typeof(T), memberName, value, time, delay, ignoreTimeScale, easeTypeCurve, onStart,
            onUpdate, onComplete);

    public static void ColorTo<T>(T? target, string memberName, Color value, float time, float delay = 0, bool ignoreTimeScale = false,
        Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) where T : Component =>
        ColorTo(target, memberName, value, time, delay, ignoreTimeScale, easeTypeCurve: null, onStart, onUpdate, onComplete);

    /// <summary>Tweens a colour at a path such as <c>m_material._Tint</c>, on the object's first component of type T.</summary>
    public static void ColorTo<T>(T? target, string memberName, Color value, float time, float delay, bool ignoreTimeScale,
        Curve? easeTypeCurve, Action? onStart = null, Action? onUpdate = null, Action? onComplete = null) where T : Component =>
        HolderOf(target)?.InitColorTo(typeof(T), memberName, value, time, delay, ignoreTimeScale, easeTypeCurve, onStart,
            onUpdate, onComplete);

    public static bool IsPlaying(Transform? target) => Find(target)?.IsPlaying() ?? false;

    /// <summary>Also true while the tween waits for its start or is paused.</summary>
    public static bool IsPlaying(Transform? target, Type type) => Find(target)?.IsPlaying(type) ?? false;

    public static void Pause(Transform? target, Type type) => Find(target)?.Pause(type);

    public static void Resume(Transform? target, Type type) => Find(target)?.Resume(type);

    public static void Stop(Transform? target, Type type) => Find(target)?.Stop(type);

    public static void StopAll(Transform? target) => Find(target)?.StopAll();

    /// <summary>The holder of a target's tweens, made at the first call; null, with an error in the log, for a missing target.</summary>
    public static Instance? GetInstance(Transform? target)
    {
        EnsureSingletonExist();
        if (!target)
        {
            KzLog.Error("KzTween.GetInstance failed - target is null");
            return null;
        }

        if (!s_instancesByTarget.TryGetValue(target, out Instance? instance))
            s_instances.Add(s_instancesByTarget[target] = instance = new Instance(target));
        return instance;
    }

    /// <summary>Pays behind the loading screen for what the first tween would: compiling an accessor takes some 20 ms once.</summary>
    public static void Prepare(IEnumerable<System.Type>? componentTypes = null)
    {
        var sample = new SceneObject("KzTween Prepare");
        foreach (System.Type type in componentTypes ?? [])
        {
            Component component = sample.Add(type);
            MemberPath.ReadAll(component);
            DestroyNow(component);
        }

        MoveTo(sample.transform, Vector3.one, 1);
        LookAt(sample.transform, Vector3.one, 1);
        ScaleTo(sample.transform, Vector3.one * 2, 1);
        ValueTo(sample.transform, "position.x", 1, 1);
        Destroy(sample, 1.1f);
    }

    protected override void OnFrame()
    {
        // Holders that callbacks make during the pass wait for the next one.
        for (int i = 0, count = s_instances.Count; i < count; i++)
            s_instances[i].Update();
        s_instances.RemoveAll(static instance => instance.Destroyed && s_instancesByTarget.Remove(instance.Target));
        UpdateCustomTweens();
    }

    private static KzTween EnsureSingletonExist() =>
        s_singleton ? s_singleton : s_singleton = Unloadable.CreateHost("KzTween").Add<KzTween>();

    private static Instance? Find(Transform? target) => target ? s_instancesByTarget.GetValueOrDefault(target) : null;

    private static Instance? HolderOf(Component? component) => component ? GetInstance(component.transform) : null;
}
