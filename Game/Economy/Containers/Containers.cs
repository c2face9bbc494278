namespace Game.Economy;

/// <summary>
/// The player's loot chests. Each place has a state of its own, and one more for each live event that puts another chest there. Free
/// openings and the way to a certain ship always count on the former.
/// </summary>
public sealed partial class Containers
{
    public static Containers Instance => PlayerData.Current.Containers;

    [Member(2), Key("states")] public List<ContainerState> List { get; set; } = [];

    private static PlayerData Player => PlayerData.Current;

    /// <param name="ignoreEvents">Answers the position's own state also while a live event has one there.</param>
    public ContainerState GetState(ContainerPosition pos, bool ignoreEvents)
    {
        ContainerState own = Find(pos, ContainerState.DefaultId) ?? AddOwnState(pos);
        if (CountsEachEvent(pos))
            KeepProgress(own);
        ContainerState state = (ignoreEvents ? null : GetEventState(pos, own)) ?? own;

        // A new configuration, too, must reach a state that no timer has looked at yet.
        if (GetRotationConfig(pos) is var rotation && state.ConfigRotationState.Config != rotation)
            state.ConfigRotationState.Initialize(rotation, GetFallbackId(pos));
        return state;
    }

    /// <summary>Whether the player has ever opened such a chest, also one that an event had put in its place.</summary>
    public bool HasOpened(ContainerPosition pos) => List.Exists(state => state.Position == pos && state.PurchaseCount > 0);

    /// <summary>What the chest costs and drops now.</summary>
    /// <param name="ignoreTutorial">Leaves out what the lesson of the first chest changes.</param>
    public ContainerConfig GetConfig(ContainerPosition pos, bool ignoreTutorial = false)
    {
        ContainersData data = GeneralData.Current.GetContainersData(ignoreTutorial);
        return FindCurrentConfig(data, pos) ?? data.GetOldDefaultConfig(pos);
    }

    /// <summary>Null while the rotation names a configuration that the server no longer sends.</summary>
    public ContainerConfig? FindCurrentConfig(ContainerPosition pos) => FindCurrentConfig(GeneralData.Current.ContainersData, pos);

    public SyncPriceBase GetCurrentPrice(ContainerPosition pos) =>
        ApplyDiscount(pos, GetState(pos, ignoreEvents: false).FreeCount > 0 ? new FreePrice() : GetConfig(pos).Price);

    public SyncPriceBase GetCurrentNormalPackPrice(ContainerPosition pos) => ApplyDiscount(pos, GetConfig(pos).PackPrice);

    public SyncPriceBase GetCurrentLargePackPrice(ContainerPosition pos) => ApplyDiscount(pos, GetConfig(pos).LargePackPrice);

    public static SyncPriceBase ApplyDiscount(ContainerPosition pos, SyncPriceBase price) =>
        GameplayEventHelper.ApplyContainerDiscount(ContainersData.GetActivity(pos), price);

    // The rules of rotation are asked from what was served: the lesson's chests are made from these very states.
    private static ContainersData.RotationConfig GetRotationConfig(ContainerPosition pos) =>
        GeneralData.Current.ContainersData.GetRotateConfigFor(pos)
        ?? throw new ArgumentOutOfRangeException(nameof(pos), pos, "There is no chest here");

    private ContainerConfig? FindCurrentConfig(ContainersData data, ContainerPosition pos) =>
        data.GetConfigFor(GetState(pos, ignoreEvents: false).ConfigRotationState.CurrentConfig, pos);

    private static int GetFallbackId(ContainerPosition pos) => GeneralData.Current.ContainersData.GetFallbackConfigIdFor(pos);

    private ContainerState? Find(ContainerPosition pos, int eventId) =>
        List.Find(state => state.Position == pos && state.EventServerId == eventId);

    /// <summary>A new player opens each chest for free at once.</summary>
    private ContainerState AddOwnState(ContainerPosition pos)
    {
        var state = new ContainerState { Position = pos, FreeCount = GetFirstConfig(pos).FreeCount };
        List.Add(state);
        return state;
    }

    /// <summary>Whether each event of the position counts anew, and not only one with a prize of its own.</summary>
    private static bool CountsEachEvent(ContainerPosition pos) => pos is ContainerPosition.Event or ContainerPosition.Skin;

    private static ContainerConfig GetFirstConfig(ContainerPosition pos)
    {
        ContainersData data = GeneralData.Current.ContainersData;
        int configId = ContainerState.RotationState.GetCurrentConfigFrom(GetRotationConfig(pos), GetFallbackId(pos));
        return data.GetConfigFor(configId, pos) ?? data.GetOldDefaultConfig(pos);
    }

    /// <summary>
    /// The chest stays when its event ends, and so does the way to its prizes: the further one, of the event's and of that before it.
    /// </summary>
    private void KeepProgress(ContainerState own)
    {
        foreach (ContainerState past in List)
        {
            if (past.Position != own.Position || past.PurchaseCount == 0 || !IsOver(past))
                continue;

            ContainerConfig config = GetFirstConfig(own.Position);
            if (config.GetPurchasesForLastPremiumDone(past.PurchaseCount) >= config.GetPurchasesForLastPremiumDone(own.PurchaseCount))
            {
                own.PurchaseCount = past.PurchaseCount;
                own.PurchaseCountForPremium = past.PurchaseCountForPremium;
            }

            past.PurchaseCount = 0;
        }
    }

    /// <summary>The state that belongs to a running event; null without one.</summary>
    private ContainerState? GetEventState(ContainerPosition pos, ContainerState own)
    {
        EventActivity activity = ContainersData.GetActivity(pos);
        List<ContainerItemDropEvent> running = GameplayEvents.GetActiveEventsData<ContainerItemDropEvent>(activity);
        if (running.Find(e => CountsEachEvent(pos) || e.CustomState) is not { ServerId: var id })
            return null;

        ContainerState? state = Find(pos, id);
        if (state == null)
        {
            state = GameplayEventHelper.ApplyContainerState(activity, new ContainerState { Position = pos, FreeCount = own.FreeCount });
            if (state.EventServerId != id)
                return null;

            List.Add(state);
        }

        state.FreeCount = own.FreeCount;
        return state;
    }
}
