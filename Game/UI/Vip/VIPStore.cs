// Shell: the window itself.
namespace Game.UI;

/// <summary>The store for patrons.</summary>
public sealed class VIPStore : PlainWindow
{
    public VIPStore() => m_zLayer = 10;

    /// <summary>Closes the store if it is open.</summary>
    public static new void Close() => UICore.Instance?.ActiveWindows.FirstOrDefault(window => window is VIPStore)?.Close();

    public static void Open() => WindowStack.Create().Push<VIPStore>();

    public static bool TryOpenOffer(int offerId) => false;
}
