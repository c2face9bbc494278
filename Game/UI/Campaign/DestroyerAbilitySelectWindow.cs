// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice of an ability for the destroyer.</summary>
public sealed class DestroyerAbilitySelectWindow : PlainWindow
{
    public Unit? Destroyer { get; set; }
    public DestroyerStorage.Constants.WaveUpgradeType UpgradeType { get; set; }
    public int WaveIndex { get; set; }
}
