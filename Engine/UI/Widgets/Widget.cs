namespace Engine;

public enum Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>
/// A rectangle that takes part in layout and draws nothing itself; subclasses draw in <see cref="OnFill"/>.
/// Its object stands at the pivot. Reading a size settles pending layout first.
/// </summary>
public class Widget : UiRect
{
    private const int DEFAULT_SIZE = 100;
    private const float APPEARING_SECONDS = 0.15f;

    [Serialize] private Vector2 m_offset;
    private Geometry? m_geometry;
    private IWidgetOwner? m_inheritedForm;
    private Color m_filledColor;
    private float m_presence = 1;
    private bool m_changed = true, m_initialised;

    public Widget() => layout = new LayoutNode(this);

    /// <summary>Of a plain widget, which has nothing of its own to tint, the colour tints all that stands in it.</summary>
    [Serialize] public Color color { get; set; } = Color.white;
    [Serialize] public float saturation { get; set; } = 1;

    /// <summary>Fades the widget together with all that stands in it.</summary>
    [Serialize] public float opacity { get; set; } = 1;

    /// <summary>Lifts the widget and all that stands in it over (or under) the rest of its panel.</summary>
    [Serialize] public int depth { get; set; }
    [Serialize] public Pivot pivot { get; set => Relayout(ref field, value); } = Pivot.Center;
    [Serialize] public virtual Material? material { get; set; }

    /// <summary>Keeps the object's box collider as large as the widget.</summary>
    [Serialize] public bool fitCollider { get; set; }

    [Serialize] public Extent horizontalExtent { get; set => Relayout(ref field, value); } = Extent.Units(DEFAULT_SIZE);
    [Serialize] public Extent verticalExtent { get; set => Relayout(ref field, value); } = Extent.Units(DEFAULT_SIZE);

    /// <summary>Room between the edges and the children: left, bottom, right, top.</summary>
    [Serialize] public Vector4 padding { get; set => Relayout(ref field, value); }

    /// <summary>Leaves the children's positions to code.</summary>
    [Serialize] public bool free { get; set => Relayout(ref field, value); }

    /// <summary>Drawn before the widget that it stands in: a bar's track, a glow.</summary>
    [Serialize] public bool behind { get; set => Relayout(ref field, value); }

    /// <summary>In a scroll view: stays with the frame, neither scrolled nor clipped.</summary>
    [Serialize] public bool pinned { get; set => Relayout(ref field, value); }

    /// <summary>A box centres this widget and grows around it. True for what templates make; what code makes, code places.</summary>
    [Serialize] public bool managed { get; set => Relayout(ref field, value); }

    public override float alpha
    {
        get => color.a;
        set => color = color.WithAlpha(value);
    }

    public Color finalColor => owner is { } by ? color * by.finalColor : color;
    public float finalSaturation => saturation * (owner?.finalSaturation ?? 1);

    /// <summary>Setting it makes the width a fixed one.</summary>
    public int width
    {
        get => (int)localSize.x;
        set => horizontalExtent = horizontalExtent with { sizing = Sizing.Units, size = value };
    }

    /// <summary>Setting it makes the height a fixed one.</summary>
    public int height
    {
        get => (int)localSize.y;
        set => verticalExtent = verticalExtent with { sizing = Sizing.Units, size = value };
    }

    public Vector2 localSize
    {
        get
        {
            layout.Settle();
            return layout.size;
        }
    }

    /// <summary>Where the origin lies, from (0, 0) at the bottom left to (1, 1).</summary>
    public Vector2 pivotOffset
    {
        get
        {
            layout.Settle();
            return rawPivot;
        }
    }

    public override Rect localRect => new(scrolled - Vector2.Scale(localSize, rawPivot), layout.size);

    /// <summary>Moves the object away from where layout put it; for animation.</summary>
    public Vector2 offset
    {
        get => m_offset;
        set
        {
            transform.localPosition += (Vector3)(value - m_offset);
            m_offset = value;
        }
    }

    public Texture? mainTexture => shownTexture;
    public Panel? panel => InParents<Panel>(inactive: true);
    public DrawCall? drawCall => drawnAt == UiFrame.serial ? lastDrawCall : null;
    public virtual bool isVisible => enabled && finalColor.a > 0.002f;
    public virtual bool hasVertices => m_geometry?.vertices.Count > 0;

    /// <summary>False leaves the widget out of measured bounds and of its parent's turn.</summary>
    public virtual bool inBounds => true;

    /// <summary>Reserves a place in the drawing order for a mesh or particles, instead of drawing quads.</summary>
    public virtual bool ownDrawCall => false;

    public event Action? resized;

    internal LayoutNode layout { get; }

    /// <summary>Where layout last put the object. A copy keeps it, to know whether code has moved the original.</summary>
    [Serialize] internal Vector2 slot { get; set; }

    /// <summary>How far the frame of a scroll view lies from its object, which moves with the content.</summary>
    [Serialize] internal Vector2 scrolled { get; set; }

    /// <summary>The share of an <see cref="Entrance"/> that is still to come. The widget is drawn that much fainter, and shifted.</summary>
    internal float lag { get; set; }
    internal Vector2 lagShift { get; set; }
    internal Vector2 rawPivot => new(layout.origin[0] ?? (int)pivot % 3 / 2f, layout.origin[1] ?? 1 - (int)pivot / 3 / 2f);
    internal Geometry? geometry => m_geometry;
    internal DrawCall? lastDrawCall { get; set; }
    internal int drawnAt { get; set; } = -1;

    /// <summary>Counts the fills, so that the panel sees when the geometry has changed.</summary>
    internal int version { get; private set; }

    /// <summary>Only a rectangle: it has nothing to fill.</summary>
    internal bool isPlain => GetType() == typeof(Widget);
    internal IWidgetOwner? owner => form ?? m_inheritedForm;
    internal virtual Texture? shownTexture => null;
    internal virtual bool fillsColumn => !free;
    internal virtual bool printsGlyphs => false;

    /// <summary>The point that has to lie on a whole pixel for the widget to be sharp.</summary>
    internal virtual Vector2 pixelAnchor => localRect.min;

    /// <summary>
    /// The box around the widgets under <paramref name="root"/>, in the space of <paramref name="relativeTo"/> or the world.
    /// </summary>
    public static Bounds BoundsOf(Transform root, Transform? relativeTo, bool inactive) => WidgetBounds.Of(root, relativeTo, inactive);

    /// <summary>Has the geometry filled anew before the next picture.</summary>
    public void MarkChanged() => m_changed = true;

    /// <summary>Makes sure that something draws the widget: where no panel stands above, the outermost one gets one.</summary>
    public void JoinPanel()
    {
        if (panel)
            return;
        Widget outermost = this;
        while (outermost.transform.parent?.Get<Widget>() is { } above)
            outermost = above;
        outermost.Add<Panel>();
    }

    public void ParentChanged()
    {
        layout.Invalidate();
        MarkChanged();
    }

    public void FitCollider()
    {
        if (Get<BoxCollider>() is not { } box)
            return;
        Rect rect = localRect;
        box.center = rect.center;
        box.size = rect.size;
    }

    /// <summary>Once: when a template's widget wakes, or before one that code has made is first drawn.</summary>
    protected virtual void OnInit()
    {
    }

    /// <summary>Every frame in which the widget is active, after layout and before it is filled.</summary>
    protected virtual void OnRefresh()
    {
    }

    /// <summary>Adds the widget's quads, in its own space and in <see cref="finalColor"/>.</summary>
    protected virtual void OnFill(Geometry into)
    {
    }

    // What a template made is complete by now, and its window is measured before anything starts.
    protected override void OnWake()
    {
        if (managed)
            EnsureInitialised();
    }

    protected override void OnStart()
    {
        JoinPanel();
        if (fitCollider)
            FitCollider();
        EnsureInitialised();
    }

    /// <summary>Stores a value that changes how the widget looks.</summary>
    protected void Redraw<T>(ref T stored, T value)
    {
        m_changed |= !EqualityComparer<T>.Default.Equals(stored, value);
        stored = value;
    }

    /// <summary>Stores a value that may change the widget's size or place.</summary>
    protected void Relayout<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return;
        stored = value;
        m_changed = true;
        layout.Invalidate();
    }

    internal override void NoteChildrenChanged() => layout.Invalidate(placeAll: true);

    internal virtual Extent ExtentOn(int axis) => axis == 0 ? horizontalExtent : verticalExtent;

    /// <summary>The size that the widget would like, given what its children need.</summary>
    /// <param name="natural">False when the parent decides the size: a picture then asks for nothing.</param>
    internal virtual float Measure(int axis, float content, bool natural) => content;

    internal virtual void Arranged(bool sizeChanged)
    {
        if (fitCollider)
            FitCollider();
        if (!sizeChanged)
            return;
        MarkChanged();
        resized?.Invoke();
    }

    /// <summary>Brings the geometry up to date; the panel calls it every frame.</summary>
    internal virtual void Refresh(IWidgetOwner? inheritedForm)
    {
        m_inheritedForm = inheritedForm;
        EnsureInitialised();
        OnRefresh();
        if (isPlain || !isVisible || (!m_changed && m_filledColor == finalColor))
            return;
        m_changed = false;
        m_filledColor = finalColor;
        m_geometry ??= new Geometry();
        m_geometry.Clear();
        OnFill(m_geometry);
        version++;
    }

    /// <summary>
    /// How much of the widget there is to see in this frame. One whose picture is still being decoded stays away and then fades in, since
    /// its page would otherwise stand still, just while it opens.
    /// </summary>
    internal float Appear()
    {
        if (shownTexture is { isLate: true })
            m_presence = 0;
        else if (m_presence < 1)
            m_presence = MathF.Min(m_presence + Time.unscaledDelta / APPEARING_SECONDS, 1);
        return m_presence;
    }

    internal void EnsureInitialised()
    {
        if (m_initialised)
            return;
        m_initialised = true;
        OnInit();
    }
}
