namespace Game.UI;

// Which windows are open, in which order they are drawn, and which one hears the keyboard.
public sealed partial class UICore
{
    private const float FARTHEST = 100, GAP = 50;

    private readonly List<Window> m_activeWindows = [];
    private readonly HashSet<Window> m_coveringWindows = [];
    private Camera? m_mainCamera;

    /// <summary>In the order in which they opened.</summary>
    public IReadOnlyList<Window> ActiveWindows => m_activeWindows;

    /// <summary>The frontmost open window that takes special input; when all have closed, still the last one.</summary>
    public Window? TopWindow { get; private set; }

    public bool WindowIsActive<T>() where T : Window => m_activeWindows.Exists(static window => window is T);

    public void OnWindowStateChanged(Window window)
    {
        switch (window.CWindowState)
        {
            case Window.WindowState.ContentInit:
                m_activeWindows.Remove(window);
                m_activeWindows.Add(window);
                RepositionWindows();
                break;
            case Window.WindowState.Active when window.m_disableMainCamera && m_coveringWindows.Add(window):
                m_mainCamera = m_mainCamera.Alive() ?? Camera.main;
                m_mainCamera?.enabled = false;
                break;
            case Window.WindowState.PreShutdown when m_coveringWindows.Remove(window) && m_coveringWindows.Count == 0:
                m_mainCamera.Alive()?.enabled = true;
                m_mainCamera = null;
                break;
            case Window.WindowState.ShutdownComplete when m_activeWindows.Remove(window):
                RepositionWindows();
                break;
        }
    }

    /// <summary>By layer, and within a layer the newest in front.</summary>
    public void RepositionWindows()
    {
        m_upperCamera.enabled = false;
        if (m_activeWindows.Count == 0)
            return;

        int depth = 0;
        int layer = s_uiLayer;
        float z = FARTHEST;
        TopWindow = null;
        foreach (Window window in m_activeWindows.OrderBy(window => window.m_zLayer))
        {
            if (window.obj.layer != layer)
                window.obj.SetLayer(layer);
            if (!window.m_ignoreSpecialInputEvents)
                TopWindow = window;
            m_upperCamera.enabled = layer != s_uiLayer;

            (float near, float far) = ExtentOf(window.transform, 0);
            window.transform.localPosition = window.transform.localPosition with { z = z - far };
            z -= far - near + GAP;
            window.Depth = depth++;
            window.PropagateDepth();
            layer = window.RendersInDepthPlusOne ? s_uiLayerDepthPlus2 : layer;
        }
    }

    /// <summary>Closes the frontmost of what lies open over a page without being a page itself. False when there is nothing.</summary>
    public bool TryCloseOver(Window page) =>
        m_activeWindows.Where(window => window.Depth > page.Depth).OrderByDescending(window => window.Depth)
            .Any(window => window.IsActive() && window.TryCloseOverPage());

    /// <summary>How far the objects reach along the view axis; measuring their rectangles would cost far more and add nothing.</summary>
    private static (float Near, float Far) ExtentOf(Transform parent, float z)
    {
        float near = z;
        float far = z;
        for (int i = 0; i < parent.childCount; i++)
        {
            Transform child = parent.GetChild(i);
            (float childNear, float childFar) = ExtentOf(child, z + child.localPosition.z);
            near = MathF.Min(near, childNear);
            far = MathF.Max(far, childFar);
        }

        return (near, far);
    }
}
