using static Game.Services.NotificationTrigger;

namespace Tests;

public sealed class LaunchTriggerTests : UITest
{
    private static readonly TestCaseData[] s_destinations =
    [
        .. Enum.GetValues<NotificationTrigger>().Select(trigger => new TestCaseData(trigger).Returns(trigger switch
        {
            FreeChest or FreePremiumChest => "Containers",
            FreeSkinContainer => "SkinContainers",
            ArenaStart or PickStart => "Lobby slot Arena",
            TitanStart => "Lobby slot Boss",
            ClanWarPreparingStarted or ClanWarBattleStarted or ClanWarBattleOneHourLeft => "Lobby slot Clans",
            AllSkillPointsAvaliable => "Hangar",
            FactoryComplete => "Factory",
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
        Assert.That(NotificationsCore.Instance.TryStartLocationFromPush(), Is.False, "a usual start");

        Switches.Set("--launch-trigger", $"{(int)trigger}");
        Assert.That(NotificationsCore.Instance.TryStartLocationFromPush(), Is.True);
        Seconds(6);
        List<string> way = [$"{GameCore.Instance!.GameState}"];
        if (LobbyWindow.AutoTransition is { } slot)
            way.Add($"slot {slot}");
        way.AddRange(UI.ActiveWindows.Where(window => window is QuestsWindow or DailyRewardsWindow or NewGameplayEventsWindow or SpaceLootWindow)
            .Select(window => window.GetType().Name));
        return string.Join(' ', way);
    }
}
