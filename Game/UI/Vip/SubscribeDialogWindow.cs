// Shell: the window itself.
namespace Game.UI;

/// <summary>Offers a subscription.</summary>
public sealed class SubscribeDialogWindow : PlainWindow
{
    public void SetContent(IAPStoreRegularSlot slot) { }
}
