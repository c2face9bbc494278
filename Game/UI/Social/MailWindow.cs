// Shell: the window itself.
namespace Game.UI;

/// <summary>The player's mail.</summary>
public sealed class MailWindow : PlainWindow
{
    public MailWindow() => m_zLayer = 10;

    public void OpenLatestPurchaseMail() { }
}
