// Shell: the window itself.
namespace Game.UI;

/// <summary>An offer of gold.</summary>
public sealed class GoldOfferWindow : PlainWindow
{
    /// <summary>What the player wanted to pay.</summary>
    public int Price { get; set; }
}
