/*
 * Lets the player choose one reason, add a comment and send both about the player whom the opener
 * has set. The boxes and the reasons are matched by position, from setting them up in OnShow to
 * reading the choice when the send button is pressed. The window closes before the answer comes,
 * and the static routine goes on without it.
 */
namespace Game.UI;

/// <summary>Reports a player to those who run the game.</summary>
public sealed class GMReportWindow : Window
{
    /// <summary>
    /// The index of a reason is also that of its box in m_reasons, so both have to keep the same
    /// order.
    /// </summary>
    private static readonly GameMasterReportReason[] s_reasons = Enum.GetValues<GameMasterReportReason>();

    [Serialize] private TextInput m_input = null!;
    [Serialize] private UIButton2 m_sendButton = null!;

    /// <summary>One for each reason, in their order. The first is the template of the others.</summary>
    [Serialize] private List<TitleWidget> m_reasons = [];

    // Set by the opener.
    public int ClientId { get; set; }
    public string? ChatMessage { get; set; }

    /// <summary>Says so only when it has failed.</summary>
    public static IEnumerator SendReportRoutine(int clientId, GameMasterReportReason reason, string comment, string? chatMessage)
    {
        var report = DelegateRemoteCallRequestTask.Create(answer =>
            GameMasterServiceProxy.RemoteInstance.ReportPlayer(clientId, reason, comment, chatMessage, answer));
        yield return new SpinnerTask(report);
        if (!report.IsSuccess)
            Notice.Queue("GMReportWindow_FailedToReport");
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        OnBackgroundClick(Close);
        m_sendButton.OnAction = () =>
        {
            // The position of the checked box, or -1 when there is none, in which case the window
            // closes without sending.
            int chosen = m_reasons.FindIndex(box => box.isChecked);
            Close();
            if (chosen >= 0)
                DelegateTask.Run(SendReportRoutine(ClientId, s_reasons[chosen], m_input.value, ChatMessage));
        };
    }

    protected override void OnShow()
    {
        // Clears what was written for an earlier report.
        m_input.value = "";
        m_sendButton.isEnabled = false;
        // Makes as many boxes as there are reasons, so a new value of the enum gets its own box.
        UIHelper.InitWidgets(m_reasons, s_reasons.Length, (i, box) =>
        {
            // A single choice, but none to begin with.
            box.optionCanBeNone = true;
            box.setChecked(false, UICheckbox.Source.Code, tween: false);
            box.optionCanBeNone = false;
            // Choosing another reason may also report the old box as switched off. The button only
            // ever gains here: on after the first click, it stays on when a false comes in.
            // Assigning the handler, not adding it, keeps repeated showings from piling up
            // handlers.
            box.onStateChange = (isOn, source) => m_sendButton.isEnabled |= isOn && source == UICheckbox.Source.Click;
        });
    }

    protected override void OnFill()
    {
        // Pairs by position and ends with the shorter of the two. The text key is built from the
        // name of the enum value, so renaming a value needs a new text.
        foreach ((TitleWidget box, GameMasterReportReason reason) in m_reasons.Zip(s_reasons))
            UIHelper.SetTextByIdIfNotNull(box.Label, $"GMReportWindow_Reason_{reason}");
    }

    [Sample]
    private static void Typical(GMReportWindow window)
    {
        window.ClientId = 3;
        window.ChatMessage = "hello there";
    }
}
