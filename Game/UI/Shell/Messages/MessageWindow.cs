namespace Game.UI;

/// <summary>Tells the player something, with one button. A ready text wins over its key; closing forgets what the opener has set.</summary>
public class MessageWindow : Window
{
    [Serialize] private UILabel m_message = null!;
    [Serialize, GameTag(Tag_UIForm.MessageWindow_OkButton)] private UIButton2 m_button = null!;
    [Serialize] private UILabel m_buttonText = null!;

    /// <summary>What is heard as it opens: one for a refusal, one for any other answer.</summary>
    [Serialize] private SceneObject? m_refusalSound, m_answerSound;

    public string? MessageKey { get; set; }
    public string? Text { get; set; }
    public object?[] MessageParams { get; set; } = [];
    public string? ButtonKey { get; set; }
    public string? ButtonText { get; set; }

    /// <summary>The player doesn't get what he has asked for.</summary>
    public bool IsRefusal { get; set; }

    /// <summary>The button leaves the window open.</summary>
    public bool Permanent { get; set; }

    public Action? OnClick { get; set; }

    public override UILocation AttachedLocation => UILocation.Message;

    public void SetParams(params object?[] values) => MessageParams = values;

    protected override void OnInit()
    {
        m_button.OnAction = Confirm;
        BindInputEvent(InputEvent.Next, m_button);
        BindInputEvent(InputEvent.ButtonBack, m_button);
    }

    protected override void OnShow() => VIPStore.Close();

    protected override void OnFill()
    {
        m_refusalSound?.SetActive(IsRefusal);
        m_answerSound?.SetActive(!IsRefusal);
        m_message.text = UIHelper.TextOrKey(Text, MessageKey, MessageParams);
        m_buttonText.text = UIHelper.TextOrKey(ButtonText, string.IsNullOrEmpty(ButtonKey) ? "Button_Ok" : ButtonKey);
    }

    protected override void OnHide()
    {
        MessageKey = null;
        Text = null;
        MessageParams = [];
        ButtonKey = null;
        ButtonText = null;
        IsRefusal = false;
        Permanent = false;
        OnClick = null;
    }

    [Sample]
    private static void Typical(MessageWindow window) => window.MessageKey = "IAPPurchaseConfirmation";

    [Sample]
    private static void Marked(MessageWindow window) => window.Text =
        $"The salvage of [38D6FF]Thin Harbour[-] comes to [Symbol_Gold] 120 and [Symbol_Silver] 48 200. " +
        $"It was shared with {Names.Escape("[b]x")} and {Names.Escape("[tex_no_texture]")}.\n" +
        $"[Symbol_Lock] The next run costs [Symbol_Stamina] 6.";

    private void Confirm()
    {
        EventManager.SendNewPlayerAction("message_click");
        Guard(OnClick);
        if (!Permanent)
            Close();
    }
}
