namespace Game.Foundation;

/// <summary>A slot that fills itself with a copy of a template at a chosen moment of its life, and empties itself at another.</summary>
public class DynamicSceneObject : Component
{
    [Serialize] private Component? m_template;
    [Serialize] private InstantiateType m_instantiate = InstantiateType.OnWake;
    [Serialize] private DestroyType m_destroy = DestroyType.OnDestroyed;
    [Serialize] private Vector3 m_position;
    [Serialize] private Vector3 m_rotation;
    [Serialize] private Vector3 m_scale = Vector3.one;
    [Serialize] private string m_name = "";

    private Component? m_cachedComponent;

    public enum InstantiateType { OnWake = 0, OnEnabled = 1, OnStart = 2, CustomCall = 3 }

    public enum DestroyType { OnDisabled = 0, OnDestroyed = 1, CustomCall = 2 }

    public Component? Template
    {
        get => m_template;
        set => m_template = value;
    }

    public Component? Instance { get; private set; }

    public Transform CachedTransform => transform;

    /// <summary>Makes a slot of the target and fills it at once.</summary>
    public static DynamicSceneObject? Attach(SceneObject? target, Component? template)
    {
        if (!target)
            return null;

        DynamicSceneObject slot = target.Add<DynamicSceneObject>();
        slot.m_template = template;
        slot.CreateInstance();
        return slot;
    }

    /// <summary>One entry per slot, null for a missing or empty one.</summary>
    public static List<T?> GetCachedComponents<T>(IEnumerable<DynamicSceneObject?>? slots) where T : Component =>
        [.. (slots ?? []).Select(slot => slot.Alive()?.GetCachedComponent<T>())];

    public void CreateInstance()
    {
        if (!m_template || Instance)
            return;

        Instance = Clone(m_template, transform);
        if (!string.IsNullOrEmpty(m_name))
            Instance.obj.name = m_name;
        Instance.transform.localPosition = m_position;
        Instance.transform.localRotation = Quaternion.Euler(m_rotation);
        Instance.transform.localScale = m_scale;
    }

    public void DestroyInstance()
    {
        GoHelper.DestroyInstance(Instance);

        // The old copy lives until the frame ends; the cache must not hand it out in place of a new one.
        Instance = m_cachedComponent = null;
    }

    public T? GetCachedComponent<T>() where T : Component => GetCachedComponent(typeof(T)) as T;

    public Component? GetCachedComponent(Type type)
    {
        if (m_cachedComponent && m_cachedComponent.GetType() == type)
            return m_cachedComponent;

        return Instance.Alive()?.obj.Get(type) is { } found ? m_cachedComponent = found : null;
    }

    protected override void OnWake() => CreateAt(InstantiateType.OnWake);

    protected override void OnEnable() => CreateAt(InstantiateType.OnEnabled);

    protected override void OnStart() => CreateAt(InstantiateType.OnStart);

    protected override void OnDisable() => DestroyAt(DestroyType.OnDisabled);

    protected override void OnDestroy() => DestroyAt(DestroyType.OnDestroyed);

    private void CreateAt(InstantiateType moment)
    {
        if (m_instantiate == moment)
            CreateInstance();
    }

    private void DestroyAt(DestroyType moment)
    {
        if (m_destroy == moment)
            DestroyInstance();
    }
}

/// <summary>Marks an object whose children are slots.</summary>
public sealed class DynamicSceneObjects : Component;
