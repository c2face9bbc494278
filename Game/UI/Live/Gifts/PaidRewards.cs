namespace Game.UI;

/// <summary>Presents what the player has just been paid.</summary>
public static class PaidRewards
{
    public static void Show(IEnumerable<SecureItemPack> packs, Action? onTaken = null)
    {
        List<IRewardWithMultiplier> rewards = packs.ToNonStackableWindowRewards();
        if (rewards.Count == 0)
            return;

        TaskBase task = ModalWindowManager.Instance.AddModalTask<NonStackableRewardPackWindow>(
            window => (window.Rewards, window.GiveRewards) = (rewards, false));
        task.OnCompletedCallback += _ => onTaken?.Invoke();
    }
}
