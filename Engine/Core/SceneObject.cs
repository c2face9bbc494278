namespace Engine;

/// <summary>A named thing in the scene: a <see cref="Transform"/> and the components that stand on it.</summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<Component> m_components = [];
    private bool m_leaving;

    public SceneObject(string name, Transform? parent = null) : this(name, parent, parent.Alive()?.obj.isTemplate ?? false)
    {
    }

    private SceneObject(string name, Transform? parent, bool isTemplate)
    {
        parent = parent.Alive();
        this.name = name;
        this.isTemplate = isTemplate;
        layer = parent?.obj.layer ?? 0;
        transform = new Transform();
        Attach(transform);
        transform.Link(parent);
        RefreshActive();
        parent?.obj.Notify(Callbacks.ChildrenChanged);
    }

    /// <summary>The objects at the top of the scene.</summary>
    public static IReadOnlyList<Transform> roots => World.roots;

    public Transform transform { get; }

    public string tag { get; set; } = "";

    public int layer { get; set; }

    /// <summary>A root with this flag survives scene changes.</summary>
    public bool keep { get; set; }

    /// <summary>Outside every scene: never active, only there to be cloned.</summary>
    public bool isTemplate { get; private set; }

    public bool activeSelf { get; private set; } = true;

    /// <summary>Switched on, as are all objects above it.</summary>
    public bool active { get; private set; }

    /// <summary>It is being removed right now, alone or with an object above it.</summary>
    public bool isLeaving => m_leaving || transform.parent is { obj.isLeaving: true };

    public IReadOnlyList<Component> components => m_components;

    internal bool doomedWithParents => doomed || transform.parent is { obj.doomedWithParents: true };

    /// <summary>An empty template, for code that puts one together itself.</summary>
    public static SceneObject NewTemplate(string name) => new(name, null, isTemplate: true);

    /// <summary>The first active object of that name; "a/b" goes on below it.</summary>
    public static SceneObject? Find(string name)
    {
        string[] steps = name.Split('/', 2);
        using var all = new Borrowed<Transform>();
        FindAll(all.list);
        foreach (Transform candidate in all.list)
        {
            if (candidate.name == steps[0] && (steps.Length == 1 ? candidate : candidate.Find(steps[1])) is { obj.active: true } found)
                return found.obj;
        }

        return null;
    }

    /// <summary>Replaces the content of the list with all such components of the scene.</summary>
    public static void FindAll<T>(List<T> into, bool inactive = false)
    {
        into.Clear();
        foreach (Transform root in World.roots)
        {
            if (inactive || root.obj.active)
                root.obj.Collect(into, inactive);
        }
    }

    public static T? FindFirst<T>(bool inactive = false) where T : class
    {
        foreach (Transform root in World.roots)
        {
            if ((inactive || root.obj.active) && root.InChildren<T>(inactive) is { } found)
                return found;
        }

        return null;
    }

    public void SetActive(bool on)
    {
        if (activeSelf == on || !exists)
            return;
        activeSelf = on;
        RefreshActive();
        transform.parent?.obj.Notify(Callbacks.ChildrenChanged);
    }

    /// <summary>Sets the layer of the whole subtree.</summary>
    public void SetLayer(int layer)
    {
        this.layer = layer;
        foreach (Transform child in transform)
            child.obj.SetLayer(layer);
    }

    public T Add<T>() where T : Component => (T)Add(typeof(T));

    public Component Add(Type type)
    {
        if (type == typeof(Transform))
            return transform;
        var component = (Component)Activator.CreateInstance(type, nonPublic: true)!;
        Attach(component);
        if (!exists)
            component.Vanish();
        component.Wake();
        component.SyncEnabled();
        return component;
    }

    /// <summary>The first component of that class, base class or interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in m_components)
        {
            if (component is T match && component.exists)
                return match;
        }

        return null;
    }

    public Component? Get(Type type)
    {
        foreach (Component component in m_components)
        {
            if (component.exists && type.IsInstanceOfType(component))
                return component;
        }

        return null;
    }

    public T GetOrAdd<T>() where T : Component => Get<T>() ?? Add<T>();

    /// <summary>Replaces the content of the list with such components of this object.</summary>
    public void GetAll<T>(List<T> into)
    {
        into.Clear();
        CollectOwn(into);
    }

    /// <summary>The nearest such component, from this object upwards. This object counts even while it is inactive.</summary>
    public T? InParents<T>(bool inactive = false) where T : class
    {
        for (SceneObject? at = this; at is not null; at = at.transform.parent?.obj)
        {
            if ((inactive || at.activeSelf || ReferenceEquals(at, this)) && at.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The first such component, from this object downwards; below children that are switched off only on request.</summary>
    public T? InChildren<T>(bool inactive = false) where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (Transform child in transform)
        {
            if ((inactive || child.obj.activeSelf) && child.obj.InChildren<T>(inactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Replaces the content of the list with all that <see cref="InChildren"/> could find.</summary>
    public void All<T>(List<T> into, bool inactive = false)
    {
        into.Clear();
        Collect(into, inactive);
    }

    public List<T> All<T>(bool inactive = false)
    {
        List<T> found = [];
        Collect(found, inactive);
        return found;
    }

    /// <summary>Calls the method of that name, with no or one argument, on every component that has it. False when none has.</summary>
    public bool Send(string method, object? argument = null)
    {
        bool heard = false;
        using var receivers = new Borrowed<Component>(m_components);
        foreach (Component component in receivers.list)
            heard |= component.exists && Messages.Deliver(component, method, argument);
        return heard;
    }

    internal void Detach(Component component) => m_components.Remove(component);

    internal void Notify(Callbacks callback)
    {
        for (int i = 0; i < m_components.Count; i++)
        {
            if (callback == Callbacks.ChildrenChanged)
                m_components[i].NoteChildrenChanged();
            if (active)
                m_components[i].Call(callback);
        }
    }

    /// <summary>Turns a finished template into an object of the scene, not yet woken.</summary>
    internal void LeaveWorkshop(Transform? parent)
    {
        SetTemplate(parent?.obj.isTemplate ?? false);
        transform.Link(parent);
    }

    /// <summary>Turns a finished template into an object of the scene, and wakes it.</summary>
    internal void EnterScene(Transform? parent)
    {
        LeaveWorkshop(parent);
        RefreshActive();
        parent?.obj.Notify(Callbacks.ChildrenChanged);
    }

    /// <summary>Brings <see cref="active"/> of the subtree in line, then tells the components: all wakes before all enables.</summary>
    internal void RefreshActive()
    {
        using var changed = new Borrowed<Component>();
        UpdateFlags(changed.list);
        if (active)
        {
            WakeTogether(changed.list);
            return;
        }

        foreach (Component component in changed.list)
            component.Sleep();
    }

    internal static void WakeTogether(List<Component> components)
    {
        foreach (Component component in components)
            component.Wake();
        foreach (Component component in components)
            component.SyncEnabled();
    }

    internal void UpdateFlags(List<Component> changed)
    {
        bool now = activeSelf && !isTemplate && !m_leaving && transform.parent is not { obj.active: false };
        if (now == active)
            return;
        active = now;
        transform.ForgetMotion();
        changed.AddRange(m_components);
        foreach (Transform child in transform)
            child.obj.UpdateFlags(changed);
    }

    internal void SetTemplate(bool on)
    {
        isTemplate = on;
        foreach (Transform child in transform)
            child.obj.SetTemplate(on);
    }

    internal override void Remove()
    {
        if (m_leaving)
            return;
        m_leaving = doomed = true;
        RefreshActive();
        TakeLeave();
        SceneObject? parent = transform.parent?.obj;
        transform.Unlink();
        Vanish();
        parent?.Notify(Callbacks.ChildrenChanged);
    }

    private void TakeLeave()
    {
        m_leaving = true;
        using var components = new Borrowed<Component>(m_components);
        foreach (Component component in components.list)
            component.TakeLeave();

        // A callback may move a child elsewhere, which saves it.
        using var children = new Borrowed<Transform>(transform.children);
        foreach (Transform child in children.list)
        {
            if (ReferenceEquals(child.parent, transform))
                child.obj.TakeLeave();
        }
    }

    private void Vanish()
    {
        exists = false;
        foreach (Component component in m_components)
            component.Vanish();
        foreach (Transform child in transform)
            child.obj.Vanish();
    }

    private void Attach(Component component)
    {
        component.Attach(this);
        m_components.Add(component);
    }

    private void CollectOwn<T>(List<T> into)
    {
        foreach (Component component in m_components)
        {
            if (component is T match && component.exists)
                into.Add(match);
        }
    }

    private void Collect<T>(List<T> into, bool inactive)
    {
        CollectOwn(into);
        foreach (Transform child in transform)
        {
            if (inactive || child.obj.activeSelf)
                child.obj.Collect(into, inactive);
        }
    }
}
