namespace Game.UI;

/// <summary>Shows what a fight would pay.</summary>
public class RewardPackWindow : Window
{
    [Serialize] private List<ItemWidget> m_items = [];
    [Serialize] private Table? m_grid;
    [Serialize] private int m_cardsInLine = 5;

    public BattleReward? Reward { get; set; }

    public void SetContent(BattleReward? reward)
    {
        Reward = reward;
        IReadOnlyList<SecureItemPack> items = reward?.Items ?? [];
        SetupLine(items.Count);
        UIHelper.InitWidgets(m_items, items.Count, (index, card) => card.SetContent(items[index]));
    }

    /// <summary>Keeps few cards in the middle.</summary>
    protected void SetupLine(int cards) => m_grid?.columns = Math.Clamp(cards, 1, m_cardsInLine);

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
