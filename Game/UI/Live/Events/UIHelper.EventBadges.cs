// Shell: the rewards that a quest set pays as a whole.
namespace Game.UI;

// What the badges of live events count.
public static partial class UIHelper
{
    /// <summary>1 when the event's own chest can be opened for free.</summary>
    public static int GetEventContainersNotifCount(GameplayEvent evt) =>
        GameplayEvents.IsCurrentEvent(evt.ServerId) && evt.Type == EventType.ContainerItemDrop && evt.HasActivityType(EventActivity.Container3)
            && PlayerData.Current.Containers.GetState(ContainerPosition.Event, false).FreeCount > 0 ? 1 : 0;

    public static int GetEventQuestSetNotificationCount(GameplayEvent evt) =>
        !evt.Enabled || evt.GetState(GameplayEvents.CurrentUnixTime) != EventTimeState.Now || evt.QuestSetIndex == -1 ? 0
        : QuestStates.Instance?.QuestSets.Find(set => set.SetId == evt.QuestSetIndex)
            ?.QuestsChainStates.Count(chain => chain.CanClaim() && !chain.IsCompleted()) ?? 0;

    public static int GetEventUnclaimedQuestSetRewardCount(GameplayEvent evt) => GetEventQuestSetNotificationCount(evt);
}
