namespace Game.UI;

/// <summary>The root of the interface, which outlives every scene: its cameras, its canvas, and the one window of each class.</summary>
public sealed partial class UICore : Component
{
    public const string s_uiSceneName = "ui_core";
    public const int s_uiLayer = 5, s_uiLayerDepthPlus2 = 12;

    private const int LEAST_WIDTH = 1920, LEAST_HEIGHT = 1080;

    [Serialize] private UiCamera m_camera = null!;
    [Serialize] private Camera m_upperCamera = null!;

    /// <summary>Null before the interface's scene is open; code that may run without it asks <see cref="IsLoaded"/>.</summary>
    public static UICore Instance { get; private set; } = null!;

    public static bool IsLoaded { get; private set; }
    public static UIFormManager? UIFormManager { get; private set; }
    public static UIWidgetManager? UIWidgetManager { get; private set; }

    /// <summary>The test scene for a collected ship is open, which needs none of the usual windows.</summary>
    public static bool ShipCollectedFxTest { get; set; }

    public UiCamera UICamera => m_camera;
    public SceneObject ParentOfWindows => m_camera.obj;
    public UiRoot Root => field ??= GetOrAdd<UiRoot>();

    /// <summary>Opens the interface's scene beside whatever is open.</summary>
    public static TaskBase Load() => DelegateTask.Run(OpenScene());

    /// <summary>
    /// A tap is meant for a window, and not for what lies behind. So is an impatient one while a page opens: it would send the ship away
    /// from the mission that it has reached.
    /// </summary>
    public static bool IsOverUI() => UiCamera.pointerOverUi || WindowStack.Instance?.IsTurning == true;

    public static int GetScreenSize() => Screen.height;

    /// <summary>The pointer in canvas units from the middle of the screen.</summary>
    public static Vector3 GetMousePosition() => (Input.pointer - new Vector3(Screen.width, Screen.height, 0) / 2) * UiRoot.unitsPerPixel;

    public void SetManualHeight(int height)
    {
        if (Root.manualHeight != height)
            Root.manualHeight = height;
    }

    /// <summary>A screen narrower than 16:9 gets a taller canvas, so that the canvas keeps its least width.</summary>
    public void SetScale()
    {
        int width = Screen.width * LEAST_HEIGHT / Math.Max(Screen.height, 1);
        SetManualHeight(width is 0 or >= LEAST_WIDTH ? LEAST_HEIGHT : LEAST_WIDTH * LEAST_HEIGHT / width);
    }

    public void IterateChildren<T>(Action<T>? action) where T : class
    {
        foreach (Transform child in transform)
        {
            if (child.Get<T>() is { } found)
                action?.Invoke(found);
        }
    }

    protected override void OnWake()
    {
        Instance = this;
        obj.keep = true;
        Screen.resized += OnResized;
        Assets.reloaded += OnAssetReloaded;
        TextStorage.onLanguageChanged += OnLanguageChanged;
        StartRoutine(Prepare());
    }

    protected override void OnDestroy()
    {
        Screen.resized -= OnResized;
        Assets.reloaded -= OnAssetReloaded;
        TextStorage.onLanguageChanged -= OnLanguageChanged;
        Instance = null!;
        IsLoaded = false;
        UIFormManager = null;
        UIWidgetManager = null;
    }

    private static IEnumerator OpenScene()
    {
        KzLog.Info($"Application.dataPath: {App.dataPath}");
        yield return GameContent.LoadSceneBundle(s_uiSceneName);
        if (Instance is null)
            Scenes.OpenNow(s_uiSceneName, additive: true);
    }

    private IEnumerator Prepare()
    {
        SetScale();
        UITexture.SetTexturePath([.. UIResourcesContainer.GetContainer()?.TexturePaths ?? []]);
        foreach (Type type in UIFormManager.RegisteredWindows)
        {
            yield return null;
            GetWindow(type);
        }

        if (!App.headless)
        {
            UIResourcesContainer.GetContainer()?.LoadAll();
            Frost.Prepare();
        }

        UIFormManager = new UIFormManager();
        UIWidgetManager = new UIWidgetManager();
        Dev.openWindow = WindowGallery.Open;
        Dev.isLocked = IsLocked;
        Dev.isBusy = static () => Instance?.TopWindow is { } top && PressGate.IsAwaitingOrder(top.obj);
        Dev.isTappedOn = static target => target.Get<UIFormEventListener>() is { IsTappedOn: true };
        UiCamera.takesPress = PressGate.TakesPress;
        IsLoaded = true;
    }

    /// <summary>The press that is being made was taken, whatever it has ordered already.</summary>
    private static bool IsLocked(SceneObject target) => target.InParents<Window>() is { IsLocked: true }
        || (UiCamera.touch is not { isPressed: true } && !PressGate.IsOpenTo(target));

    private void OnResized()
    {
        SetScale();
        m_activeWindows.ForEach(window => window.ApplyStretches());
    }

    private void OnLanguageChanged(Language language)
    {
        foreach (Window window in m_activeWindows.ToArray())
            window.RaiseLanguageChanged();
    }
}
