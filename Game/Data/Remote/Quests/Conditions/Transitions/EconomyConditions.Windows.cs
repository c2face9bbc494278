/*
 * Takes the player from a quest about currency, purchases, containers or ads to a place where it
 * can be advanced. Each partial class supplies one condition's StartTransition, which either
 * pushes a window or starts a game state. The overrides share no state of their own: those that
 * have to choose a target read the condition's fields, the player's data and the running events at
 * the moment of the call.
 */
namespace Game.Data;

public sealed partial class UseExchangerCondition
{
    public override void StartTransition() => StatusPanel.PushPopupWindowTask(new WindowTask<ExchangerWindow>());
}

public sealed partial class BuyItemCondition
{
    public override void StartTransition() => Push<GeneralStoreWindow>(window => window.StoreState = PlayerData.Current.MainStoreState);
}

public sealed partial class OpenContainerCondition
{
    /// <summary>
    /// The guard makes Event lead to the event containers only while such an event runs; otherwise
    /// it falls through to the ordinary containers.
    /// </summary>
    public override void StartTransition() => GameStateTransitionTask.Start(ContainerType switch
    {
        ContainerType.Skin => GameState.SkinContainers,
        ContainerType.Event when GameplayEvents.GetActiveEvents(EventType.ContainerItemDrop, EventActivity.Container3).Count > 0 =>
            GameState.EventContainers,
        ContainerType.Right => GameState.PremiumContainers,
        _ => GameState.Containers,
    });
}

public sealed partial class CollectCurrencyCondition
{
    public override void StartTransition()
    {
        // Dynamic currency without IsEvent takes the campaign branch too.
        if (IsEvent && Currency == CurrencyType.DynamicCurrency)
            StoreWindow.Open(PlayerData.Current.EventStoreState);
        else
            GameStateTransitionTask.StartCampaign_FirstEpisode(EpisodeMap.TransitionTypes.None);
    }
}

public sealed partial class SpendCurrencyCondition
{
    public override void StartTransition()
    {
        // Without an active leaderboard the event's currency falls through to the checks below and
        // normally ends at the recommended mission.
        if (CurrentCurrency == ItemHelper.GetCurrentDynamicCurrency() &&
            GameplayEvents.IsLeaderboardActive(EventType.ContainerItemDrop, EventActivity.Container3, out _))
            GameStateTransitionTask.Start(GameState.EventContainers);
        else if (CurrentCurrency == CurrencyType.Gold)
            GameStateTransitionTask.Start(GameState.PremiumContainers);
        else
            PlayerData.Current.GoToRecommendedMission();
    }
}

public sealed partial class MakeIAPAmountOfTimesCondition
{
    public override void StartTransition() => OpenSetOffersOr(VIPStore.Open);
}

public sealed partial class CollectSubscriptionDailyRewardsCondition
{
    public override void StartTransition() => Push<QuestsWindow>();
}

public sealed partial class CollectSpaceLootCondition
{
    public override void StartTransition() => new SpaceLootWindowOpenTask().Run();
}

public sealed partial class WatchAdsCondition
{
    /// <summary>
    /// When Ads is null nothing happens, and the callback doesn't run either.
    /// </summary>
    public override void StartTransition() => GameCore.Ads?.Process(GameAds.Type.Quest, result =>
    {
        // Only an ad shown to its end sends the event; the window is refreshed whatever the
        // result.
        if (result == AdsShowResult.Finished)
            GameEventManager.SendEvent(new WatchedAdsQuestEvent());
        UICore.Instance.GetWindow<QuestsWindow>().UpdateContent();
    });
}

public sealed partial class WatchAdsAmountOfTimesCondition
{
    public override void StartTransition() => GameStateTransitionTask.StartCampaign_LastOpenedEpisode(EpisodeMap.TransitionTypes.None);
}
