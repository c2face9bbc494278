/*
 * Shows one card for each item of a battle reward, and closes on the back key or a tap on the
 * background.
 */
namespace Game.UI;

/// <summary>Shows what a fight would pay.</summary>
public class RewardPackWindow : Window
{
    [Serialize] private List<ItemWidget> m_items = [];

    public BattleReward? Reward { get; set; }

    /// <summary>
    /// Keeps the reward, so that OnFill can show it again; null leaves no cards.
    /// </summary>
    public void SetContent(BattleReward? reward)
    {
        Reward = reward;
        IReadOnlyList<SecureItemPack> items = reward?.Items ?? [];
        UIHelper.InitWidgets(m_items, items.Count, (index, card) => card.SetContent(items[index]));
    }

    /// <summary>
    /// NonStackableRewardPackWindow replaces this and OnFill without calling them, so changes here
    /// don't reach it.
    /// </summary>
    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        OnBackgroundClick(Close);
    }

    protected override void OnFill() => SetContent(Reward);

    [Sample]
    private static void Typical(RewardPackWindow window)
    {
        window.Reward = new BattleReward();
        window.Reward.AddItems(SampleBattles.Rewards());
    }
}
