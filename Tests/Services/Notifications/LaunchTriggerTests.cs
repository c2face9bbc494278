using static Game.Services.NotificationTrigger;

namespace Tests;

public sealed class LaunchTriggerTests : UITest
{
    private static readonly TestCaseData[] s_destinations =
    [
        .. Enum.GetValues<NotificationTrigger>().Select(trigger => new TestCaseData(trigger).Returns(trigger switch
        {
            FreeChest or FreePremiumChest => "Containers ContainersWindow",
            FreeSkinContainer => "SkinContainers ContainersWindow",
            ArenaStart or PickStart => "Lobby SelectArenaWindow",
            TitanStart => "Lobby TitanWindow",
            ClanWarPreparingStarted or ClanWarBattleStarted or ClanWarBattleOneHourLeft => "Lobby ClanWindow",
            AllSkillPointsAvaliable => "Hangar FleetWindow",
            FactoryComplete => "Factory ShipsFactoryWindow",
            StaminaQuestAvaliable or GoldSubscription => "Lobby QuestsWindow",
            NotificationTrigger.DailyReward => "Lobby DailyRewardsWindow",
            GameplayEventStart or GameplayEventEnd => "Lobby NewGameplayEventsWindow",
            SpaceLootIsFull => "Lobby SpaceLootWindow",
            _ => "Lobby",
        })),
    ];

    [TestCaseSource(nameof(s_destinations))]
    public string ATapOnANotificationLeadsToWhatItIsAbout(NotificationTrigger trigger)
    {
        PlayerStart.Begin();
        PlayerData.Current.Level = 100;
        SampleEvents.Run(EventActivity.Arena); // without an event its page closes itself
        Assert.That(NotificationsCore.Instance.TryStartLocationFromPush(), Is.False, "a usual start");

        Switches.Set("--launch-trigger", $"{(int)trigger}");
        Assert.That(NotificationsCore.Instance.TryStartLocationFromPush(), Is.True);
        Seconds(6);
        Type? page = WindowStack.Instance?.Peek?.WindowType;
        GameState state = GameCore.Instance!.GameState;
        return page is null || page == typeof(LobbyWindow) ? $"{state}" : $"{state} {page.Name}";
    }
}
