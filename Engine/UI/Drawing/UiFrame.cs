/*
 * Refreshes all panels, sorts the stack and numbers the draw calls, which Collect and
 * CollectOverlay later add to the renderer's lists. RefreshPanels starts only at outermost panels;
 * their batches reach the inner ones and put those that are drawn separately on the stack.
 * Enlisting must follow the sort, since the queue numbers, the hit areas and the blur cover all
 * depend on that order.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The interface's part of a frame: lays out, fills and orders all panels, and hands their draws to the renderer.</summary>
internal static class UiFrame
{
    private const int FIRST_QUEUE = 3000;
    private const float OPAQUE = 0.999f;

    private static readonly List<DrawCall> s_drawCalls = [];
    /// <summary>
    /// Compared from left to right; the id settles ties, so equal panels don't swap places between
    /// frames.
    /// </summary>
    private static readonly Comparison<PanelBatch> s_drawingOrder = (a, b) =>
        (a.overlay?.order ?? 0, a.formDepth, a.depth, a.panel.id).CompareTo((b.overlay?.order ?? 0, b.formDepth, b.depth, b.panel.id));

    private static bool s_refreshing;

    static UiFrame()
    {
        Rendering.collect += Collect;
        Rendering.overlay += CollectOverlay;
    }

    /// <summary>All live panels.</summary>
    public static List<Panel> panels { get; } = [];

    /// <summary>The panels that are not drawn as a part of another, back to front.</summary>
    public static List<PanelBatch> stack { get; } = [];

    /// <summary>Back to front.</summary>
    public static List<HitArea> hitAreas { get; } = [];

    /// <summary>Counts the refreshes.</summary>
    public static int serial { get; private set; }

    public static void Refresh()
    {
        // Code that runs while widgets are filled may ask for a refresh through Panel; that inner
        // call returns at once, and the running one finishes.
        if (s_refreshing)
            return;
        s_refreshing = true;
        try
        {
            // Filling can change sizes or start the glyph page anew, which spoils what was filled before; then once more.
            UiRoot.WatchCanvas();
            (int changes, int version) before = (LayoutNode.changes, GlyphPage.version);
            RefreshPanels();
            if (before != (LayoutNode.changes, GlyphPage.version))
                RefreshPanels();
        }
        catch (Exception error)
        {
            Log.Write(error);
        }
        s_refreshing = false;

        CollectionsMarshal.AsSpan(stack).Sort(s_drawingOrder);
        s_drawCalls.Clear();
        hitAreas.Clear();
        Blur.cover = null;
        foreach (PanelBatch batch in stack)
            batch.Enlist();
    }

    public static void Enlist(DrawCall call)
    {
        // The third call gets 3002. Empty calls are numbered too, which keeps the place of meshes
        // and particles.
        call.renderQueue = FIRST_QUEUE + s_drawCalls.Count;
        s_drawCalls.Add(call);
        // The last frosted call decides: an opaque frost followed by one at 0.5 leaves no cover.
        if (call.frosted)
            Blur.cover = call.frostAlpha >= OPAQUE ? call.renderQueue : null;
    }

    private static void RefreshPanels()
    {
        // Rises by two when a refresh needs its second pass.
        serial++;
        stack.Clear();
        using var live = new Borrowed<Panel>(panels);
        foreach (Panel panel in live.list)
        {
            if (!panel.live || panel.transform.parent?.InParents<Panel>() is not null)
                continue;
            panel.batch.Join(null);
            stack.Add(panel.batch);
            panel.batch.Refresh(new Inherited(Color.white, 0, null, takesHits: true), ClipRegion.none);
        }
    }

    private static void Collect(Camera camera, DrawList list)
    {
        foreach (DrawCall call in s_drawCalls)
        {
            PanelBatch batch = call.panel.batch;
            // Panels on an overlay canvas are left to CollectOverlay.
            if (call.quads == 0 || !call.panel.live || batch.overlay is not null || !camera.Sees(batch.layer))
                continue;
            Matrix place = call.panel.transform.toWorld;
            if (camera.orthographic)
                place = Matrix.Translate(ToWholePixel(camera.WorldToScreen(place.position)) * UiRoot.unitsPerPixel) * place;
            batch.Draw(call, list, place, Matrix.identity);
        }
    }

    private static void CollectOverlay(DrawList list)
    {
        Matrix toPixels = Canvas.toPixels;
        foreach (DrawCall call in s_drawCalls)
        {
            if (call.quads == 0 || !call.panel.live || call.panel.batch.overlay is null)
                continue;
            // The clip region gets the same toPixels in Draw, so both end up in pixels.
            Matrix place = toPixels * call.panel.transform.toWorld;
            call.panel.batch.Draw(call, list, Matrix.Translate(ToWholePixel(place.position)) * place, toPixels);
        }
        Overlay.Draw(list);
    }

    /// <summary>
    /// Answers the shift, not the position: 7.3 gives -0.3. The extra 0.01 sends values just under
    /// a half upwards too, so 7.495 goes to 8.
    /// </summary>
    private static Vector2 ToWholePixel(Vector2 pixel) => new Vector2(MathF.Floor(pixel.x + 0.51f), MathF.Floor(pixel.y + 0.51f)) - pixel;
}
