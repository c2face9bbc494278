/*
 * Turns the objects under one panel into quads, draw calls and hit areas. Join settles the panel's
 * place first, because Refresh lets inner panels compare themselves with it. Refresh walks the
 * objects into entries and calls Rebuild only when they differ from the last ones; Rebuild fills
 * the buffer, the draw calls and the sequence. Enlist later passes that sequence to UiFrame,
 * stepping into inner panels where they stand, and Draw adds single calls to a list.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What an object takes over from those above it.</summary>
internal readonly record struct Inherited(Color tint, int depth, IWidgetOwner? form, bool takesHits);

/// <summary>
/// The geometry of one panel. Every frame it walks the panel's objects and notes what each shows, in the panel's space;
/// only when that differs from the frame before is the buffer written anew. So moving the panel itself, as scrolling does, costs nothing.
/// </summary>
internal sealed class PanelBatch(Panel panel) : IDisposable
{
    private readonly QuadBuffer m_buffer = new();
    /// <summary>
    /// Grows only. The draw call at index i is the spare at index i, so the objects and their
    /// shader values are reused from one rebuild to the next.
    /// </summary>
    private readonly List<DrawCall> m_spareCalls = [];

    // Draw calls, hit areas and the panels drawn in between, in drawing order.
    private readonly List<object> m_sequence = [];
    private List<Entry> m_entries = [], m_previous = [];
    private bool m_unsorted;

    public Panel panel { get; } = panel;
    public List<DrawCall> drawCalls { get; } = [];
    /// <summary>
    /// In world space, and applied only in Draw, so a changed region needs no rebuild.
    /// </summary>
    public ClipRegion clip { get; private set; }
    public int layer { get; private set; }
    public int formDepth { get; private set; }
    public int depth { get; private set; }

    /// <summary>The overlay canvas that the panel stands in; null when a camera draws it.</summary>
    public Canvas? overlay { get; private set; }

    public void Dispose() => m_buffer.Dispose();

    /// <summary>Takes over from the panel around this one. True when this one is drawn in its place there.</summary>
    public bool Join(PanelBatch? outer)
    {
        formDepth = panel.formDepth != 0 || panel.form is not null ? panel.formDepth : outer?.formDepth ?? 0;
        // An own depth of 0 gives way to the outer one only within the same form depth. Inside a
        // panel at form depth 2 and depth 5, a formless panel with zeros becomes (2, 5) and is
        // drawn in place; with depth 1 it becomes (2, 1) and is sorted separately.
        depth = panel.depth != 0 || outer is null || formDepth != outer.formDepth ? panel.depth : outer.depth;
        layer = panel.obj.layer != 0 ? panel.obj.layer : outer?.layer ?? UiRoot.UI_LAYER;
        overlay = panel is Canvas { overlay: true } canvas ? canvas : outer?.overlay;
        return outer is not null && formDepth == outer.formDepth && depth == outer.depth && ReferenceEquals(overlay, outer.overlay);
    }

    public void Refresh(Inherited inherited, ClipRegion outerClip)
    {
        // The clip region below may come from this widget's rectangle, so its layout has to settle
        // first.
        panel.Get<Widget>()?.layout.Settle();
        clip = panel.clipping == Clipping.None ? outerClip : OwnClip().Transformed(panel.transform.toWorld).Within(outerClip);
        (m_entries, m_previous, m_unsorted) = (m_previous, m_entries, false);
        m_entries.Clear();
        m_entries.EnsureCapacity(m_previous.Count);

        Color tint = inherited.tint.WithAlpha(inherited.tint.a * panel.alpha);
        // Places start from identity, relative to the panel, and depth starts again at 0. That
        // keeps the entries equal when only the panel moves or its own rank changes.
        Visit(panel.transform, Matrix.identity, inherited with { tint = tint, depth = 0, form = panel.form ?? inherited.form }, outerClip);
        if (m_unsorted)
            CollectionsMarshal.AsSpan(m_entries).Sort();
        // Compares all fields of each entry. Geometry is not among them, so new vertices alone are
        // noticed only through a different version.
        if (!CollectionsMarshal.AsSpan(m_entries).SequenceEqual(CollectionsMarshal.AsSpan(m_previous)))
            Rebuild();
    }

    /// <summary>Hands the draw calls and hit areas over to the frame, in order.</summary>
    public void Enlist()
    {
        foreach (object item in m_sequence)
        {
            if (item is DrawCall call)
                UiFrame.Enlist(call);
            else if (item is PanelBatch inner)
                inner.Enlist();
            else
                UiFrame.hitAreas.Add(new HitArea((Collider)item, this));
        }
    }

    /// <param name="toTarget">From the world to the space that the list draws in.</param>
    public void Draw(DrawCall call, DrawList list, in Matrix place, in Matrix toTarget)
    {
        // Most of a long list lies outside its frame.
        Bounds covered = call.bounds.Transformed(panel.transform.toWorld);
        // Both rectangles are in world space here; the clip region is brought into the target's
        // space only for the shader.
        if (!clip.rect.Overlaps(new Rect(covered.min, covered.size)))
            return;
        if (call.frosted)
            list.AddBlur(call.material, call.renderQueue);
        UiShaders.Set(call.values, call.texture, clip.Transformed(toTarget));
        list.Add(m_buffer, call.firstQuad, call.quads, call.material, place, call.renderQueue, call.values);
    }

    /// <summary>
    /// In the panel's space; a ScrollView's region wins over the panel's own settings. The fade
    /// runs left, bottom, right, top, hence x and y twice.
    /// </summary>
    private ClipRegion OwnClip() => panel.Get<ScrollView>()?.clipRegion
        ?? ClipRegion.Of(panel.localRect, new Vector4(panel.softness.x, panel.softness.y, panel.softness.x, panel.softness.y), panel.cut);

    /// <summary>
    /// The order of steps is the drawing order among equal depths: children behind, the widget, its
    /// collider, then the other children.
    /// </summary>
    private void Visit(Transform transform, Matrix place, Inherited inherited, in ClipRegion outerClip)
    {
        Widget? widget = transform.Get<Widget>();
        // Alphas multiply on the way down, and once a group lets hits through, nothing deeper can
        // turn them on again.
        if (transform.Get<CanvasGroup>() is { enabled: true } group)
            inherited = inherited with { tint = Faded(inherited.tint, group.alpha), takesHits = inherited.takesHits && group.blocksHits };
        if (widget is not null)
            inherited = Refresh(widget, inherited);
        // The shifted place is passed on to the children too. At a lag of 0.25 they stand a
        // quarter of lagShift away, at 75% of their opacity.
        if (widget is { lag: > 0 })
            place = Matrix.Translate(widget.lagShift * widget.lag) * place;

        bool split = widget is { layout.hasChildrenBehind: true };
        if (split)
            VisitChildren(transform, place, inherited, outerClip, behind: true);
        if (widget is not null)
            AddIfShown(widget, place, inherited);
        if (inherited.takesHits && transform.Get<Collider>() is { enabled: true } collider)
            Add(new Entry { item = collider, depth = inherited.depth });
        VisitChildren(transform, place, inherited, outerClip, behind: split ? false : null);
    }

    /// <param name="behind">Only the children that are drawn behind their parent, only the others, or all.</param>
    private void VisitChildren(Transform parent, in Matrix place, in Inherited inherited, in ClipRegion outerClip, bool? behind)
    {
        for (int i = 0; i < parent.childCount; i++)
        {
            Transform child = parent.GetChild(i);
            // A child without a widget counts as not behind. With null for behind, one pass takes
            // all active children.
            if (!child.obj.activeSelf || (behind.HasValue && behind != (child.Get<Widget>()?.behind ?? false)))
                continue;
            // A disabled panel hides everything below it. An enabled one gets no place, since its
            // entries are relative to its own transform.
            if (child.Get<Panel>() is not { } inner)
                Visit(child, WidgetBounds.PlaceOf(child, place), inherited, outerClip);
            else if (inner.enabled)
                VisitPanel(inner, inherited, outerClip);
        }
    }

    /// <summary>Answers what holds for the widget and all that stands in it.</summary>
    private static Inherited Refresh(Widget widget, Inherited inherited)
    {
        widget.layout.WatchFreeChildren();
        widget.layout.Settle();
        // An error in one widget is logged, and the walk goes on with the rest of the panel.
        try
        {
            if (widget.enabled)
                widget.Refresh(inherited.form);
        }
        catch (Exception error)
        {
            Log.Write(error);
        }

        Color tint = widget.isPlain ? inherited.tint * widget.color : inherited.tint;
        // Depths add up along the parents: 2 inside 3 gives 5. Opacity 0.8 with lag 0.25 leaves
        // 0.8 × 0.75 = 0.6 of the alpha.
        return inherited with { tint = Faded(tint, widget.opacity * (1 - widget.lag)), depth = inherited.depth + widget.depth,
            form = widget.owner };
    }

    private void AddIfShown(Widget widget, in Matrix place, in Inherited inherited)
    {
        // A widget with its own draw call is entered even without vertices, to keep its place in
        // the order. Appear is asked only once these tests are passed.
        if (!(widget.ownDrawCall || widget.hasVertices) || inherited.tint.a <= 0 || !widget.isVisible)
            return;
        float presence = widget.Appear();
        if (presence <= 0)
            return;
        widget.drawnAt = UiFrame.serial;
        Add(new Entry
        {
            item = widget, depth = inherited.depth, version = widget.version, place = Snapped(widget, place),
            tint = Faded(inherited.tint, presence),
            saturation = widget.finalSaturation, material = widget.material, texture = widget.shownTexture,
        });
    }

    private void VisitPanel(Panel inner, Inherited inherited, in ClipRegion outerClip)
    {
        Widget? widget = inner.Get<Widget>();
        // Join has to come before the inner Refresh, which reads the joined depths for its own
        // inner panels. A panel that is not drawn in place goes to the stack, which UiFrame sorts.
        if (inner.batch.Join(this))
            Add(new Entry { item = inner.batch, depth = inherited.depth + (widget?.depth ?? 0) });
        else
            UiFrame.stack.Add(inner.batch);
        // A pinned panel is cut by what surrounds this panel, not by this panel's own region.
        inner.batch.Refresh(inherited, widget is { pinned: true } ? outerClip : clip);
    }

    private static Color Faded(Color tint, float alpha) => tint.WithAlpha(tint.a * alpha);

    /// <summary>Moves an upright widget by less than a pixel, so that its glyphs or its edges meet whole ones.</summary>
    private static Matrix Snapped(Widget widget, Matrix place)
    {
        if (place.numeric.M12 != 0)
            return place;
        float unit = UiRoot.unitsPerPixel;
        Vector3 anchor = place.MultiplyPoint(widget.pixelAnchor);
        // With a unit of 0.5, an anchor at 3.3 gives floor(6.6 + 0.5) = 7, so 3.5, and the widget
        // moves by 0.2.
        place.numeric.M41 += MathF.Floor(anchor.x / unit + 0.5f) * unit - anchor.x;
        place.numeric.M42 += MathF.Floor(anchor.y / unit + 0.5f) * unit - anchor.y;
        return place;
    }

    private void Add(Entry entry)
    {
        // Set only when a depth falls below the one before it, so a walk that is already in order
        // skips the sort.
        m_unsorted |= m_entries.Count > 0 && entry.depth < m_entries[^1].depth;
        entry.order = m_entries.Count;
        m_entries.Add(entry);
    }

    private void Rebuild()
    {
        m_buffer.Clear();
        m_buffer.Reserve(CountQuads());
        m_sequence.Clear();
        drawCalls.Clear();
        DrawCall? open = null;
        foreach (ref Entry entry in CollectionsMarshal.AsSpan(m_entries))
        {
            if (entry.item is not Widget widget)
            {
                m_sequence.Add(entry.item);
                // An inner panel draws between the quads around it and so ends the run; a collider
                // draws nothing and leaves it open.
                open = entry.item is PanelBatch ? null : open;
                continue;
            }

            // Glyphs come from a second texture, so a text fits into any run.
            Texture? texture = widget.printsGlyphs ? null : entry.texture ?? Texture.white;
            // Plain image, text, plain image make one call if their material agrees; an image with
            // another texture starts a second. A frost starts its own, so that its blur takes in
            // all that was drawn before.
            bool fitsRun = open is not null && ReferenceEquals(open.ownMaterial, entry.material) && !widget.ownDrawCall
                && widget is not Frost
                && (texture is null || open.texture is null || ReferenceEquals(open.texture, texture));
            widget.lastDrawCall = open = fitsRun ? open! : OpenCall(entry.material);
            // The call stays empty but still gets a queue number. Closing the run makes later
            // widgets draw after whatever uses that number.
            if (widget.ownDrawCall || widget.geometry is null)
            {
                open = null;
                continue;
            }

            // A run that began with text takes the texture of the first image that joins it.
            open.texture ??= texture;
            if (widget is Frost)
            {
                open.frosted = true;
                open.frostAlpha = widget.finalColor.a * entry.tint.a;
            }
            Bounds covered = UiShaders.Write(m_buffer, widget.geometry, entry.place, entry.tint, entry.saturation, texture);
            // A reused call still holds old bounds, so the first widget replaces them and only
            // later ones extend them.
            if (open.quads > 0)
                covered.Encapsulate(open.bounds);
            open.bounds = covered;
            open.quads = m_buffer.count - open.firstQuad;
        }
    }

    private int CountQuads()
    {
        int corners = 0;
        foreach (ref Entry entry in CollectionsMarshal.AsSpan(m_entries))
            corners += (entry.item as Widget)?.geometry?.vertices.Count ?? 0;
        // Four corners make a quad: 12 vertices count as 3. Widgets with their own draw call are
        // counted but not written, so this can exceed what is used.
        return corners / 4;
    }

    private DrawCall OpenCall(Material? material)
    {
        if (m_spareCalls.Count == drawCalls.Count)
            m_spareCalls.Add(new DrawCall(panel));
        DrawCall call = m_spareCalls[drawCalls.Count];
        call.ownMaterial = material;
        call.texture = null;
        call.frosted = false;
        call.firstQuad = m_buffer.count;
        call.quads = 0;
        drawCalls.Add(call);
        m_sequence.Add(call);
        return call;
    }

    /// <summary>A widget as it is shown, a hit area, or an inner panel.</summary>
    private record struct Entry : IComparable<Entry>
    {
        public object item;
        public int depth, order, version;
        public Matrix place;
        public Color tint;
        public float saturation;
        public Material? material;
        public Texture? texture;

        /// <summary>
        /// Span sorting is not stable, so order, the position in the walk, decides between equal
        /// depths: depths 0, 1, 0 come out as first, third, second.
        /// </summary>
        public readonly int CompareTo(Entry other) => depth != other.depth ? depth.CompareTo(other.depth) : order.CompareTo(other.order);
    }
}
