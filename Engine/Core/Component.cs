namespace Engine;

/// <summary>A part of a <see cref="SceneObject"/>: data, and callbacks in the order of the frame.</summary>
public abstract class Component : EngineObject
{
    private bool m_enabled = true;
    private bool m_woke, m_heardEnable, m_removing;
    private Callbacks m_callbacks;
    private List<Routine>? m_routines;

    /// <summary>Where this component stands in each <see cref="CallbackList"/>.</summary>
    internal ListPlaces places;

    public SceneObject obj { get; private set; } = null!;

    public Transform transform => obj.transform;

    public sealed override string name
    {
        get => obj.name;
        set => obj.name = value;
    }

    /// <summary>Off: no start, fixed, frame or late callback. Methods still answer and routines go on.</summary>
    [Serialize]
    public bool enabled
    {
        get => m_enabled;
        set
        {
            m_enabled = value;
            SyncEnabled();
        }
    }

    /// <summary>Enabled, on an active object.</summary>
    public bool live => m_enabled && obj.active && !m_removing;

    internal bool started { get; private set; }

    /// <summary>Methods that a template bound to delegates of this component; a clone binds them anew.</summary>
    internal List<MethodBinding>? bindings { get; set; }

    public T Add<T>() where T : Component => obj.Add<T>();
    public T? Get<T>() where T : class => obj.Get<T>();
    public T GetOrAdd<T>() where T : Component => obj.GetOrAdd<T>();
    public void GetAll<T>(List<T> into) => obj.GetAll(into);
    public T? InParents<T>(bool inactive = false) where T : class => obj.InParents<T>(inactive);
    public T? InChildren<T>(bool inactive = false) where T : class => obj.InChildren<T>(inactive);
    public void All<T>(List<T> into, bool inactive = false) => obj.All(into, inactive);
    public List<T> All<T>(bool inactive = false) => obj.All<T>(inactive);
    public bool Send(string method, object? argument = null) => obj.Send(method, argument);

    /// <summary>Runs the first step now, each later one in a later frame. The routine ends when the object becomes inactive.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        if (!exists || !obj.active)
        {
            Log.Write(LogKind.Warning, $"A routine can't start on {this}: the object is inactive.");
            return Routine.finished;
        }

        return Routine.Start(steps, m_routines ??= []);
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutines()
    {
        if (m_routines is not { Count: > 0 })
            return;
        using var routines = new Borrowed<Routine>(m_routines);
        foreach (Routine routine in routines.list)
            routine.Stop();
    }

    /// <summary>Once, inside the call that first makes the object active. Template values are set by then.</summary>
    protected virtual void OnWake() { }

    protected virtual void OnEnable() { }

    /// <summary>Once, before the first fixed, frame or late callback.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnFixedStep() { }

    protected virtual void OnFrame() { }

    protected virtual void OnLateFrame() { }

    protected virtual void OnDisable() { }

    /// <summary>Only for components that woke.</summary>
    protected virtual void OnDestroy() { }

    /// <summary>The active object, or one above it, was given another parent.</summary>
    protected virtual void OnParentChanged() { }

    /// <summary>A child of the active object came, went, changed its place in the order, or was switched on or off.</summary>
    protected virtual void OnChildrenChanged() { }

    /// <summary>Like <see cref="OnChildrenChanged"/>, but also on an inactive object: windows are laid out before they show.</summary>
    internal virtual void NoteChildrenChanged() { }

    /// <summary>Whether its class, or one that it derives from, has that name.</summary>
    internal bool IsOfClass(string className)
    {
        Type? type = GetType();
        while (type is not null && type.Name != className)
            type = type.BaseType;
        return type is not null;
    }

    internal void Attach(SceneObject owner)
    {
        obj = owner;
        m_callbacks = CallbackTable.Of(GetType());
        started = (m_callbacks & Callbacks.Start) == 0;
    }

    internal void Wake()
    {
        if (!obj.active || m_removing)
            return;
        World.Enlist(this, m_callbacks);
        if (m_woke)
            return;
        m_woke = true;
        Call(Callbacks.Wake);
    }

    /// <summary>Tells the component when it has become live, or ceased to be.</summary>
    internal void SyncEnabled()
    {
        if (!m_woke || m_heardEnable == live)
            return;
        m_heardEnable = live;
        if (m_heardEnable && !started)
            World.AwaitStart(this);
        Call(m_heardEnable ? Callbacks.Enable : Callbacks.Disable);
    }

    internal void Sleep()
    {
        if (obj.active && !m_removing)
            return;
        World.Delist(this);
        SyncEnabled();

        // OnDisable may have switched the object on again.
        if (!obj.active || m_removing)
            StopRoutines();
    }

    internal void Start()
    {
        if (started || !live || doomed || obj.doomedWithParents)
            return;
        started = true;
        Call(Callbacks.Start);
    }

    internal void Call(Callbacks callback)
    {
        if ((m_callbacks & callback) == 0)
            return;
        try
        {
            switch (callback)
            {
                case Callbacks.Frame: OnFrame(); break;
                case Callbacks.LateFrame: OnLateFrame(); break;
                case Callbacks.FixedStep: OnFixedStep(); break;
                case Callbacks.Wake: OnWake(); break;
                case Callbacks.Enable: OnEnable(); break;
                case Callbacks.Start: OnStart(); break;
                case Callbacks.Disable: OnDisable(); break;
                case Callbacks.Destroy: OnDestroy(); break;
                case Callbacks.ParentChanged: OnParentChanged(); break;
                case Callbacks.ChildrenChanged: OnChildrenChanged(); break;
            }
        }
        catch (Exception error)
        {
            Log.Write(error);
        }
    }

    /// <summary>The last callbacks. The component exists until <see cref="Vanish"/>.</summary>
    internal void TakeLeave()
    {
        if (m_removing)
            return;
        m_removing = true;
        Sleep();
        if (m_woke)
            Call(Callbacks.Destroy);
        StopRoutines();
    }

    internal void Vanish() => exists = false;

    internal override void Remove()
    {
        TakeLeave();
        obj.Detach(this);
        Vanish();
    }
}
