namespace Game.UI;

/// <summary>Plays a dialog, a line for each tap. Under the tutorial's spotlight the last line stays until the spotlight goes.</summary>
[StaysOnBack]
public sealed class StoryWindow : Window
{
    private const float FADE_SECONDS = 0.3f;

    /// <summary>In the order of <see cref="DialogDataEntry.AnchorHPos"/>.</summary>
    [Serialize] private List<StoryWindowPanel> m_panels = [];

    /// <summary>Bands across the screen, from the top; each panel keeps to its own side of one.</summary>
    [Serialize] private List<Transform> m_anchors = [];

    /// <summary>Dims the page behind a dialog whose opener has chosen no <see cref="blackout"/>.</summary>
    [Serialize] private SceneObject m_blackout = null!;

    private IReadOnlyList<DialogDataEntry> m_params = [];
    private int m_currentContentIndex;
    private bool m_waitForFocusWidgetClosed;

    /// <summary>Runs once, when the dialog is over.</summary>
    public Action? onCloseCallback { get; set; }

    /// <summary>Darkens what lies behind. The window never lifts it: whoever sets it sets <c>Off</c> in the close callback.</summary>
    public BlackoutMode blackout
    {
        get;
        set
        {
            field = value;
            m_blackout.SetActive(false);
            FadeWindow fade = UICore.Instance.GetWindow<FadeWindow>();
            if (value == BlackoutMode.Default)
                fade.SetAlpha(0);
            if (value == BlackoutMode.Off)
                fade.FadeOut(FADE_SECONDS, null, canBreak: true);
            else if (value == BlackoutMode.Full)
                fade.FadeIn(0, 1, null, canBreak: true);
            else
                fade.FadeIn(FADE_SECONDS, 0.5f, null, canBreak: true);
        }
    } = BlackoutMode.Default;

    public bool CanSetContent => m_currentContentIndex < m_params.Count;

    /// <summary>What is being said.</summary>
    public DialogDataEntry? Line => m_params.ElementAtOrDefault(m_currentContentIndex);

    /// <summary>Also while the words are going.</summary>
    public bool IsPanelUnderPointer => m_panels.Exists(static panel => panel.IsUnderPointer);

    public override UILocation AttachedLocation => UILocation.Story;

    private static FocusWindow Focus => UICore.Instance.GetWindow<FocusWindow>();
    private bool IsPageDimmed => m_blackout.active || blackout != BlackoutMode.Off;
    private bool IsInTheWay => CWindowState == WindowState.Active && !IsSpotlightOn && m_currentContentIndex >= m_params.Count - 1;

    private static bool IsSpotlightOn => Focus is { Hiding: false, CWindowState: WindowState.ShowAnimation or WindowState.Active };

    /// <summary>False when there is no such dialog, or it has no lines.</summary>
    public bool SetDialog(int dialogId) => SetLines(DialogData.Get(dialogId)?.Entries ?? []);

    public bool SetLines(IReadOnlyList<DialogDataEntry> lines)
    {
        m_params = lines;
        m_currentContentIndex = 0;
        ShowLine();
        return CanSetContent;
    }

    public void DialogOnClick()
    {
        m_currentContentIndex++;
        if (CanSetContent)
        {
            ShowLine();
            SampleAnimation(Event.Show, SampleMethod.LastFrame);
            EventManager.SendNewPlayerAction("dialog_next");
            return;
        }

        if (IsSpotlightOn)
        {
            WaitForSpotlight(true);
            Focus.EmulateButtonClick();
        }
        else
        {
            Hide();
        }

        EventManager.SendNewPlayerAction("dialog_end");
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.Next, DialogOnClick);
        OnBackgroundClick(OnTap);
        if (!BackgroundCollider)
            return;

        UIFormEventListener taps = GetEventListener(BackgroundCollider);
        taps.onDrag = (_, _) => GiveWay();
        taps.IsTappedOn = true;
    }

    // A single line under the spotlight explains the lit control, and that is what the player must press.
    protected override void OnShow() => WaitForSpotlight(IsSpotlightOn && m_params.Count == 1);

    protected override void OnFill() => ShowLine();

    protected override void OnWindowUpdate()
    {
        if (m_waitForFocusWidgetClosed && !IsSpotlightOn)
        {
            WaitForSpotlight(false);
            ReportClosed();
            Hide();
        }
    }

    protected override void OnAfterHide()
    {
        m_params = [];
        ReportClosed();
        m_blackout.SetActive(true);
    }

    [Sample]
    private static void First(StoryWindow window) => window.SetDialog(DialogStorage.Instance.Items.FirstOrDefault()?.Id ?? -1);

    private void WaitForSpotlight(bool waits)
    {
        m_waitForFocusWidgetClosed = waits;
        BackgroundCollider?.SetActive(!waits);
        m_panels.ForEach(panel => panel.AskToGoOn(!waits));
    }

    /// <summary>
    /// A single line over a bright page is a mere hint, and the player presses at once what he came for. Who has tapped through several
    /// lines means nothing by the last of his taps.
    /// </summary>
    private void OnTap()
    {
        bool isHint = m_params.Count == 1 && IsInTheWay && !IsPageDimmed;
        TriggerInput(InputEvent.Next);
        if (isHint)
            Hint.PassTapOn();
    }

    /// <summary>
    /// The last line may ask the player to drag something on the page. He does so at once, and the words are in the way. A page that its
    /// opener dims by half can still be seen well enough for that.
    /// </summary>
    private void GiveWay()
    {
        if (!IsInTheWay || m_blackout.active || blackout == BlackoutMode.Full)
            return;

        DialogOnClick();
        BackgroundCollider?.SetActive(false);
        UiCamera.PassDragOn();
    }

    private void ReportClosed()
    {
        Action? callback = onCloseCallback;
        onCloseCallback = null;
        callback?.Invoke();
    }

    private void ShowLine()
    {
        DialogDataEntry? line = Line;
        for (int i = 0; i < m_panels.Count; i++)
            m_panels[i].obj.SetActive(i == (int?)line?.HPos);
        if (line is null)
            return;

        StoryWindowPanel panel = m_panels[(int)line.HPos];
        panel.transform.SetParent(m_anchors[(int)line.VPos], keepWorld: false);
        panel.SetContent(line);
    }
}
