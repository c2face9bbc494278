// Shell: the card itself.
namespace Game.UI;

/// <summary>The card of an item.</summary>
public class ItemWidget : Form
{
    public void SetContent(int itemId, int count) { }
}
