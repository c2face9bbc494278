// Shell: its stock, its prices and its refreshes.
namespace Game.Economy;

/// <summary>The player's state in one of the shops that take the game's own currencies.</summary>
public sealed class StoreState
{
    /// <summary>What has been on offer since the last refresh.</summary>
    [Member(1), Key("slots")] public List<StoreSlotState> Slots { get; set; } = [];

    /// <summary>The locked slots that the player has opened for good.</summary>
    [Member(2), Key("unlockedSlots")] public List<int> UnlockedIds { get; set; } = [];

    /// <summary>The refreshes that the player has paid for since the last free one.</summary>
    [Member(3), Key("refreshCount")] public int RefreshCount { get; set; }

    [Member(4), Key("psl")] public StorePromoSlotState m_promoSlotState { get; set; } = new();

    public string? StoreId { get; private set; }
    public bool IsInit { get; private set; }

    public void Init(Func<StoreData> getConfig, string storeId)
    {
        StoreId = storeId;
        IsInit = true;
    }

    public void UpdateTimer()
    {
    }

    /// <summary>Whether the shop may offer an item that the condition accepts.</summary>
    public bool CanGetItem(Predicate<int>? condition) => false;
}
