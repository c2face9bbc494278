/*
 * Times one interface page with and without drawing it. Run opens the page once from its template,
 * then times opening and destroying clones of it. The same page goes on to OnMainThread, which
 * changes it and steps frames without a window, and then to InWindow, which draws it in a window
 * by the bare library and afterwards by the engine. Because they share the page, OnMainThread
 * resets its scrolling and opacity before InWindow reads its geometry.
 */
using Native = Raylib_cs;

namespace Bench;

/// <summary>
/// A full page with 40 cards: what it costs the main thread, and its frame beside the same quads by the bare graphics library.
/// </summary>
public sealed class InterfaceBench : IBenchmark
{
    private const float STEP = 1 / 60f;

    public string Name => "Interface";

    public void Run(Report report)
    {
        GameContent.Load();
        Transform canvas = UiRoot.Create().transform;
        report.Once("reading the kit's atlas, once a run", () => Atlas.Named("kit"));

        // Another window first, so that the page's figure holds neither the compiling of our code nor the kit's textures.
        EngineObject.DestroyNow(OpenAsWindow("KitGallery", canvas));
        // Assigned inside the action below, which Once calls before it returns, so the page is set
        // when the later steps use it.
        SceneObject page = null!;
        report.Once("first opening of the page, whose template spells out all 40 cards",
            () => page = OpenAsWindow("KitPage", canvas), "30 ms");
        // Measure repeats the action many times, so each copy is destroyed within the call that
        // made it and none pile up.
        report.Measure("opening a copy of it", () => EngineObject.DestroyNow(OpenCopy("KitPage", canvas)));

        OnMainThread(report, page);
        InWindow(report, page);
    }

    /// <summary>
    /// Works on the found object itself, where OpenCopy clones it. Both step one frame, so that the
    /// work of the first frame counts as part of opening.
    /// </summary>
    private static SceneObject OpenAsWindow(string name, Transform canvas)
    {
        SceneObject window = Assets.Find<SceneObject>(name)!;
        Templates.TakeOut(window, canvas);
        App.Step(STEP);
        return window;
    }

    private static SceneObject OpenCopy(string name, Transform canvas)
    {
        SceneObject window = EngineObject.Clone(Assets.Find<SceneObject>(name)!, canvas);
        App.Step(STEP);
        return window;
    }

    private static void OnMainThread(Report report, SceneObject page)
    {
        ScrollView list = page.InChildren<ScrollView>()!;
        Label story = page.All<Label>().Find(label => label.name == "story")!;
        string[] texts = [story.text, "Fires five missiles."];
        Widget whole = page.Get<Widget>()!;

        report.Measure($"steady frame, {page.All<Widget>().Count} widgets, without drawing", () => App.Step(STEP), "3 ms, 0 B");
        // Frame 250 gives 50 / 100 = 0.5; the position runs from 0 to 0.99 and starts over.
        Frames("scrolling", () => list.SetVertical(Time.frame % 100 / 100f));
        Frames("a text changes its height", () => story.text = texts[Time.frame % 2]);
        // Stays between 0.5 and 0.99, so the page never becomes invisible: frame 120 gives 0.5 +
        // 0.2 = 0.7.
        Frames("fading", () => whole.opacity = 0.5f + Time.frame % 50 / 100f);
        list.ResetPosition();
        whole.opacity = 1;

        // The change is made inside the timed call and before the step, so the frame has to answer
        // it.
        void Frames(string what, Action change) => report.Measure(what, () =>
        {
            change();
            App.Step(STEP);
        }, "3 ms");
    }

    private static void InWindow(Report report, SceneObject page)
    {
        UiFrame.Refresh();
        // Without a window the engine's row and the draw calls are left out too.
        if (!FrameTimer.InWindow(report, () => Bare(report, page)))
            return;

        FrameTimer.InWindow(report, () => FrameTimer.Measure(report, "the same by the engine, with clipping and fading edges", () =>
        {
            UiFrame.Refresh();
            Rendering.Frame();
        }, "1.5 times the library", "3 ms"));
        report.Row("draw calls", $"{Rendering.drawCalls}", "150");
    }

    private static void Bare(Report report, SceneObject page)
    {
        Dictionary<Texture, uint> textures = [];
        // The list is built in full before timing starts, so uploads and the conversion to pixels
        // stay out of the measured frames. Widgets without a draw call are skipped; one without a
        // texture uses the font's page.
        List<(uint Texture, Vertex[] Corners)> widgets =
            [.. page.All<Widget>().Where(widget => widget.drawCall is not null).Select(widget =>
            (Upload(widget.mainTexture ?? Font.regular.page), widget.geometry!.vertices.Select((vertex, i) => new Vertex
            {
                position = UiCamera.ToPixel(widget.obj, widget.transform.PointToWorld(vertex)),
                uv = widget.geometry.uvs[i],
                color = widget.geometry.colors[i],
            }).ToArray()))];

        FrameTimer.Measure(report, $"its {widgets.Sum(widget => widget.Corners.Length) / 4} quads, ready made, by the bare library", () =>
        {
            Native.Raylib.ClearBackground(Native.Color.Black);
            // DrawQuads turns y over, which reverses the winding of the corners; culling could
            // then drop the quads.
            Native.Rlgl.DisableBackfaceCulling();
            foreach ((uint texture, Vertex[] corners) in widgets)
                DrawQuads(texture, corners);
            // The library gathers vertices in a batch; sending it here keeps that cost inside the
            // measurement.
            Native.Rlgl.DrawRenderBatchActive();
        });

        // Uploads a texture on its first use and returns the stored id afterwards, so widgets that
        // share an atlas share one texture.
        uint Upload(Texture texture)
        {
            if (textures.TryGetValue(texture, out uint id))
                return id;
            Native.Texture2D loaded =
                Native.Raylib.LoadTextureFromImage(Native.Raylib.LoadImageFromMemory(".png", texture.Encode(ImageKind.Png, 0)));
            Native.Raylib.SetTextureFilter(loaded, Native.TextureFilter.Bilinear);
            return textures[texture] = loaded.Id;
        }
    }

    /// <summary>
    /// Colour and texture coordinate are set before the position, because Vertex2f takes the
    /// current ones. Both vertical axes are turned over: v = 0.25 becomes 0.75.
    /// </summary>
    private static void DrawQuads(uint texture, Vertex[] corners)
    {
        Native.Rlgl.SetTexture(texture);
        Native.Rlgl.Begin(Native.DrawMode.Quads);
        foreach (Vertex corner in corners)
        {
            Native.Rlgl.Color4ub(corner.color.r, corner.color.g, corner.color.b, corner.color.a);
            Native.Rlgl.TexCoord2f(corner.uv.x, 1 - corner.uv.y);
            Native.Rlgl.Vertex2f(corner.position.x, FrameTimer.HEIGHT - corner.position.y);
        }
        Native.Rlgl.End();
    }
}
