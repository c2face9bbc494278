// Shell: the window itself.
namespace Game.UI;

/// <summary>The messages exchanged with one player.</summary>
public sealed class MailThreadWindow : PlainWindow
{
    public MailThreadWindow() => m_zLayer = 10;

    /// <summary>The other player. Set before the window shows.</summary>
    public int ClientId { get; set; }
}
