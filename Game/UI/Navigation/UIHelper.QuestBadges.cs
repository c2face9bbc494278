// Shell: the badges of everything but ships.
namespace Game.UI;

public static partial class UIHelper
{
    public static int GetContainersNotifCount() => 0;
}
