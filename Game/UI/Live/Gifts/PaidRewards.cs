namespace Game.UI;

/// <summary>Presents what the player has just been paid.</summary>
public static class PaidRewards
{
    public static void Show(IEnumerable<SecureItemPack> packs, Action? onTaken = null) =>
        Show(packs.ToNonStackableWindowRewards(), onTaken);

    /// <param name="shownIn">The states of the game in which the player is to see it; null for all.</param>
    public static void Show(List<IRewardWithMultiplier> rewards, Action? onTaken = null, Predicate<GameState>? shownIn = null)
    {
        if (rewards.Count == 0)
            return;

        ModalWindowManager.Instance.AddModalTask(new ShipCollectedWindow.LaterTask<NonStackableRewardPackWindow>(
            window => (window.Rewards, window.GiveRewards) = (rewards, false)) { OnCompletedCallback = _ => onTaken?.Invoke() }, shownIn);
    }
}
