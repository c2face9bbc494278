namespace Game.UI;

/// <summary>Presents what the player has just been paid.</summary>
public static class PaidRewards
{
    public static void Show(IEnumerable<SecureItemPack> packs, Action? onTaken = null) =>
        Show(packs.ToNonStackableWindowRewards(), onTaken);

    public static void Show(List<IRewardWithMultiplier> rewards, Action? onTaken = null)
    {
        if (rewards.Count == 0)
            return;

        ModalWindowManager.Instance.AddModalTask(new ShipCollectedWindow.LaterTask<NonStackableRewardPackWindow>(
            window => (window.Rewards, window.GiveRewards) = (rewards, false)) { OnCompletedCallback = _ => onTaken?.Invoke() });
    }
}
