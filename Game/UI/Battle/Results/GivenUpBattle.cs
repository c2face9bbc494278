namespace Game.UI;

/// <summary>
/// What counts of a battle that the player has given up. He is led back at once, without a page for its result, and is told there.
/// </summary>
public static class GivenUpBattle
{
    /// <param name="key">A text that takes the figure. Without anything that counts it is not shown.</param>
    public static void Tell(BattleResult result, string key, long figure)
    {
        if (figure > 0)
        {
            ModalWindowManager.Instance.AddModalTask<MessageWindow>(
                message =>
                {
                    message.MessageKey = key;
                    message.SetParams(Figures.Grouped(figure));
                },
                ModalWindowManager.s_exceptBattlePredicate);
        }

        PaidRewards.Show(
            (result.Reward?.Items ?? []).ToNonStackableWindowRewards(), shownIn: ModalWindowManager.s_exceptBattlePredicate);
    }
}
