// Shell: the window itself.
namespace Game.UI;

/// <summary>Trades one kind of item for another.</summary>
public sealed class ExchangerWindow : PlainWindow
{
    public ExchangerWindow() => m_zLayer = 10;
}
