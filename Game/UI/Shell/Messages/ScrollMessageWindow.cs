/*
 * Shows a title and a long text in a scroll view, each taken from its key or, where that is empty,
 * from the ready text. The button runs the opener's callback and closes the window. The back input
 * closes it only if the opener allows that, and then without the callback. Keys, callback and
 * permission are cleared after hiding.
 */
namespace Game.UI;

/// <summary>A long text with one button. Here a key wins over the ready text.</summary>
public sealed class ScrollMessageWindow : Window
{
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private UILabel m_title = null!, m_text = null!;
    [Serialize] private UIButton2 m_okButton = null!;

    public string? TitleKey { get; set; }
    public string? TitleText { get; set; }
    public string? MessageKey { get; set; }
    public string? MessageText { get; set; }
    public TextAlign TextAlignment { get; set; } = TextAlign.Center;
    public Action? OnClick { get; set; }

    /// <summary>The back key closes it, too: there is nothing to agree to.</summary>
    public bool ClosesOnBack { get; set; }

    protected override void OnInit()
    {
        // Bound once, whatever the flag says at that time; it is read at each press, because it
        // belongs to the single opening.
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            if (ClosesOnBack)
                Close();
        });
        m_okButton.OnAction = () =>
        {
            Guard(OnClick);
            Close();
        };
    }

    protected override void OnShow()
    {
        m_text.alignment = TextAlignment;
        // The window is used again, so without this a new text could open where the last one was
        // scrolled to.
        m_scroll.ResetPosition();
    }

    protected override void OnFill()
    {
        // Keys are looked up without parameters, so a text with values in it has to come ready
        // made, with its key left empty.
        m_title.text = string.IsNullOrEmpty(TitleKey) ? TitleText : TextStorage.GetText(TitleKey);
        m_text.text = string.IsNullOrEmpty(MessageKey) ? MessageText : TextStorage.GetText(MessageKey);
    }

    /// <summary>
    /// The keys have to go, since a leftover one would win over the ready text of the next opener.
    /// </summary>
    protected override void OnAfterHide()
    {
        TitleKey = null;
        MessageKey = null;
        OnClick = null;
        ClosesOnBack = false;
    }

    [Sample, StaysOnBack]
    private static void Overfull(ScrollMessageWindow window)
    {
        const string RULE =
            "[F3F8FF]Wave {0}.[-] Ships fire by themselves and charge while they do. A charged ability waits for your order: " +
            "drag it onto a target, or leave it to the autopilot. What survives a wave carries its damage into the next.";
        window.TitleText = "Rules of engagement";
        window.TextAlignment = TextAlign.Left;
        // Six paragraphs, numbered 1 to 6, make the text long enough to try the scrolling.
        window.MessageText = string.Join("\n\n", Enumerable.Range(1, 6).Select(wave => RULE.Replace("{0}", Figures.Grouped(wave))));
    }

    [Sample]
    private static void Chances(ScrollMessageWindow window) => ContainerWidget.FillChances(
        window, ContainerPosition.Skin, TextStorage.GetText("Served_SkinChest_Desc"));
}
