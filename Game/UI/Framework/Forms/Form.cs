using System.Runtime.CompilerServices;

namespace Game.UI;

/// <summary>
/// Base of every piece of the interface that has behaviour. A form owns the objects below it as far as the next form,
/// hands colour, saturation and depth down to them, and relays named events to their animations.
/// </summary>
public partial class Form : Component, IWidgetOwner
{
    private const float LONGEST_FRAME = 1;

    [Serialize] protected Color m_color = Color.white;
    [Serialize] protected float m_saturate = 1;
    [Serialize] protected bool m_inheritColor = true;
    [Serialize] private bool m_staticPosition, m_staticRotation = true, m_staticScale;
    [Serialize] private List<SceneObject> m_boundsWidgets = [];

    private HashSet<Action>? m_endListening;
    private Dictionary<string, object>? m_questions;
    private Color? m_lastColor;
    private float m_lastSaturate;

    public Transform CachedTransform => transform;

    /// <summary>A locked form takes no input.</summary>
    public virtual bool IsLocked => Parent is { IsLocked: true };

    /// <summary>The place of its window among the open ones, from the back.</summary>
    public int Depth { get; set; }

    public Color FinalColor_value { get; protected set; } = Color.white;
    public float FinalSaturate_value { get; protected set; } = 1;
    public float FinalAlpha => FinalColor_value.a;
    public bool FinalStaticPosition { get; private set; }
    public bool FinalStaticRotation { get; private set; }
    public bool FinalStaticScale { get; private set; }

    public Color Color
    {
        get => m_color;
        set
        {
            if (value != m_color)
                Recolor(ref m_color, value);
        }
    }

    public float Alpha { get => m_color.a; set => Color = m_color.WithAlpha(value); }
    public float Saturate { get => m_saturate; set => Recolor(ref m_saturate, value); }
    public bool InheritColor { get => m_inheritColor; set => Recolor(ref m_inheritColor, value); }

    /// <summary>Saturation always inherits.</summary>
    public bool InheritSaturate { get => true; set => PropagateColor(); }

    public bool StaticPosition { get => m_staticPosition; set => SetStatic(ref m_staticPosition, value); }
    public bool StaticRotation { get => m_staticRotation; set => SetStatic(ref m_staticRotation, value); }
    public bool StaticScale { get => m_staticScale; set => SetStatic(ref m_staticScale, value); }

    /// <summary><see cref="Color"/>, under the name by which clips reach it.</summary>
    public Color color { get => Color; set => Color = value; }

    Color IWidgetOwner.finalColor => FinalColor_value;
    float IWidgetOwner.finalSaturation => FinalSaturate_value;

    /// <summary>The seconds of this frame, whatever the time scale.</summary>
    protected static float RealTimeDelta => MathF.Min(Time.unscaledDelta, LONGEST_FRAME);

    public virtual void ApplyColor()
    {
        FinalColor_value = m_inheritColor && Parent is not null ? Parent.FinalColor_value * m_color : m_color;
        FinalSaturate_value = m_saturate * (Parent?.FinalSaturate_value ?? 1);
    }

    public void PropagateColor()
    {
        ApplyColor();
        foreach (Form child in m_cachedChilds)
            child.PropagateColor();
    }

    public void ApplyStatic()
    {
        FinalStaticPosition = m_staticPosition || Parent is { FinalStaticPosition: true };
        FinalStaticRotation = m_staticRotation || Parent is { FinalStaticRotation: true };
        FinalStaticScale = m_staticScale || Parent is { FinalStaticScale: true };
    }

    public void PropagateStatic()
    {
        ApplyStatic();
        foreach (Form child in m_cachedChilds)
            child.PropagateStatic();
    }

    public void PropagateDepth()
    {
        Depth = Parent?.Depth ?? Depth;
        foreach (Form child in m_cachedChilds)
            child.PropagateDepth();
        foreach (Panel panel in m_cachedPanels)
            panel.formDepth = Depth;
    }

    /// <summary>Brings geometry and hit areas up to date now instead of before the next picture.</summary>
    public void RefreshPanels()
    {
        // The engine refreshes all panels in one go.
        if (m_cachedPanels.Count > 0)
            Panel.SortAll();
    }

    public void InvalidateWidgets()
    {
        foreach (Widget widget in m_cachedWidgets.Where(widget => widget))
        {
            widget.JoinPanel();
            widget.ParentChanged();
        }

        foreach (Form child in m_cachedChilds)
            child.InvalidateWidgets();
    }

    public void ApplyAligners() => All<UICentrer_old>().ForEach(centrer => centrer.Align());

    public void ApplyTables()
    {
        All<UIGrid>().ForEach(grid => grid.Reposition());

        // Other tables follow their children by themselves.
        foreach (Table table in All<Table>().Where(table => table.sorted || table.order is not null || table.keepInPanel))
            table.Reposition();
    }

    /// <summary>The box around the form's widgets, in the space of the interface's root.</summary>
    public Bounds GetBounds()
    {
        Transform? root = UICore.Instance?.transform;
        Bounds bounds = Widget.BoundsOf(m_boundsWidgets.FirstOrDefault()?.transform ?? transform, root, inactive: false);
        foreach (SceneObject part in m_boundsWidgets.Skip(1))
            bounds.Encapsulate(Widget.BoundsOf(part.transform, root, inactive: false));
        return bounds;
    }

    /// <summary>The listener through which this form hears the pointer on an object; it is silent while the form is locked.</summary>
    public UIFormEventListener GetEventListener(SceneObject target) => UIFormEventListener.Get(this, target);

    /// <inheritdoc cref="GetEventListener(SceneObject)"/>
    public UIFormEventListener GetEventListener(Component target) => GetEventListener(target.obj);

    /// <inheritdoc cref="GetEventListener(SceneObject)"/>
    public UIFormEventListener GetEventListener() => GetEventListener(obj);

    /// <summary>
    /// Listens until this form is hidden: <c>Listen(() => Inventory.OnChanged += Fill, () => Inventory.OnChanged -= Fill)</c>.
    /// Called again with the same pair it does nothing, so it may stand where content is filled.
    /// </summary>
    protected void Listen(Action begin, Action end)
    {
        if ((m_endListening ??= []).Add(end))
            begin();
    }

    /// <summary>
    /// For each question to the server whose answer this form will show: says, when an answer comes, whether it is still awaited. It isn't
    /// once the form was hidden, or has asked the same again about something else.
    /// <code>
    /// Func&lt;bool&gt; isAwaited = Ask();
    /// Service.GetName(id, (name, code) => { if (isAwaited()) ShowName(name); });
    /// </code>
    /// </summary>
    /// <param name="question">What is asked. The method that asks gives it its name.</param>
    protected Func<bool> Ask([CallerMemberName] string question = "")
    {
        object asked = (m_questions ??= [])[question] = new object();
        return () => exists && m_questions?.GetValueOrDefault(question) == asked;
    }

    private protected void EndListening()
    {
        m_questions = null;
        HashSet<Action>? endings = m_endListening;
        m_endListening = null;
        foreach (Action end in endings ?? [])
            Guard(end);
    }

    /// <summary>Once, when the object first becomes active.</summary>
    protected virtual void OnAwake() { }

    /// <summary>Once, at the first traversal: the place for binds and callbacks.</summary>
    protected virtual void OnInit() { }

    protected virtual void OnEnabled() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnLateUpdate() { }

    protected override void OnWake() => OnAwake();

    protected sealed override void OnEnable() => OnEnabled();

    protected sealed override void OnDisable()
    {
        EndListening();
        OnDisabled();
    }

    protected sealed override void OnFrame() => OnUpdate();

    protected sealed override void OnLateFrame()
    {
        if (m_lastColor != m_color || m_lastSaturate != m_saturate)
        {
            EnsureTraversed();
            m_lastColor = m_color;
            m_lastSaturate = m_saturate;
            PropagateColor();
        }

        OnLateUpdate();
    }

    private void Recolor<T>(ref T stored, T value)
    {
        stored = value;
        PropagateColor();
    }

    private void SetStatic(ref bool flag, bool value)
    {
        flag = value;
        PropagateStatic();
    }
}
