using static Game.Services.NotificationTrigger;
using static Tests.Records;

namespace Tests;

public sealed class NotificationRulesTests : PlayerTest
{
    private static NotificationsCore Core => NotificationsCore.Instance;

    private static IReadOnlyList<LocalNotification> Scheduled => DesktopNotifications.Instance.Scheduled;

    /// <summary>What was scheduled, in seconds from now.</summary>
    private static string Due =>
        string.Join(' ', Scheduled.Select(item => $"{item.Group}+{Math.Round((item.FireTime - DateTime.Now).TotalSeconds)}"));

    [SetUp]
    public void WriteTexts()
    {
        NotificationsCore.Start();
        GeneralData.Current.NotificationSettings.Pushes.items =
        [
            .. Enum.GetValues<NotificationTrigger>().Select(trigger => Text(trigger, $"{trigger}")),
        ];
    }

    [TestCase(0, 0, ExpectedResult = "")]
    [TestCase(60, 60, ExpectedResult = "ArenaStart+60")]
    [TestCase(60, 59, ExpectedResult = "ArenaStart+60 PickStart+59")]
    public string TheArenaRemindsOfItsEndAndOfAnEarlierPick(int end, int pick)
    {
        SampleModes.Show(
            new ArenaInfoFull
                { State = ServiceState.Active, NextStateChange = START_TIME + end, PickEndTime = START_TIME + pick }, league: null);
        Core.PushArenaNotifications();
        return Due;
    }

    [TestCase(EClanWarState.Battle, 3600, ExpectedResult = "ClanWarPreparingStarted+3600")]
    [TestCase(EClanWarState.Battle, 3601, ExpectedResult = "ClanWarPreparingStarted+3601 ClanWarBattleOneHourLeft+1")]
    [TestCase(EClanWarState.Preparing, 5000, ExpectedResult = "ClanWarBattleStarted+5000")]
    [TestCase(EClanWarState.Idle, 5000, ExpectedResult = "")]
    public string AClanWarRemindsOfItsNextStage(EClanWarState state, int left)
    {
        ClanWarStateObserverTask.ClanWarInfo = new ClanWarInfo { State = state, ChangeTime = START_TIME + left, IsClanAtWar = true };
        Core.PushClanWarNotification();
        Assert.That(Due, Is.Empty, "before the server's configuration has come");

        VersionedCacheBase<GeneralData>.Instance.OnRequestRemoteData = static reply => reply(GeneralData.Current, ServerResponseCodes.OK);
        VersionedCacheBase<GeneralData>.Instance.GetData(static _ => { });
        Core.PushClanWarNotification();
        return Due;
    }

    [TestCase(ServiceState.Active, 5L, 60, ExpectedResult = "")]
    [TestCase(ServiceState.Active, 0L, 60, ExpectedResult = "TitanStart+60")]
    [TestCase(ServiceState.Inactive, 5L, 0, ExpectedResult = "")]
    public string TheTitanRemindsOnlyWhileNobodyFightsIt(ServiceState state, long health, int seconds)
    {
        TitanStateObserverTask.TitanInfo = new TitanBattleInfo
        {
            State = state, NextSeasonStartTime = START_TIME + seconds,
            TitanDescription = new TitanDescription { MaxDurabilityLong = 20, CurrentDurabilityLong = health },
        };
        Core.PushTitanNotifications();
        return Due;
    }

    [TestCase(Perk.Cyclic, 2, TestName = "A chest that comes each day is repeated until its text expires")]
    [TestCase(Perk.None, 1, TestName = "A chest that waits until it is opened is told of once")]
    public void AReadyChestRemindsOfItself(Perk timer, int times)
    {
        TimerManager.AddTimer(Source.Containers, 86400, timer, Containers.GetTimerId(ContainerPosition.Left));
        Core.PushChestNotifications();
        Assert.That(Scheduled.Select(item => item.Group), Is.EqualTo(Enumerable.Repeat("FreeChest", times)));

        // The other two chests have no timers.
        Assert.That(TakeLogged(LogKind.Warning), Has.Exactly(2).Contains("exists False"));
    }

    [Test]
    public void ADamagedEventCostsNoOtherReminder()
    {
        Me.GameplayEvents.Init();
        GameplayEvent next = SampleEvents.Run(EventActivity.Crusade), ending = SampleEvents.Run(EventActivity.Arena);
        next.StartUnixTime = START_TIME + 60;
        next.Name = null!;
        GeneralData.Current.GameplayEventsData.PushBeforeEventEndMin = (int)ending.DurationMin - 1;
        Core.PushGameplayEventNotifications();
        Assert.That(Due, Is.EqualTo("GameplayEventEnd+60"));
        TakeLogged(LogKind.Warning);
    }

    [Test]
    public void TheDailyRewardRemindsNineTimesAtMost()
    {
        TimeManager.SetTime((int)DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        GeneralData.Current.NotificationSettings.Pushes.GetItem(NotificationTrigger.DailyReward)!.Expires = 10000;
        Core.PushDailyRewardNotification();
        Assert.That((Scheduled.Count, Scheduled.Select(item => item.FireTime.Hour).Distinct().Single()), Is.EqualTo((9, 10)));
    }

    [Test]
    public void TheAbsentAreRemindedAfterTheDaysInEachTitle()
    {
        GeneralData.Current.NotificationSettings.Pushes.items =
            [Text(PlayerNotActiveForDays, "{3}Come"), Text(PlayerNotActiveForDays, "back"), Text(PlayerNotActiveForDays, "{-1}late")];
        Core.PushPlayerActivityNotifications();
        Assert.That(Scheduled.Select(item => item.Title), Is.EqualTo((string[])["Come", "back"]));
        Assert.That(Due, Is.EqualTo("PlayerNotActiveForDays0+259200 PlayerNotActiveForDays1+86400"));
        TakeLogged(LogKind.Warning);
    }

    [Test]
    public void WhatThePlayerHasTurnedOffOrNobodyWroteStaysAway()
    {
        TimerManager.AddTimer(Source.SpaceLoot, 60, Perk.None, "SpaceLootCapacity");
        LocalSettings.Instance.SetNotificationEnabled(SpaceLootIsFull, false);
        Core.PushSpaceLootIsEmptyNotification();
        LocalSettings.Instance.SetNotificationEnabled(SpaceLootIsFull, true);
        GeneralData.Current.NotificationSettings.Pushes.GetItem(SpaceLootIsFull)!.Active = false;
        Core.PushSpaceLootIsEmptyNotification();
        Assert.That(Due, Is.Empty);

        GeneralData.Current.NotificationSettings.Pushes.items.Add(Text(SpaceLootIsFull, "Full"));
        Core.PushSpaceLootIsEmptyNotification();
        Assert.That((Due, Scheduled[0].Id), Is.EqualTo(("SpaceLootIsFull+60", (int)SpaceLootIsFull)));
    }

    [Test]
    public void TheFactorySaysWhichShipAndHowFarItIs()
    {
        Fill(GameParamsStorage.Ships.UpgradeData, new { m_maxLevel = 11 });
        GeneralData.Current.NotificationSettings.Pushes.GetItem(FactoryComplete)!.Title = new LocalizedString("{name} {percent}%");
        Windlass.UpgradeLevel = 5;
        Give(CurrencyStorage.Const.MonocrystalId, 100);
        HeroUpgrade.Start(HeroUpgrade.Type.Level, 0, Windlass.Id);
        Core.PushFactoryNotifications();
        Assert.That(Scheduled.Select(item => $"{item.Title} {item.Group}"),
            Is.EqualTo((string[])[$"{Windlass.Name} 50% FactoryComplete0"]));
    }

    private static PushNotificationData Text(NotificationTrigger trigger, string title) => new()
    {
        Trigger = trigger, Active = true, Expires = 3, Title = new LocalizedString(title), AndroidMessage = new LocalizedString("text"),
    };
}
