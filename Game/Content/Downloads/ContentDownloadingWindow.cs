/*
 * Keeps one window, made on first use, that shows progress and a message box with a single button.
 * Callers push titles and figures in, and the per-frame step glides the bar towards the latest
 * figure. Each kind of box is opened through the same method, which clears the one before it, so
 * only one action is pending at a time. A retry box also remembers its file: the per-frame step
 * polls that file's error and rewrites the text, closes the box, or goes on as if the button had
 * been pressed.
 */
using static Game.Content.RemoteFileBase;

namespace Game.Content;

/// <summary>
/// Shows how a download goes, and asks for a retry when it or a bundle has failed.
/// It stands on a canvas of its own and uses built-in resources only, because it must work when no bundle does.
/// </summary>
public sealed class ContentDownloadingWindow : Component
{
    private const string ERROR_CODE = "ContentDownloading_WindowErrorCode";

    private static ContentDownloadingWindow? s_instance;

    [Serialize] private SceneObject m_messageBoxPanel = null!;
    [Serialize] private CanvasText m_messageBoxText = null!;
    [Serialize] private CanvasButton m_messageBoxButton = null!;
    [Serialize] private CanvasText m_messageBoxButtonText = null!;
    [Serialize] private CanvasText m_windowTitle = null!;
    [Serialize] private CanvasText m_totalFilesProgress = null!;
    [Serialize] private CanvasText m_currentFileSpeedAndSize = null!;
    [Serialize] private CanvasText m_currentFileProgress = null!;
    [Serialize] private CanvasSlider m_progressBar = null!;
    [Serialize] private SceneObject m_busyRing = null!;
    [Serialize] private Transform m_spinner = null!;
    [Serialize] private float m_progressSmoothTime = 0.3f;

    /// <summary>
    /// The file that the retry box is about. Null means that no retry box is up, though a box of
    /// another kind may be.
    /// </summary>
    private IRemoteFile? m_lastErrorRemoteFile;
    /// <summary>
    /// The error that the shown text was made from, kept so that the text is rebuilt only when the
    /// file reports a different one.
    /// </summary>
    private Error? m_lastError;
    private Action? m_onClick;
    private float m_progressVelocity;
    private float m_progressCurrentTarget;

    public static ContentDownloadingWindow Instance => s_instance != null ? s_instance : s_instance = Create();

    /// <summary>The window while it is shown. Asking doesn't make it.</summary>
    public static ContentDownloadingWindow? Shown => s_instance != null && s_instance.obj.activeSelf ? s_instance : null;

    public bool DialogWindowActive => m_messageBoxPanel.activeSelf;
    public bool RetryDialogActive => m_lastErrorRemoteFile is not null;

    /// <summary>
    /// An empty key gives an empty text, not the default; the default serves a key that the store
    /// doesn't know.
    /// </summary>
    public static string GetText(string? key, string defaultText) =>
        string.IsNullOrEmpty(key) ? "" : TextStorage.TryGetTextSafe(key, out string? text) ? text : defaultText;

    /// <summary>What the player reads about a failed file. Where a text is missing, a code stands in for it.</summary>
    public static string Describe(Error error, string message) => error switch
    {
        Error.SocketException => GetText("ContentDownloading_Window_ErrorSocket", "202"),
        Error.HttpClientError when message == "404" => GetText("ContentDownloading_Window_ErrorHttpClient404", "404"),
        Error.HttpClientError => $"{GetText(ERROR_CODE, "405")} {(int)error}\n{message}".TrimEnd(),
        Error.Timeout => GetText("ContentDownloading_Window_ErrorTimeout", "303"),
        Error.NotEnoughSpace => GetText("ContentDownloading_Window_ErrorSpace", "101"),
        _ => $"{GetText(ERROR_CODE, "505")} {(int)error}",
    };

    public void Show()
    {
        obj.SetActive(true);
        HideErrorMessage();
    }

    public void Hide()
    {
        // The pending action is dropped without being run, so hiding the window doesn't count as a
        // press.
        HideErrorMessage();
        obj.SetActive(false);
    }

    public void SetTile(string title) => m_windowTitle.text = title;

    /// <summary>An empty size text hides the bar too.</summary>
    public void SetProgress(string? totalFilesProgress, string? currentFileSpeedAndSize, float currentFileProgress)
    {
        SetLine(m_totalFilesProgress, totalFilesProgress);
        SetLine(m_currentFileSpeedAndSize, currentFileSpeedAndSize);
        // The cast cuts the fraction off, so 0.999 reads as 99% and only a full 1 reads as 100%.
        m_currentFileProgress.text = $"{(int)Math.Clamp(currentFileProgress * 100, 0, 100)}%";
        m_progressBar.obj.SetActive(!string.IsNullOrEmpty(currentFileSpeedAndSize));
        m_progressCurrentTarget = currentFileProgress;
        // At the start of a file the bar jumps to zero instead of gliding back from the last one.
        // The velocity goes with it, or the old motion would carry on into the new file.
        if (currentFileProgress < 1e-6f)
        {
            m_progressBar.value = 0;
            m_progressVelocity = 0;
        }
    }

    /// <summary>
    /// Without a stored text the box has no words but still has its button. A null action makes the
    /// button merely close the box.
    /// </summary>
    public void ShowApproveDialog(float megabytesToDownload, Action? onClick) => ShowBox(
        string.Format(GetText("ContentDownloading_Window_ErrorWifi", ""), megabytesToDownload),
            "ContentDownloading_Window_Download", onClick);

    public void ShowRetryDialog(IRemoteFile? errorRemoteFile, Action? onClick)
    {
        // While a retry box is up, further failures are ignored, so the first file and its action
        // stay in charge and a caller may ask repeatedly.
        if (errorRemoteFile is null || RetryDialogActive)
            return;

        ShowBox("", "ContentDownloading_Window_Retry", onClick);
        // This has to follow ShowBox, which sets the field to null on its way through
        // HideErrorMessage.
        m_lastErrorRemoteFile = errorRemoteFile;
        UpdateErrorMessage(errorRemoteFile);
        EndWhereNobodyCanPress();
    }

    /// <summary>Names a bundle that is missing or damaged.</summary>
    public void ShowBundleError(string fileName, Action onClick) =>
        ShowError(string.Format(GetText("ContentDownloading_Window_ErrorBundle", "{0}"), fileName), onClick);

    /// <summary>Stops the start until the player has mended what the text names.</summary>
    public void ShowError(string text, Action onClick, string buttonKey = "ContentDownloading_Window_Retry")
    {
        SetTile(GetText("ContentDownloading_Window_Init", ""));
        SetProgress(null, null, 0);
        ShowBox(text, buttonKey, onClick);
        EndWhereNobodyCanPress();
    }

    public void HideErrorMessage()
    {
        m_onClick = null;
        m_lastErrorRemoteFile = null;
        m_lastError = null;
        m_messageBoxPanel.SetActive(false);
        m_busyRing.SetActive(true);
    }

    protected override void OnWake()
    {
        m_messageBoxButton.clicked += Press;
        m_currentFileProgress.obj.SetActive(false);
        SetProgress(null, null, 0);
        HideErrorMessage();
    }

    protected override void OnFrame()
    {
        m_progressBar.value = Mathf.SmoothDamp(m_progressBar.value, m_progressCurrentTarget, ref m_progressVelocity, m_progressSmoothTime);
        // One full turn a second: a frame of 0.05 seconds turns the ring by 18 degrees.
        m_spinner.Rotate(new Vector3(0, 0, -360 * Time.unscaledDelta));
        // A file that starts again resets its error to None, which also differs from the
        // remembered one. That is how a restart from elsewhere closes the box.
        if (m_lastErrorRemoteFile is { } file && file.LastError != m_lastError)
            UpdateErrorMessage(file);
    }

    private static ContentDownloadingWindow Create()
    {
        const string TEMPLATE = "UI/" + nameof(ContentDownloadingWindow);
        SceneObject window =
            Clone(Assets.BuiltIn<SceneObject>(TEMPLATE) ?? throw new IOException($"The built-in \"{TEMPLATE}\" is missing"));
        window.keep = true;
        window.SetActive(false);
        return window.Get<ContentDownloadingWindow>()!;
    }

    private static void SetLine(CanvasText line, string? text)
    {
        line.text = text ?? "";
        line.obj.SetActive(!string.IsNullOrEmpty(text));
    }

    /// <summary>A run without a window would wait for ever, unless a script plays it.</summary>
    private void EndWhereNobodyCanPress()
    {
        // Callers fill in the box before they come here, because its text is what goes to the log
        // as the reason for exit code 1.
        if (!App.headless || Switches.Has("play"))
            return;

        KzLog.Error(m_messageBoxText.text);
        App.Quit(1);
    }

    private void ShowBox(string text, string buttonKey, Action? onClick)
    {
        // Show goes first because it clears the action and hides the panel; called later, it would
        // undo the lines below.
        Show();
        m_onClick = onClick;
        m_messageBoxText.text = text;
        m_messageBoxButtonText.text = GetText(buttonKey, "OK");
        m_messageBoxPanel.SetActive(true);
        m_busyRing.SetActive(false);
    }

    private void Press()
    {
        // The action is copied because hiding the box clears the field. It runs last, so that it
        // can open a new box without having it closed again.
        Action? action = m_onClick;
        HideErrorMessage();
        action?.Invoke();
    }

    private void UpdateErrorMessage(IRemoteFile file)
    {
        if (file.CurrentState == State.Fail)
        {
            m_lastError = file.LastError;
            // A stored text may hold a backslash followed by the letter n, and these two
            // characters become a real line break here.
            m_messageBoxText.text = Describe(file.LastError, file.LastErrorMessage).Replace("\\n", "\n");
        }
        else if (file.Downloading)
        {
            HideErrorMessage();
        }
        else
        {
            // Neither failed nor under way, the file needs no retry any more, for example because
            // it is downloaded. The owner's action runs without a press, so that whoever waits for
            // it goes on.
            Press();
        }
    }
}
