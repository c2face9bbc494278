namespace Game.UI;

/// <summary>Says what is wrong with the server. Where nothing goes on without it, the player can only do what the button says.</summary>
public sealed class MasterErrorOverlayScreen : StartScreen
{
    [Serialize] private UILabel textLabel = null!, buttonTextLabel = null!;
    [Serialize] private UIButton2 okButton = null!, closeButton = null!;

    private Action? m_onClosed;

    public void Init(string text, string buttonText, bool allowCloseButton, Action? onClosed)
    {
        textLabel.text = text;
        buttonTextLabel.text = buttonText;
        m_onClosed = onClosed;
        closeButton.obj.SetActive(allowCloseButton);
    }

    protected override void OnWake()
    {
        Closes(okButton, () => m_onClosed);
        ClosesOnBack(closeButton, () => m_onClosed);
    }
}
