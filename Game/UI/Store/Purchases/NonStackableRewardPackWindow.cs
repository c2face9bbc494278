namespace Game.UI;

/// <summary>Presents rewards on a card each, also several of one kind.</summary>
public sealed class NonStackableRewardPackWindow : RewardPackWindow
{
    [Serialize] private List<NonStackableRewardWidget> m_itemsList = [];
    [Serialize] private UIButton2 m_takeReward = null!;

    public List<IRewardWithMultiplier> Rewards { get; set; } = [];

    /// <summary>The rewards reach the inventory when the player takes them; otherwise they are there already.</summary>
    public bool GiveRewards { get; set; }

    // A tap beside the window takes them, too: just closing it would lose them.
    protected override void OnInit()
    {
        m_takeReward.OnAction = TakeRewards;
        OnBackgroundClick(TakeRewards);

        // The back key only closes; what is still to be paid waits for a deliberate press.
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            if (!GiveRewards)
                Hide();
        });
    }

    protected override void OnFill() =>
        UIHelper.InitWidgets(m_itemsList, Rewards.Count, (index, card) => card.SetContent(Rewards[index]));

    [Sample]
    private static void Typical(NonStackableRewardPackWindow window) =>
        window.Rewards = [.. SampleBattles.Rewards().Take(3).Select(pack => new RouletteReward(pack) { MultiplierToDisplay = 3 })];

    [Sample]
    private static void Many(NonStackableRewardPackWindow window)
    {
        List<SecureItemPack> rewards = [.. SampleBattles.Rewards()];
        window.Rewards = [.. Enumerable.Range(0, 14).Select(i => (IRewardWithMultiplier)new GenericReward(rewards[i % rewards.Count], 1))];
    }

    private void TakeRewards()
    {
        // A second press finds nothing left to give.
        bool gives = GiveRewards;
        GiveRewards = false;
        Hide();
        if (gives)
            PlayerData.Current.Inventory.AddRange(Rewards.Select(reward => reward.RewardItem));
    }
}
