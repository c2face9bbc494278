// Shell: the window itself.
namespace Game.UI;

/// <summary>The daily rewards that follow the first purchase.</summary>
public sealed class FirstPurchaseDailyRewardsWindow : PlainWindow
{
    public static void Open() => WindowStack.Create().Push<FirstPurchaseDailyRewardsWindow>();
}
