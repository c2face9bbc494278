// Shell: the tooltips of ships in battle.
namespace Game.UI;

public static partial class UIHelper
{
    public static void ShowShipTooltip(Unit unit) => KzLog.Info($"Tooltip of {unit.Name}");

    public static void ShowDestroyerTooltip(Unit unit) => ShowShipTooltip(unit);
}
