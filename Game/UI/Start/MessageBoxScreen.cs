/*
 * Shows a question with two answers and a close button, each with its own optional callback. Init
 * stores the settings and fills the labels, so it belongs before showing.
 */
namespace Game.UI;

/// <summary>Asks the player something before the game is there.</summary>
public sealed class MessageBoxScreen : StartScreen
{
    [Serialize] private UILabel textLabel = null!, acceptButtonLabel = null!, cancelButtonLabel = null!;
    [Serialize] private UIButton2 acceptButton = null!, cancelButton = null!, closeButton = null!;

    private Settings m_settings;

    public void Init(Settings settings)
    {
        m_settings = settings;
        textLabel.text = settings.Text;
        acceptButtonLabel.text = settings.AcceptButtonText;
        cancelButtonLabel.text = settings.CancelButtonText;
    }

    protected override void OnWake()
    {
        // The settings are read only when needed, so one wiring serves each later Init.
        Closes(acceptButton, () => m_settings.OnAccepted);
        Closes(cancelButton, () => m_settings.OnCancelled);
        ClosesOnBack(closeButton, () => m_settings.OnClosed);
    }

    /// <summary>
    /// Callbacks left out stay null: EntryScreen passes only OnAccepted.
    /// </summary>
    public readonly record struct Settings(
        string Text, string AcceptButtonText, string CancelButtonText, Action? OnAccepted = null, Action? OnCancelled = null,
        Action? OnClosed = null);
}
