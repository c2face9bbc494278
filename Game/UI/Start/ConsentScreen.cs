/*
 * Shows the consent text and passes the answer to one of two callbacks: Init stores them, while
 * OnWake sets the text and wires the links and both buttons.
 */
namespace Game.UI;

/// <summary>Asks once for the consent without which the game neither starts nor reports anything.</summary>
public sealed class ConsentScreen : StartScreen
{
    [Serialize] private TextHyperlinksProcessor textProcessor = null!;
    [Serialize] private UIButton2 rejectButton = null!, consentButton = null!;

    private Action? m_onAccepted, m_onRejected;

    public void Init(Action? onAccepted, Action? onRejected)
    {
        m_onAccepted = onAccepted;
        m_onRejected = onRejected;
    }

    protected override void OnWake()
    {
        textProcessor.OnHyperlinkClicked = EntryScreen.OpenPage;
        textProcessor.Get<CanvasText>()!.text = Text("Start_ConsentText");
        // The field is read when the lambda runs, so callbacks stored by a later Init still count.
        Closes(rejectButton, () => m_onRejected);
        Closes(consentButton, () => m_onAccepted);
    }
}
