/*
 * Leads from quests about trade, subscriptions and advertisements to the window, store or task
 * that serves them.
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

public sealed partial class MakeIAPAmountOfTimesCondition
{
    /// <summary>
    /// The VIP store opens only when no set offer is available, which includes having no store
    /// state at all.
    /// </summary>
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
    /// Only a finished advertisement sends the event that CheckCondition counts, and it goes out
    /// before the window is refreshed. Other results just refresh the window.
    /// </summary>
    public override void StartTransition() => GameCore.Ads?.Process(GameAds.Type.Quest, result =>
    {
        if (result == AdsShowResult.Finished)
            GameEventManager.SendEvent(new WatchedAdsQuestEvent());
        UICore.Instance.GetWindow<QuestsWindow>().UpdateContent();
    });
}

public sealed partial class WatchAdsAmountOfTimesCondition
{
    public override void StartTransition() => GameStateTransitionTask.StartCampaign_LastOpenedEpisode(EpisodeMap.TransitionTypes.None);
}
