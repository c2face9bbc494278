// Shell: the window that shows what was bought.
namespace Game.Economy;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public sealed partial class StoreState
{
    /// <summary>The skin shop's own window has no room to show them.</summary>
    private static void ShowSkinParts(List<SecureItemPack> items)
    {
    }
}
