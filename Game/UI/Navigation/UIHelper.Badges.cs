// Shell: all counts; there is nothing to do so far.
namespace Game.UI;

// What the badges count.
public static partial class UIHelper
{
    public static int GetContainersNotifCount() => 0;

    public static int GetFleetNotifCount() => 0;

    public static int GetAvailableShipUpgradeCount(HeroInstance ship) => 0;

    public static int GetAvailableModuleLevelUpgradeCount(HeroInstance ship) => 0;
}
