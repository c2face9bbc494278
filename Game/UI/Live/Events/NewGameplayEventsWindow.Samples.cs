/*
 * Prepares the events window with a made-up event for each kind of page. Each sample calls Show,
 * which binds the window, runs an event with the given activities and points the window's context
 * at it. Samples that need more then adjust the returned event, the window or the player's data,
 * so those steps must follow Show.
 */
namespace Game.UI;

/// <content>An event of each kind, for the gallery.</content>
public sealed partial class NewGameplayEventsWindow
{
    [Sample] private static void Plain(NewGameplayEventsWindow window) => Show(window, "", EventActivity.Arena, EventActivity.EventHistory);

    [Sample] private static void Container(NewGameplayEventsWindow window) =>
        Show(window, "", EventActivity.Container3).BackgroundIcon = "event_bg_rarecasket";

    /// <summary>
    /// The parameters continue a list of JSON fields, hence the leading comma: a first config with
    /// id 7 gives ,"roulette_id":"7". With no configs the id is -1.
    /// </summary>
    [Sample] private static void Wheel(NewGameplayEventsWindow window) =>
        Show(window, $",\"roulette_id\":\"{RouletteStateStorage.RouletteConfigs.FirstOrDefault()?.Id ?? -1}\"",
            EventActivity.GenericRoulette1);

    [Sample] private static void Adventure(NewGameplayEventsWindow window) => Show(window, "", EventActivity.SpaceAdventure);

    [Sample] private static void Boss(NewGameplayEventsWindow window) => Show(window, "", EventActivity.GenericImmortalBoss);

    [Sample] private static void Inferno(NewGameplayEventsWindow window) => Show(window, "", EventActivity.Inferno);

    [Sample] private static void Winter(NewGameplayEventsWindow window)
    {
        GameplayEvent e = Show(window, "", EventActivity.Xmas2021, EventActivity.Xmas2022Chest);
        // Moves the start about 4.6 days into the past, so the event appears under way; the
        // tenfold duration makes up for the time this takes from its run.
        e.StartUnixTime -= 400_000;
        e.DurationMin *= 10;
        e.BackgroundIcon = "event_bg_midwinterlanterns";
    }

    [Sample] private static void Spring(NewGameplayEventsWindow window) =>
        Show(window, "", EventActivity.SpringEvent032022, EventActivity.EventHistory);

    [Sample] private static void Twofold(NewGameplayEventsWindow window) => Show(window, "", EventActivity.GenericValentineDay);

    [Sample] private static void Newcomer(NewGameplayEventsWindow window)
    {
        Show(window, "", EventActivity.DailyNewbiesRewards).BackgroundIcon = "event_bg_newcomersweek";
        // Has to follow Show, which resets the type to Any.
        window.EventActivityType = EventActivity.DailyNewbiesRewards;
        PlayerData.Current.DailyNewbiesRewardState.ClaimCount = 2;
        PlayerData.Current.DailyNewbiesRewardState.LastClaimTime = default;
    }

    [Sample] private static void LastPresent(NewGameplayEventsWindow window)
    {
        Newcomer(window);
        // Replaces the count of 2 that Newcomer has just set, so the order of these lines matters.
        PlayerData.Current.DailyNewbiesRewardState.ClaimCount = 6;
        PlayerData.Current.DailyNewbiesRewardState.LeftBannerClaimed = true;
    }

    private static GameplayEvent Show(NewGameplayEventsWindow window, string parameters, params EventActivity[] activities)
    {
        SampleEvents.BindTo(window);
        GameplayEvent e = SampleEvents.Run(parameters, activities);
        window.CurrentContext = new Context { EventId = e.ServerId };
        window.EventActivityType = EventActivity.Any;
        return e;
    }
}
