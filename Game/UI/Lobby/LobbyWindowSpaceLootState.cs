/*
 * Shows the salvage as ready or empty, and refreshes on being enabled and whenever the player's
 * SpaceLootState reports new content.
 */
namespace Game.UI;

/// <summary>Says in the lobby whether the salvage has something to hand over.</summary>
public sealed class LobbyWindowSpaceLootState : Component
{
    private const string CAPACITY_TIMER = "SpaceLootCapacity";

    [Serialize] private SceneObject? m_emptyState, m_readyToClaimState;
    [Serialize] private NotificationWidget? m_hasGoldOrFullWidget;

    protected override void OnEnable()
    {
        // Before the data is there, it neither subscribes nor draws.
        if (!DataSync.IsInit)
            return;

        PlayerData.Current.SpaceLootState.OnContentUpdated += UpdateContent;
        UpdateContent();
    }

    protected override void OnDisable() => PlayerData.WorkingCopy?.SpaceLootState.OnContentUpdated -= UpdateContent;

    private void UpdateContent()
    {
        PlayerData player = PlayerData.Current;
        bool hasGold = player.Subscriptions.CollectedGoldAmount > 0;
        bool isOpen = player.Level >= GameParamsStorage.Player.SpaceLootPlayerLevel;
        // Gold alone is enough, even with no items.
        bool isReady = isOpen && (player.SpaceLootState.ItemsCount > 0 || hasGold);
        m_readyToClaimState?.SetActive(isReady);
        m_emptyState?.SetActive(!isReady);

        // The timer runs until the hold is full.
        bool isFull = TimersInfo.SecondsLeftOnTimer(CAPACITY_TIMER) == 0;
        // Items alone don't raise this sign: with 5 items, no gold and 40 seconds left, the
        // salvage is ready but the sign stays off.
        m_hasGoldOrFullWidget?.SetValue(isOpen && (isFull || hasGold));
    }
}
