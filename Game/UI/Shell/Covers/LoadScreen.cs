using static Game.Core.GameCore;

namespace Game.UI;

/// <summary>The picture that covers the game while it starts or changes its state. It needs no scene, no camera and no bundle.</summary>
public sealed class LoadScreen : Component
{
    private const string TEMPLATE = "prefabs/UI/LoadScreen";

    // Below the window whose depth it takes, and so above all the others.
    private const int JUST_BELOW = -1000;

    private static readonly StartUpStage[] s_stages =
    [
        StartUpStage.Start, StartUpStage.Bundles, StartUpStage.CoreSystemsInit, StartUpStage.Session,
        StartUpStage.DataCaches, StartUpStage.PlayerData, StartUpStage.GameSystemsInit, StartUpStage.Completed,
    ];

    private static LoadScreen? s_instance;

    [Serialize] private Picture? m_image;
    [Serialize] private List<string> m_textures = [];
    [Serialize] private float m_fadeInTime = 0.5f, m_fadeOutTime = 0.2f;
    [Serialize] private SceneObject? m_textRoot, m_loadingSectionRoot;
    [Serialize] private Label? m_text, m_loadingText, m_loadingStepText;
    [Serialize] private Sprite? m_progress;

    private int m_currentImageIndex = -1;
    private float m_progressGoal;
    private bool m_hiding;

    public enum Type { Game_01 = 0, Mode_01 = 1, Mode_02 = 2, Mode_03 = 3 }

    /// <summary>Made hidden at its first use; without its template it shows nothing, and the game starts all the same.</summary>
    public static LoadScreen Instance => s_instance = s_instance.Alive() ?? Create();

    [TextKeys]
    private static IEnumerable<string> TextKeys => s_stages.Select(stage => $"LoadScreen_{stage}");

    /// <summary>The transition window alone decides: scenes and states that call <see cref="Hide"/> are not heard.</summary>
    public bool IsHeld { get; set; }

    private Canvas Canvas => field ??= GetOrAdd<Canvas>();

    /// <summary>Shows one of the pictures, each equally likely.</summary>
    public void Show(Type type, params Type[] other)
    {
        // At the start there is nothing yet to fade from.
        if (!obj.activeSelf)
            Canvas.alpha = UICore.IsLoaded ? 0 : 1;
        m_hiding = false;
        obj.SetActive(true);

        int choice = other.Length == 0 ? 0 : RandomStatic.Next(other.Length + 1);
        SetSprite((int)(choice == 0 ? type : other[choice - 1]));
    }

    public void Hide() => m_hiding |= !IsHeld;

    public void ShowLoadingText() => m_loadingSectionRoot?.SetActive(true);

    public void HideLoadingText() => m_loadingSectionRoot?.SetActive(false);

    public void SetLoadingText(StartUpStage stage)
    {
        // The last stage is the end, not a step.
        int step = Array.IndexOf(s_stages, stage) + 1, steps = s_stages.Length - 1;
        m_loadingText?.text = TextStorage.GetTextOrEmptyIfNotExist($"LoadScreen_{stage}");
        m_loadingStepText?.text = Figures.Text($"{step}/{steps}");
        m_progressGoal = (float)step / steps;
    }

    public void ShowText(string text)
    {
        m_textRoot?.SetActive(true);
        m_text?.text = text;
    }

    public void HideText() => m_textRoot?.SetActive(false);

    internal static bool ShowSample()
    {
        Instance.Show(Type.Game_01);
        Instance.ShowLoadingText();
        Instance.SetLoadingText(StartUpStage.Session);
        Instance.ShowText(TextStorage.GetText("LoadScreen_Initialization"));
        return true;
    }

    protected override void OnDisable()
    {
        HideText();
        App.hurries = false;
    }

    protected override void OnLateFrame()
    {
        float seconds = Time.unscaledDelta;
        Canvas.alpha = Mathf.MoveTowards(Canvas.alpha, m_hiding ? 0 : 1, seconds / (m_hiding ? m_fadeOutTime : m_fadeInTime));
        m_progress?.fillAmount = Mathf.Lerp(m_progress.fillAmount, m_progressGoal, Mathf.Clamp01(10 * seconds));
        Window? above = UICore.IsLoaded ? LowestSystemWindow() : null;
        YieldTo(above);

        // Nobody needs the picture of the start to move smoothly, but whoever has to answer a window does.
        App.hurries = Canvas.alpha >= 1 && !m_hiding && above is null && m_loadingSectionRoot is { activeSelf: true };
        if (m_hiding && Canvas.alpha <= 0)
            obj.SetActive(false);
    }

    private static LoadScreen Create()
    {
        LoadScreen template = Assets.BuiltIn<LoadScreen>(TEMPLATE) ?? SceneObject.NewTemplate(nameof(LoadScreen)).Add<LoadScreen>();
        template.obj.SetActive(false);
        LoadScreen screen = Clone(template);
        screen.obj.keep = true;
        return screen;
    }

    /// <summary>These two say why the loading doesn't go on.</summary>
    private static Window? LowestSystemWindow()
    {
        Window? lowest = null;
        IReadOnlyList<Window> windows = UICore.Instance.ActiveWindows;
        for (int i = 0; i < windows.Count; i++)
        {
            if (windows[i] is ImportantMessageWindow or MaintenanceMessageWindow && !(lowest?.Depth <= windows[i].Depth))
                lowest = windows[i];
        }

        return lowest;
    }

    /// <summary>An overlay lies over every camera, so to let a window through the screen takes a place among the windows.</summary>
    private void YieldTo(Window? window)
    {
        (Canvas.overlay, Canvas.formDepth, Canvas.depth) = window is null ? (true, 0, 0) : (false, window.Depth, JUST_BELOW);
        obj.layer = window?.obj.layer ?? UICore.s_uiLayer;
    }

    private void SetSprite(int index)
    {
        if (m_image is null || m_textures.Count == 0 || index == m_currentImageIndex)
            return;

        m_currentImageIndex = index;
        m_image.mainTexture = Assets.BuiltIn<Texture>(m_textures[Math.Min(index, m_textures.Count - 1)]);
    }
}
