/*
 * Loads the events window once, gathers the buttons of its layouts by kind, and then asks the
 * layout of each event that isn't hidden for a button that suits every activity in a fixed list.
 * Leaderboards have their own list of buttons, and the gifts that lie in the window are tested on
 * the way. Without the window nothing is checked.
 */
namespace Builder;

/// <summary>The page of each live event has a button for all that its activities offer.</summary>
public sealed class EventPageCheck : IContentCheck
{
    /// <summary>
    /// An event that has the activity needs a button of the type beside it, or of a type derived
    /// from that.
    /// </summary>
    private static readonly (EventActivity Activity, Type Way)[] s_ways =
    [
        (EventActivity.EventHistory, typeof(EventSecondDescriptionButton)),
        (EventActivity.QuestSet, typeof(GenericEventOpenTrialsWindow)),
        (EventActivity.HalloweenBlackGhost, typeof(EventActionChangeSkin)),
        (EventActivity.OffersSetDependence, typeof(HalloweenEventOfferButton)),
        (EventActivity.LifetimeEventShop, typeof(XmasEventActionOpenShop)),
        (EventActivity.SpinOfFortune, typeof(EventActionOpenRouletteWindow)),
    ];

    /// <summary>
    /// One of these is enough for an event with a leaderboard; the message names the first.
    /// </summary>
    private static readonly Type[] s_boards =
        [typeof(EventActionOpenLeaderboard), typeof(ImmortalBossEventActionOpenLeaderboard), typeof(XmasBoardButton)];

    public void Run(ContentBuild build)
    {
        (PackedEntry? entry, SceneObject? window) = RoomForGoodsCheck.Load(build, nameof(NewGameplayEventsWindow));
        if (window is null)
            return;

        foreach (XmasEventActionOpenChest gift in window.All<XmasEventActionOpenChest>(inactive: true)
            .Where(gift => !ItemData.Exist(gift.ItemId)))
            build.Report.Error(entry!.Source.At(1), $"a gift holds {gift.ItemId}, which is no item");

        // Each kind may have only one layout, since a second with the same key would throw here.
        var pages = window.All<EventLayout>(inactive: true)
            .ToDictionary(page => page.Kind, page => page.All<EventButtonBase>(inactive: true));
        foreach (GameplayEvent live in GeneralData.Current.GameplayEventsData.AllEventsList.Where(live => !live.HideInEventsWindow))
        {
            // Comes first, because the kind of page and the activities are asked for next.
            live.SetupParameters();
            EventLayoutKind kind = EventLayout.KindOf(live);
            if (!pages.TryGetValue(kind, out List<EventButtonBase>? buttons))
            {
                build.Error(live, $"event {live.ServerId} has no page: the events window lacks {kind}");
                // Without a page there are no buttons for Require to search.
                continue;
            }

            foreach ((EventActivity activity, Type way) in s_ways.Where(entry => live.HasActivityType(entry.Activity)))
                Require([way], activity.ToString());
            // The event has a board of places to show, whatever its activities are.
            if (live.HasLeaderboard)
                Require(s_boards, "\"lb_reward\"");
            if (live.HistoryReward.Count > 0 && !live.HasActivityType(EventActivity.EventHistory))
                build.Error(
                    live, $"event {live.ServerId} has a reward for its story, and lacks {EventActivity.EventHistory}, which pays it");

            void Require(Type[] ways, string reason)
            {
                // Looks in the buttons of the current event's page, so it may only be called once
                // the page has been found.
                if (!buttons.Exists(button => ways.Any(way => way.IsInstanceOfType(button))))
                    build.Error(live, $"event {live.ServerId} has {reason}, and its page {kind} no {ways[0].Name}");
            }
        }
    }
}
