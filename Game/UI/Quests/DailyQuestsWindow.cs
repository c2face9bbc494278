// Shell: the window itself.
namespace Game.UI;

/// <summary>The quests of the day and of the week.</summary>
public sealed class DailyQuestsWindow : PlainWindow
{
    public DailyQuestsWindow() => m_zLayer = 10;

    public static void Open() => WindowStack.Create().Push<DailyQuestsWindow>();

    public static bool HasUnclaimedReward() => false;
}
