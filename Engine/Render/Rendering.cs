using System.Diagnostics;

namespace Engine;

/// <summary>The drawing step of a frame: all cameras by depth, then what lies over them.</summary>
public static class Rendering
{
    private const int DEPTH_BITS = 24;

    // Shaders get the time as a single float, which would grow too coarse in a long session.
    private const double TIME_WRAP = 3600;

    private static readonly TimeSpan s_pauseOfHurriedPictures = TimeSpan.FromSeconds(0.05);

    private static readonly List<Camera> s_cameras = [];
    private static readonly DrawList s_overlay = new();
    private static RenderTexture? s_scene;
    private static bool s_drawing;
    private static int s_drawnFrame = -1;
    private static long s_lastShown;

    /// <summary>Asks for what a camera draws besides renderers.</summary>
    public static event Action<Camera, DrawList>? collect;

    /// <summary>Asks for what lies over all cameras, in pixels from the bottom left.</summary>
    public static event Action<DrawList>? overlay;

    /// <summary>Takes the place of the surface, as large as the window, into which the cameras of the scene draw.</summary>
    public static RenderTexture? sceneSurface { get; set; }

    /// <summary>Frames are drawn only when somebody reads the screen: for tools that wait long for a few pictures.</summary>
    public static bool onlyWhenRead { get; set; }

    /// <summary>Whether this frame is to be shown. With a fixed rate somebody keeps or counts the pictures, and gets them all.</summary>
    internal static bool isDue => !onlyWhenRead
        && (!App.hurries || Switches.Has("fps") || Stopwatch.GetElapsedTime(s_lastShown) >= s_pauseOfHurriedPictures);

    /// <summary>
    /// An automated run waits until its pictures are decoded, so that the same frames come on every machine, unless it measures them.
    /// </summary>
    public static bool picturesMayBeLate { get => field || !App.automated; set; }

    /// <summary>Of the last frame, like <see cref="triangles"/>.</summary>
    public static int drawCalls { get; private set; }

    public static int triangles { get; private set; }

    /// <summary>Moves particles and trails on by one frame.</summary>
    public static void Simulate()
    {
        ParticleSystem.AdvanceAll();
        TrailRenderer.FollowAll();
    }

    public static void Frame()
    {
        s_drawing = true;
        drawCalls = 0;
        triangles = 0;
        try
        {
            GpuHandle.FreeOrphans();
            Shader.SetGlobal("e_Time", new Vector4((float)(Time.now % TIME_WRAP), 0, 0, 0));
            Light.Publish();
            Blur.BeginFrame();
            var window = Pass.Whole(null);
            window.Begin(ClearMode.Color, Color.black);
            DrawCameras();
            Renderer.SettleVisibility();
            DrawOverlay(window);
        }
        finally
        {
            s_drawing = false;
            s_drawnFrame = Time.frame;
        }
    }

    public static void Present()
    {
        Backend.Present();
        s_drawnFrame = -1;
        s_lastShown = Stopwatch.GetTimestamp();
    }

    /// <summary>Makes sure that the window holds a picture: after it was shown, its content is undefined.</summary>
    internal static void NeedPicture()
    {
        if (!s_drawing && s_drawnFrame != Time.frame)
            Frame();
    }

    internal static void Count(int drawnTriangles)
    {
        drawCalls++;
        triangles += drawnTriangles;
    }

    internal static void Collect(Camera camera, DrawList into) =>
        Log.Raise(collect, (camera, into), static (call, both) => call(both.camera, both.into));

    /// <summary>Forgets the settings of the game before.</summary>
    internal static void Reset()
    {
        Shader.globals.Clear();
        sceneSurface = null;
        picturesMayBeLate = false;
        Screen.antiAliasing = Screen.USUAL_SAMPLES;
    }

    /// <summary>
    /// The cameras of the scene share an off-screen surface, which has the samples and feeds the last pass. Those after them,
    /// the interface, draw straight into the window: sharp, without glow, and at half the cost.
    /// </summary>
    private static void DrawCameras()
    {
        SortCameras();
        int lastOfScene = s_cameras.FindLastIndex(static camera => !camera.target && camera.glow > 0);
        if (lastOfScene < 0 && (Screen.antiAliasing > 1 || sceneSurface))
            lastOfScene = s_cameras.FindLastIndex(static camera => !camera.target && !camera.orthographic);
        RenderTexture? scene = lastOfScene < 0 ? null
            : sceneSurface ? sceneSurface
            : RenderTexture.Fit(ref s_scene, Screen.width, Screen.height, DEPTH_BITS, Screen.antiAliasing);
        if (scene)
            Pass.Whole(scene).Begin(ClearMode.Color, Color.black);

        for (int i = 0; i < s_cameras.Count; i++)
        {
            if (s_cameras[i].live)
                s_cameras[i].Render(i <= lastOfScene ? scene : null);
            if (i == lastOfScene && !Blur.skipsDraws)
                LastPass.Apply(scene!, null, s_cameras[i].glow);
        }
    }

    private static void SortCameras()
    {
        s_cameras.Clear();
        s_cameras.AddRange(Camera.all);
        s_cameras.Sort(static (a, b) => (a.depth, a.id).CompareTo((b.depth, b.id)));
    }

    private static void DrawOverlay(in Pass window)
    {
        s_overlay.Begin(default, Vector3.forward);
        Log.Raise(overlay, s_overlay);
        window.Begin();
        Draw.EndFrame(window);
        s_overlay.Draw(window, new Viewpoint(default, Quaternion.identity, true));
    }
}
