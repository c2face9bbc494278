/*
 * Each of the three buttons passes its callback to Answer, which runs it and then closes the
 * window, while a tap on the background closes it without running any. OnFill writes the message
 * and captions from the properties that the opener has set. OnHide empties these again, so every
 * opening has to set all that it needs.
 */
namespace Game.UI;

/// <summary>
/// Offers three answers; a tap beside it gives none. A ready text wins over its key; closing forgets what the opener has set.
/// </summary>
[StaysOnBack]
public sealed class Dialog3Window : Window
{
    [Serialize] private UILabel m_text = null!;
    [Serialize] private UIButton2 m_leftButton = null!, m_middleButton = null!, m_rightButton = null!;

    public string? MessageKey { get; set; }
    public string? MessageText { get; set; }
    public string? LeftKey { get; set; }
    public string? LeftText { get; set; }
    public string? MiddleKey { get; set; }
    public string? MiddleText { get; set; }
    public string? RightKey { get; set; }
    public string? RightText { get; set; }

    /// <summary>For the message and the three captions alike.</summary>
    public object?[] MessageParams { get; set; } = [];

    public Action? OnLeftClick { get; set; }
    public Action? OnMiddleClick { get; set; }
    public Action? OnRightClick { get; set; }

    public override UILocation AttachedLocation => UILocation.Dialog;

    public void SetParams(params object?[] values) => MessageParams = values;

    protected override void OnInit()
    {
        // The callbacks are read at the click, not here, so each opening can bring its own.
        m_leftButton.OnAction = () => Answer(OnLeftClick);
        m_middleButton.OnAction = () => Answer(OnMiddleClick);
        m_rightButton.OnAction = () => Answer(OnRightClick);
        OnBackgroundClick(Close);
    }

    protected override void OnFill()
    {
        // The parameters go into a text found by key only; a ready text is shown unformatted, so
        // its opener has to fill it in beforehand.
        m_text.text = UIHelper.TextOrKey(MessageText, MessageKey, MessageParams);
        m_leftButton.SetLabelText(UIHelper.TextOrKey(LeftText, LeftKey, MessageParams));
        m_middleButton.SetLabelText(UIHelper.TextOrKey(MiddleText, MiddleKey, MessageParams));
        m_rightButton.SetLabelText(UIHelper.TextOrKey(RightText, RightKey, MessageParams));
    }

    /// <summary>
    /// A leftover ready text would win over the key that the next opener sets, and a leftover
    /// callback would run for the wrong question.
    /// </summary>
    protected override void OnHide()
    {
        MessageKey = MessageText = LeftKey = LeftText = MiddleKey = MiddleText = RightKey = RightText = null;
        OnLeftClick = OnMiddleClick = OnRightClick = null;
        MessageParams = [];
    }

    [Sample]
    private static void Typical(Dialog3Window window)
    {
        window.MessageText = "Your fleet has changed since the last battle. Keep it for the next mission?";
        window.LeftKey = "Button_Cancel";
        window.MiddleText = "Change";
        window.RightText = "Keep";
    }

    /// <summary>
    /// The callback may be null, and then the button just closes. As closing comes last and clears
    /// the properties, whatever a callback sets on this same window is lost.
    /// </summary>
    private void Answer(Action? callback)
    {
        Guard(callback);
        Close();
    }
}
