/*
 * Checks how a GameplayEvent answers questions about its time, its activities and the parameters
 * in its JSON text. Most tests pass JSON to Read, which sends the event through Rududa and back,
 * so that the parameters are those of an event that has been deserialized. The cases record what
 * happens to bad values, which ranges from a fallback through a rejected list to an event without
 * data. Conditions on time need no JSON and build the event directly.
 */
namespace Tests;

public sealed class GameplayEventTests : DataTest
{
    /// <summary>
    /// Both ends are inclusive: an event of one minute from 1000 still runs at 1060 and is past at
    /// 1061. A negative length counts as zero, which leaves second 1000 alone. Distances are
    /// positive after the end as well, hence "Past 1".
    /// </summary>
    [TestCase(1, 999, "Future 1")]
    [TestCase(1, 1000, "Now 60")]
    [TestCase(1, 1060, "Now 0", TestName = "the last second belongs to the event")]
    [TestCase(1, 1061, "Past 1")]
    [TestCase(-5, 1000, "Now 0", TestName = "without a length there is still the first second")]
    [TestCase(-5, 1001, "Past 1")]
    public void AMomentIsBeforeDuringOrAfter(int minutes, int now, string expected)
    {
        var live = new GameplayEvent { StartUnixTime = 1000, DurationMin = minutes };
        TimeSpan distance = live.GetState(now) == EventTimeState.Future ? live.GetTimeToStart(now) : live.GetTimeToEnd(now);
        Assert.That($"{live.GetState(now)} {distance.TotalSeconds}", Is.EqualTo(expected));
        // The past moments lie 1 second after the end, well within the delay, so they count as
        // running. The delay doesn't move the start.
        Assert.That(live.GetStateWithEndDelay(now, 5), Is.EqualTo(now < 1000 ? EventTimeState.Future : EventTimeState.Now));
    }

    [Test]
    public void ItsDaysAreThoseOfTheCalendar()
    {
        // The event runs from 23:00 to 01:00 and touches two calendar days although it lasts only
        // 2 hours.
        var live = new GameplayEvent { StartUnixTime = 23 * 3600, DurationMin = 120 };
        Assert.That(live.TotalDaysOfEvent, Is.EqualTo(2));

        // Setting a day keeps the time of day. The start becomes day 10 at 23:00 and the end day
        // 12 at 01:00, which is 26 hours, so EndDay works by changing the duration.
        live.StartDay = DateTime.UnixEpoch.AddDays(10);
        live.EndDay = DateTime.UnixEpoch.AddDays(12);
        Assert.That((live.StartUnixTime, live.DurationMin), Is.EqualTo((10 * 86400L + 23 * 3600, 26 * 60L)));
    }

    /// <summary>
    /// Campaign expands to its eight members where it stands, and the Campaign1 named again after
    /// Arena adds nothing. Names are case-sensitive, so "containers" is dropped like an unknown
    /// one.
    /// </summary>
    [TestCase("Campaign Arena Campaign1",
        ExpectedResult = "Campaign1 Campaign2 Campaign3 Campaign4 Campaign5 Campaign6 Campaign7 Campaign8 Arena")]
    [TestCase("Containers", ExpectedResult = "Container1 Container2 Container3 SkinContainer")]
    [TestCase("containers Nonsense", ExpectedResult = "")]
    public string AGroupStandsForItsMembers(string names) =>
        string.Join(' ', Read($$"""{"activities":["{{names.Replace(" ", "\",\"")}}"]}""").Activities);

    [Test]
    public void AnyServesAllAndNothingServesNone()
    {
        // Without JSON the event has no activities, and even a question for Any is denied. Asking
        // for Any needs at least one activity; an event that names Any serves a specific one too.
        // The list may also be a single string.
        Assert.That(Read("").IsForActivity(EventActivity.Any), Is.False);
        Assert.That(Read("""{"activities":"Arena"}""").IsForActivity(EventActivity.Any));
        Assert.That(Read("""{"activities":["Any"]}""").IsForActivity(EventActivity.Container3));
    }

    [Test]
    public void ItReadsWhatItsParametersName()
    {
        // The bare 5 of lb_reward stays at the end because reading stops being of use from there
        // on: lb2_reward behind it is lost too. A new parameter has to be added before it.
        GameplayEvent live = Read("""
            {"activities":["GenericImmortalBoss","Arena"], "immortal_boss_id":"4", "daily_quest_sets_list":["3","x"],
             "specialEventOfferId":"9",
             "dailyRating_list":[{"lbType":"Arena"}, {"lbType":"99","lb_id":"6","daysToTrigger":"1"},
              {"lbType":"AdventurePoints","lb_id":"7","minutesToTrigger":"90","rejectSameValues":"1",
               "actionType":"CurrencyGain","currencyId":"12946","activity":"SpaceAdventure"},
              {"lbType":"AdventurePoints","lb_id":"8","daysToTrigger":"1"}],
             "globalRatingsList":[{"actionType":"ImmortalBossDamage","lbType":"ImmortalBossDamage","activity":"GenericImmortalBoss"}],
             "questSetSettings":{"quest_set_id":"12","actionType":"RouletteSpin"},
             "notificationSettings":{"notificationType":"7","openParams":"4"},
             "historyData":{"HeaderKey":"Some_Key"}, "lb_reward":5, "lb2_reward":"6"}
            """);

        Assert.That(live.GetConfigIdForActivity(EventActivity.GenericImmortalBoss), Is.EqualTo(4));
        Assert.That(live.DailyQuestSetsList, Is.Empty, "one bad number rejects the list");
        Assert.That(live.SpecialEventOfferId, Is.EqualTo(-1), "the activity is missing");
        // The first entry has no lb_id and the second an unknown lbType, so both are dropped.
        // Entry 8 is kept here but missing from DailyRatingList below, as it names neither an
        // action nor an activity.
        Assert.That(live.DailyRatingsForEventList.Select(rating => rating.lbId), Is.EqualTo(new[] { 7, 8 }));
        Assert.That(live.DailyRatingList.Single().ToString(), Is.EqualTo("daily_SpaceAdventure_AdventurePoints_CurrencyGain"));
        Assert.That(live.DailyRatingList[0].TimeToAdd, Is.EqualTo(TimeSpan.FromMinutes(90)));
        Assert.That(live.DailyRatingList[0].rejectSameValues);
        // The entry names no currency, which reads as -1.
        Assert.That(live.GlobalRatingList.Single().currencyId, Is.EqualTo(-1));
        Assert.That((live.QuestSetIndex, live.HasCustomQuestSet), Is.EqualTo((12, true)));
        Assert.That(live.NotificationSettings!.NotificationType, Is.EqualTo(EventNotificationSettings.WindowType.Small), "there is no 7");
        Assert.That(live.EventHistorySettings!.CustomHeaderKey, Is.EqualTo("Some_Key"));
        Assert.That(live.HasLeaderboard || live.HasLeaderboard2, Is.False, "a bare number hides itself and all behind it");
    }

    /// <summary>
    /// The activity's own value comes before the general one, and a fraction is cut off, so 50.7
    /// gives 50. An unreadable own value falls back to the general 10, but an unreadable general
    /// value makes even a good own value fail. Without a general value, only Campaign3 has an
    /// answer.
    /// </summary>
    [TestCase("""{"chance":"10","Campaign3":{"chance":"50.7"}}""", ExpectedResult = "Campaign3=50 Campaign1=10 Any=10")]
    [TestCase("""{"Campaign3":{"chance":"50"}}""", ExpectedResult = "Campaign3=50 Campaign1=- Any=-")]
    [TestCase("""{"chance":"x","Campaign3":{"chance":"50"}}""", ExpectedResult = "Campaign3=- Campaign1=- Any=-")]
    [TestCase("""{"chance":"10","Campaign3":{"chance":"x"}}""", ExpectedResult = "Campaign3=10 Campaign1=10 Any=10")]
    public string AnActivityMayHaveAValueOfItsOwn(string json)
    {
        GameplayEvent live = Read(json);
        EventActivity[] asked = [EventActivity.Campaign3, EventActivity.Campaign1, EventActivity.Any];
        return string.Join(' ', asked.Select(activity => $"{activity}={(live.TryGet("chance", activity, out int value) ? value : "-")}"));
    }

    [Test]
    public void DropsAreReadForTheirActivity()
    {
        GameplayEvent live = Read("""
            {"activities":["Arena","Boss"], "items":[{"id":"11490"}], "shop":"sp",
             "Boss":{"items":[{"id":"11490","min_count":"3","chance":"20","visible":"0"},{"id":"4"}]}}
            """);

        var plain = (ItemDropEvent)live.GetData(EventActivity.Arena)!;
        // The item gives only its id: the counts default to 1, the chance to 0, and it is visible.
        ItemDropData item = plain.Items[0];
        Assert.That((item.MinCount, item.MaxCount, item.Chance, item.Visible), Is.EqualTo((1, 1, 0, true)));
        Assert.That((plain.IsValid, plain.IsSkinPartStore, plain.IsEventStore), Is.EqualTo((true, true, false)));

        // Boss has its own items, which replace the general list. A missing maximum follows the
        // minimum of 3, and one unknown item makes the whole drop invalid.
        var own = (ItemDropEvent)live.GetData(EventActivity.Boss)!;
        Assert.That((own.Items[0].MaxCount, own.Items[0].Visible, own.IsValid), Is.EqualTo((3, false, false)), "item 4 doesn't exist");
        Assert.That(live.GetData(EventActivity.Crusade), Is.Null);
    }

    /// <summary>
    /// A percentage of 100 is still valid, 101 and negative numbers aren't. For Mine there is no
    /// data object at all, so the answer is null instead of false.
    /// </summary>
    [TestCase(EventType.ContainerItemDrop, "premium_item_chance", 101, ExpectedResult = false)]
    [TestCase(EventType.ContainerItemDrop, "discount", 100, ExpectedResult = true)]
    [TestCase(EventType.Factory, "discount", -1, ExpectedResult = false)]
    [TestCase(EventType.Promotion, "battle_silver_boost", -5, ExpectedResult = false)]
    [TestCase(EventType.Crusade, "infinite", 2, ExpectedResult = true)]
    [TestCase(EventType.Mine, "", 0, ExpectedResult = null)]
    public bool? ValuesAreChecked(EventType type, string key, int value) =>
        Read($$"""{"activities":["Any"],"{{key}}":"{{value}}"}""", type).GetData(EventActivity.Any)?.IsValid;

    /// <summary>
    /// The old name spoils the whole event: Arena is listed beside it and gets no data either.
    /// </summary>
    [Test]
    public void AnEventOf2022NeverRuns() =>
        Assert.That(Read("""{"activities":["Xmas2022","Arena"]}""").GetData(EventActivity.Arena), Is.Null);

    [Test]
    public void AQuestGetsItsExtraRewardOnce()
    {
        // Preparing the quest twice must add item 15170 only once, and Arena adds nothing.
        // Repeated calls on the same quest object therefore can't pile up rewards.
        var quest = new Quest { Reward = [new(TestItems.GOLD, 5)] };
        for (int i = 0; i < 2; i++)
            GameEventHelper.PrepareQuestToEventActivity(quest, EventActivity.HalloweenBlackGhost);
        GameEventHelper.PrepareQuestToEventActivity(quest, EventActivity.Arena);
        Assert.That(quest.Reward.Select(pack => pack.Id), Is.EqualTo(new[] { TestItems.GOLD, 15170 }));
    }

    /// <summary>
    /// The parameters are read while deserializing. Setting JsonData on a new event isn't enough,
    /// so the event makes the round trip first.
    /// </summary>
    private static GameplayEvent Read(string json, EventType type = EventType.ItemsDrop) =>
        Rududa.Deserialize<GameplayEvent>(Rududa.Serialize(new GameplayEvent { Type = type, JsonData = json }))!;
}
