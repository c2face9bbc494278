/*
 * Accept and Cancel each report the choice, run the opener's callback and close the window. The
 * next and back inputs are bound to the two buttons, and a permitted tap on the background is
 * turned into the back input, so that it takes the same path as the cancel button. Cancel can be
 * held up by the quest tutorial. OnHide resets all that the opener has set.
 */
namespace Game.UI;

/// <summary>Asks yes or no. A ready text wins over its key; closing forgets what the opener has set.</summary>
public sealed class DialogWindow : Window
{
    [Serialize] private UILabel m_message = null!;
    [Serialize, GameTag(Tag_UIForm.DialogWindow_AcceptButton)] private UIButton2 m_buttonAccept = null!;
    [Serialize, GameTag(Tag_UIForm.DialogWindow_CancelButton)] private UIButton2 m_buttonCancel = null!;
    [Serialize] private UILabel m_buttonAcceptText = null!, m_buttonCancelText = null!;

    public string? MessageKey { get; set; }
    public string? Text { get; set; }
    public object?[] MessageParams { get; set; } = [];
    public string? AcceptKey { get; set; }
    public string? AcceptText { get; set; }
    public string? CancelKey { get; set; }
    public Action? OnAcceptClick { get; set; }
    public Action? OnCancelClick { get; set; }

    /// <summary>A tap beside the dialog cancels it.</summary>
    public bool AllowBackgroundClickClose { get; set; }

    public override UILocation AttachedLocation => UILocation.Dialog;

    // The quest tutorial leads through a dialog, and has no way to ask again.
    private static bool TutorialNeedsAnswer => PlayerData.WorkingCopy?.Tutorial.IsStarted(TutorialType.Quest) == true
        && UICore.UIFormManager?.GetForm(Tag_UIForm.StatusPanel_BackButton) is UIButton2 { live: true };

    public void SetParams(params object?[] values) => MessageParams = values;

    protected override void OnInit()
    {
        m_buttonAccept.OnAction = Accept;
        m_buttonCancel.OnAction = Cancel;
        BindInputEvent(InputEvent.Next, m_buttonAccept);
        BindInputEvent(InputEvent.ButtonBack, m_buttonCancel);
        // The flag is read at the tap, since the opener sets it anew each time; it is false by
        // default, and the tap then does nothing.
        OnBackgroundClick(() =>
        {
            if (AllowBackgroundClickClose)
                TriggerInput(InputEvent.ButtonBack);
        });
    }

    protected override void OnFill()
    {
        m_message.text = UIHelper.TextOrKey(Text, MessageKey, MessageParams);
        // The parameters are for the message alone; the captions get none. An empty key falls back
        // to the standard caption, and the cancel button has no ready text to choose.
        m_buttonAcceptText.text = UIHelper.TextOrKey(AcceptText, string.IsNullOrEmpty(AcceptKey) ? "Button_Acept" : AcceptKey);
        m_buttonCancelText.SetTextById(string.IsNullOrEmpty(CancelKey) ? "Button_Cancel" : CancelKey);
    }

    /// <summary>
    /// Leftovers would leak into the next question: an old Text, for one, would win over a new
    /// MessageKey.
    /// </summary>
    protected override void OnHide()
    {
        MessageKey = null;
        Text = null;
        MessageParams = [];
        AcceptKey = null;
        AcceptText = null;
        CancelKey = null;
        OnAcceptClick = null;
        OnCancelClick = null;
        AllowBackgroundClickClose = false;
    }

    [Sample]
    private static void Typical(DialogWindow window) =>
        window.Text = "Leave the battle? The [Symbol_Stamina] 6 that it has cost stay spent.";

    private void Accept()
    {
        EventManager.SendNewPlayerAction("dialog_ok");
        Guard(OnAcceptClick);
        Close();
    }

    private void Cancel()
    {
        EventManager.SendNewPlayerAction("dialog_cancel");
        // While the tutorial needs its answer, the click is reported but neither runs the callback
        // nor closes the dialog, which leaves accepting as the way on. Without player data this
        // doesn't apply.
        if (TutorialNeedsAnswer)
            return;

        Guard(OnCancelClick);
        Close();
    }
}
