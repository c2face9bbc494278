// Shell: the window itself.
namespace Game.UI;

/// <summary>Offers the battle with a pirate.</summary>
public sealed class PirateDialogWindow : PlainWindow
{
    public int m_prefabId;
    public int m_pirateId;
}
