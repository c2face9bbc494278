/*
 * Asks for the server list whenever SetState shows the screen and servers may be selected, and
 * offers entry only once the terms are ticked and a needed server is chosen. RequestServers starts
 * a routine that ends in Take: this stores the list and settles the selection, or hands the error
 * to Explain, which offers a retry or the exit. List and selection live in ServerSelection;
 * UpdateButtons draws them together with the tick and the request flag, so code that changes one
 * of these must call it afterwards.
 */
namespace Game.UI;

/// <summary>The door to the game: the player chooses a server, agrees to the terms, and enters.</summary>
public sealed class EntryScreen : StartScreen
{
    private const string PRIVACY_POLICY = "PrivacyPolicy", USER_AGREEMENT = "UserAgreement";

    [Serialize] private UIButton2 userAgreementButton = null!, privacyPolicyButton = null!, ratingButton = null!;
    [Serialize] private UIButton2 activeEnterGameButton = null!, inactiveEnterGameButton = null!, serverSelectorButton = null!;
    [Serialize] private UICheckbox consentToggle = null!;
    [Serialize] private TextHyperlinksProcessor consentTextProcessor = null!;
    [Serialize] private UILabel serverSelectorTextLabel = null!;
    [Serialize] private ServerLabel selectedGameServerInfo = null!;

    /// <summary>
    /// True from RequestServers until Take; meanwhile no server is shown, the list can't be opened
    /// and entry stays barred.
    /// </summary>
    private bool m_isGameServersListRequestInProgress;

    /// <summary>Opens the page of a link in the browser. Where the build names no page, the text is in the game.</summary>
    public static void OpenPage(string id)
    {
        string? address = id switch
        {
            PRIVACY_POLICY => ReportConfig.Instance.PrivacyPolicyURL,
            USER_AGREEMENT => ReportConfig.Instance.UserAgreementURL,
            _ => null,
        };
        // An unknown id has no address either, so it goes on to ShowDocument, which logs it as an
        // error.
        if (address is { Length: > 0 })
            App.OpenUrl(address);
        else
            ShowDocument(id);
    }

    public override void SetState(bool visible)
    {
        base.SetState(visible);
        if (visible && ServerSelection.AllowServerSelection)
            RequestServers();
    }

    protected override void OnWake()
    {
        userAgreementButton.OnAction = () => OpenPage(USER_AGREEMENT);
        privacyPolicyButton.OnAction = () => OpenPage(PRIVACY_POLICY);
        ratingButton.OnAction = () => GatelineController.SetRatingScreenState(true);
        serverSelectorButton.OnAction = ChooseServer;
        inactiveEnterGameButton.OnAction = AskForConsent;
        Closes(activeEnterGameButton, () => GatelineController.EnterGame);
        // Links within the terms show the text in the game at once, whereas the two buttons try
        // the browser first through OpenPage.
        consentTextProcessor.OnHyperlinkClicked = ShowDocument;
        consentTextProcessor.OnWordClicked = () => consentToggle.setChecked(!consentToggle.isChecked);
        consentTextProcessor.Get<CanvasText>()!.text = Text("Start_Terms");
        consentToggle.onStateChange = (_, _) => UpdateButtons();
        serverSelectorButton.obj.SetActive(ServerSelection.AllowServerSelection);
        UpdateButtons();
    }

    private static void ShowDocument(string id)
    {
        // For "PrivacyPolicy" the heading is Start_PrivacyPolicy and the body
        // Start_PrivacyPolicy_Text. The blank line between them matters, as PolicyScreen.SetText
        // splits there.
        if (id is PRIVACY_POLICY or USER_AGREEMENT && TextStorage.TryGetTextSafe($"Start_{id}_Text", out string? text))
            GatelineController.ShowPolicy($"{Text($"Start_{id}")}\n\n{text}");
        else
            KzLog.Error($"Can't load {id}");
    }

    private void RequestServers()
    {
        m_isGameServersListRequestInProgress = true;
        UpdateButtons();
        StartRoutine(Request());
    }

    private IEnumerator Request()
    {
        // The port of a local server is known only when that is ready.
        yield return Wait.While(() => Connection.LocalServer is { Running: null, HasFailed: false });
        // Without a local server the wait ends at once and the list is requested. A failed one
        // skips the request, and Explain takes the reason from the server itself.
        if (Connection.LocalServer is { HasFailed: true })
            Take(MasterController.ErrorTypes.Default, null);
        else
            MasterController.Instance.RequestZozevidServersList(Take);
    }

    private void Take(MasterController.ErrorTypes error, List<GameServerInfo>? servers)
    {
        // Cleared before the closing UpdateButtons, which would otherwise go on hiding the
        // selection.
        m_isGameServersListRequestInProgress = false;
        if (error != MasterController.ErrorTypes.None)
        {
            Explain(error);
        }
        else
        {
            ServerSelection.GameServers = servers;
            // A selection that is still valid is kept. Otherwise the first server with status Ok
            // is taken: of Busy, Ok, Ok that is the second. With none, or a null list, the id
            // becomes empty.
            if (!ServerSelection.IsValidServerID(ServerSelection.SelectedGameServerID))
                ServerSelection.SelectedGameServerID = servers?.Find(server => server.Status == GameServerStatusTypes.Ok)?.ID ?? "";
            CompareTables();
        }

        UpdateButtons();
    }

    /// <summary>
    /// Friends need the same version, or a ship is another for each of them. Whoever knows may play all the same.
    /// </summary>
    private void CompareTables()
    {
        // Silent without an invitation, when either sum is missing or empty, or when both are
        // equal; the notice itself doesn't bar entry.
        if (Invitation.Address == null || ServerSelection.SelectedGameServerData is not { TablesSum: { Length: > 0 } theirs }
            || GameContent.TablesSum is not { Length: > 0 } own || own == theirs)
            return;

        StartRoutine(Tell(Text("Start_OtherTables"), "Start_Ok", allowCloseButton: true, null));
    }

    /// <summary>
    /// The order counts: a failed local server arrives here as the Default error, so it is checked
    /// first to show its own text and whether a repeat can help.
    /// </summary>
    private void Explain(MasterController.ErrorTypes error)
    {
        (string text, bool canRepeat) =
            Connection.LocalServer is { HasFailed: true } local ? (local.FailureText, local.CanRepeat)
            : error == MasterController.ErrorTypes.ObsoleteVersion ? (Text("Start_ObsoleteVersion"), false)
            : MasterController.Instance.IsUninvited ? (Text("error_uninvited"), false)
            : (Text("Start_NoServers"), true);
        StartRoutine(Tell(text, canRepeat ? "Start_Retry" : "Start_Exit", allowCloseButton: false, canRepeat ? Retry : () => App.Quit()));
    }

    /// <summary>
    /// Not before the notice over this screen is closed: whoever is about to do that would press the button of the other unread.
    /// </summary>
    private IEnumerator Tell(string text, string buttonKey, bool allowCloseButton, Action? onClosed)
    {
        yield return Wait.While(() => !IsInFront);
        // Looked up only after the wait, during which the controller may have gone; then the
        // notice is dropped.
        if (GatelineController.Instance is not { MasterErrorOverlayScreen: var overlay })
            yield break;

        overlay.Init(text, Text(buttonKey), allowCloseButton, onClosed);
        overlay.SetState(true);
    }

    private void Retry()
    {
        // Comes before the request, because Request looks at HasFailed: if that were still true,
        // the same error would return at once.
        Connection.LocalServer?.Repeat();
        RequestServers();
    }

    private void UpdateButtons()
    {
        GameServerInfo? selected = m_isGameServersListRequestInProgress ? null : ServerSelection.SelectedGameServerData;
        serverSelectorTextLabel.obj.SetActive(selected == null);
        serverSelectorTextLabel.text = Text(m_isGameServersListRequestInProgress ? "Start_AskingForServers" : "Start_ChooseServer");
        selectedGameServerInfo.obj.SetActive(selected != null);
        if (selected != null)
            selectedGameServerInfo.UpdateState(selected);

        // Where servers can't be selected, the tick alone is enough once no request runs. Exactly
        // one of the two enter buttons is active.
        bool canEnter = consentToggle.isChecked && !m_isGameServersListRequestInProgress &&
            (!ServerSelection.AllowServerSelection || selected != null);
        activeEnterGameButton.obj.SetActive(canEnter);
        inactiveEnterGameButton.obj.SetActive(!canEnter);
    }

    private void AskForConsent()
    {
        // The inactive button also stands there when only the server is missing; the question is
        // then left out.
        if (!consentToggle.isChecked)
        {
            // Agreeing only ticks the box; entering takes another press.
            GatelineController.ShowMessageBox(new MessageBoxScreen.Settings(
                Text("Start_AskForConsent"), Text("Start_Agree"), Text("Start_Back"), () => consentToggle.setChecked(true)));
        }
    }

    private void ChooseServer()
    {
        if (m_isGameServersListRequestInProgress || ServerSelection.GameServers == null ||
            GatelineController.Instance is not { GameServersScreen: var list })
            return;

        list.Init(id =>
        {
            // The list passes null when it is closed without a choice, and the earlier selection
            // then stays.
            if (string.IsNullOrEmpty(id))
                return;
            ServerSelection.SelectedGameServerID = id;
            UpdateButtons();
        });
        list.SetState(true);
    }
}
