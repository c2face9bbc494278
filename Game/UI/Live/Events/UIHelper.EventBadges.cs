namespace Game.UI;

// What the badges of live events count.
public static partial class UIHelper
{
    /// <summary>1 when the event's own chest can be opened for free.</summary>
    public static int GetEventContainersNotifCount(GameplayEvent evt) =>
        GameplayEvents.IsCurrentEvent(evt.ServerId) && evt.Type == EventType.ContainerItemDrop
            && evt.HasActivityType(EventActivity.Container3)
            && PlayerData.Current.Containers.GetState(ContainerPosition.Event, false).FreeCount > 0 ? 1 : 0;

    /// <summary>The event's chains with a step to claim, and 1 more when one of its chests can be opened.</summary>
    public static int GetEventQuestSetNotificationCount(GameplayEvent evt)
    {
        if (!evt.Enabled || evt.GetState(GameplayEvents.CurrentUnixTime) != EventTimeState.Now || evt.QuestSetIndex == -1
            || QuestStates.Instance is not { } quests || quests.QuestSets.Find(set => set.SetId == evt.QuestSetIndex) is not { } state)
            return 0;

        int chains = state.QuestsChainStates.Count(chain => chain.CanClaim() && !chain.IsCompleted());
        int reached = evt.DailyQuestSetsList.Count > 0 ? GetBattlePassExp()
            : EventQuestSetProgressStorage.Instance?.GetValueFor(evt.ServerId) ?? 0;
        return chains + (quests.GetQuestSetData(evt.QuestSetIndex) is { } data && HasUnclaimedChest(data, state, reached) ? 1 : 0);
    }

    public static int GetEventUnclaimedQuestSetRewardCount(GameplayEvent evt) => GetEventQuestSetNotificationCount(evt);
}
