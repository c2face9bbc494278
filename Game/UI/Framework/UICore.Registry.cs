namespace Game.UI;

// Every class of window is known by itself; its one object is made from its template when it is first asked for.
public sealed partial class UICore
{
    public const string s_windowsPath = "UI/Windows/";

    private const float SMALL_CANVAS_SCALE = 1.6875f;

    private readonly Dictionary<Type, Window> m_windows = [];

    /// <summary>All windows of the game, by name.</summary>
    public static IReadOnlyList<Type> WindowTypes { get; } =
    [
        .. typeof(Window).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Window)) && type is { IsAbstract: false, ContainsGenericParameters: false })
            .OrderBy(type => type.Name, StringComparer.Ordinal),
    ];

    public static Type? FindWindowType(string typeName) => WindowTypes.FirstOrDefault(type => type.Name == typeName);

    public static string? GetWindowPathByType(Type type)
    {
        if (WindowTypes.Contains(type))
            return $"{s_windowsPath}{type.Name}.prefab";

        KzLog.Error($"Can't get path for window of type {type} - wrong type");
        return null;
    }

    public T GetWindow<T>() where T : Window => (T)GetWindow(typeof(T));

    /// <summary>Null when there is no such class.</summary>
    public Window? GetWindow(string typeName) => FindWindowType(typeName) is { } type ? GetWindow(type) : null;

    public Window GetWindow(Type type)
    {
        if (m_windows.TryGetValue(type, out Window? window))
            return window;

        Component? template = DataLoader.LoadAsset<SceneObject>(BundleType.UI_Objects, GetWindowPathByType(type))?.Get(type);
        return InstantiateWindow(template as Window ?? throw new InvalidOperationException($"Window {type.Name} is null!"));
    }

    /// <summary>Makes the template the window of its class. It wakes when it is first shown.</summary>
    public Window InstantiateWindow(Window window)
    {
        window.obj.SetActive(false);
        Templates.TakeOut(window.obj, ParentOfWindows.transform);
        window.name = window.GetType().Name;
        window.transform.localScale = Vector3.one * (window.m_scale1 ? 1 : SMALL_CANVAS_SCALE);
        window.GetOrAdd<Panel>();
        UISettings.ApplyFonts(window.obj);
        return m_windows[window.GetType()] = window;
    }

    /// <summary>Shows a window outside the stack and the modal queue.</summary>
    public void ShowWindow<T>(Action<T>? onShow = null) where T : Window
    {
        T window = GetWindow<T>();
        window.Reopen = () => ShowWindow(onShow);
        window.Guard(() => onShow?.Invoke(window));
        window.Show();
    }

    public void HideWindow<T>() where T : Window => m_windows.GetValueOrDefault(typeof(T))?.Hide();

    public void HideAllWindows() => HideAllWindowsBut([]);

    public void HideAllWindowsExcept(params Window[] spared) => HideAllWindowsBut(spared);

    /// <summary>At once, without animation.</summary>
    public void HideAllWindowsBut(IReadOnlyCollection<Window> spared)
    {
        foreach (Window window in m_windows.Values.Except(spared).ToList())
            window.Hide(Window.WindowMode.NotAnimated);
    }

    private void OnAssetReloaded(string path)
    {
        if (m_windows.Values.FirstOrDefault(
            made => path.EndsWith($"/{made.name}.prefab", StringComparison.OrdinalIgnoreCase)) is not { } window)
            return;

        // The stack brings its top page back by itself.
        bool reopens = !window.IsIdle() && !window.IsTopPage;
        window.Hide(Window.WindowMode.NotAnimated);
        m_windows.Remove(window.GetType());
        Destroy(window.obj);
        UIFormManager = new UIFormManager();
        if (reopens)
            window.Reopen?.Invoke();
    }
}
