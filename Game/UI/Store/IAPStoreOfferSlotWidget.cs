// Shell: the widget itself.
namespace Game.UI;

/// <summary>An offer for real money, with its button.</summary>
public sealed class IAPStoreOfferSlotWidget : Form
{
    public static Action? OnPurchaseFail { get; set; }
}
