// Shell: the window itself.
namespace Game.UI;

/// <summary>Presents an item that the player has got for the first time.</summary>
public sealed class NewItemWindow : PlainWindow
{
    public string TitleLocalizationKey { get; set; } = "Common_Reward";
    public List<SecureItemPack> Items { get; set; } = [];
    public bool CanWatchAds { get; set; }
}
