using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>
/// The clock runs ahead for one evening, and is right again: by a year, as that of a computer without a battery may do, or by the hours of
/// a time zone, when two systems share a computer.
/// </summary>
public sealed partial class WrongClockTests : GameTest
{
    private const int HOUR = 3600, DAY = 24 * HOUR, YEAR = 365 * DAY;

    /// <summary>
    /// Members of the record that tell a time for which nothing waits: it says in whose time something is configured, when something was
    /// paid, or what the server has told.
    /// </summary>
    private static readonly string[] s_free =
        ["ts", "transaction_history", "transaction_dates_by_srv_product_id", "season", "btlEndTime", "expiry"];

    private static BattlepassState Pass => Me.Battlepass;

    [TestCase(true)]
    [TestCase(false, TestName = "the clock is put right while the game runs")]
    public void EveryTimerIsAsItWasOrDue(bool isClosedMeanwhile)
    {
        Restart(YEAR);
        Play("run start-as veteran");
        LiveADay();
        Assert.That(TimesAhead(-DAY).Select(line => line.Split(':')[0]).Distinct().Count(), Is.GreaterThan(20), "kinds of times");

        if (isClosedMeanwhile)
            Restart(-YEAR + 600);
        else
            PutRight(YEAR);

        Assert.That(TimesAhead(YEAR / 2), Is.Empty,
            "These still hold a time of the clock that ran ahead. Mark each such member with [Moment]");
        Until(() => TitanStateObserverTask.TitanInfo is { } info && info.NextChangeTime < TimeManager.CurrentTimeGMT0 + 30 * DAY);
        Assert.That(Me.Timers.Values.Where(timer => timer.TimeLeft > Math.Max(timer.lengthSec, DAY)), Is.Empty);
        Assert.That(Me.Crew.Members[0].UpgradeTimeLeft, Is.LessThanOrEqualTo(3600));
    }

    [TestCase(5, -8)]
    [TestCase(5, 9)]
    [TestCase(25, -8)]
    [TestCase(25, 9)]
    [TestCase(50, -8)]
    [TestCase(50, 9)]
    public void NoTimerIsLongerOrShorterForIt(int hours, int zone)
    {
        Play("run start-as veteran");
        Me.TimeZone = zone * HOUR;

        // What was noted in Greenwich must lie behind whoever lives west of it.
        Restart(Math.Max(-zone, 0) * HOUR);
        LiveADay();
        Dictionary<string, long> usual = FindFurthest();
        List<string> toStay = TimesAhead((hours + Math.Max(zone, 0) + 1) * HOUR);
        Assert.That(toStay, Is.Not.Empty);

        Restart(hours * HOUR);
        LiveADay();

        // Not by another start, which arms many timers anew.
        PutRight(hours * HOUR);

        Assert.That(toStay.Except(TimesAhead(0)), Is.Empty, "These the right clock had set");

        // A time on the player's own clock may be ahead of Greenwich, and some waits are drawn anew each time.
        long present = Math.Max(zone, 0) * HOUR;
        Assert.That(FindFurthest().Where(time => time.Value > Math.Max(usual.GetValueOrDefault(time.Key), present) + 3 * HOUR), Is.Empty,
            "These lie further ahead, in seconds, than they did on the day before");
        int[] midnights =
        [
            TimeConverter.ConvertDateTimeToUnixTime(TimeManager.NextDayStart),
            TimeConverter.ConvertDateTimeToUnixTime(TimeManager.NextDayStartGMT0) + Me.TimeZone,
        ];
        Assert.That(Me.Timers.Values.Where(timer => timer.GotPerk(Perk.Scheduled)).Select(timer => timer.scheduledTs).Distinct(),
            Is.EquivalentTo(midnights), "the turns of the day");
    }

    [TestCase(24, 5)]
    [TestCase(30, 25)]
    [TestCase(24, -5, TestName = "the clock is behind for a moment")]
    public void AMineIsHeldAsLongAsBefore(int hoursLeft, int ahead)
    {
        const int HOURS_HELD = 6, PASSED = 600; // on a busy machine minutes go by meanwhile
        Play("run start-as veteran");
        MineState mine = EpisodeStorage.Instance.OrderedItems.OfType<EpisodeData>().Select(episode => Me.Mines.GetState(episode.Id))
            .OfType<MineState>().First();
        mine.Capture();
        Timer timer = TimersInfo.GetTimer(mine.CaptureTimerId)!;
        timer.startTS -= HOURS_HELD * HOUR;
        timer.lengthSec = (HOURS_HELD + hoursLeft) * HOUR;
        mine.CaptureTs = timer.startTS + timer.lengthSec;

        Restart(ahead * HOUR);
        Restart(-ahead * HOUR);

        mine = Me.Mines.List.Single(known => known.EpisodeId == mine.EpisodeId);
        Assert.That(mine.Owned, Is.True);
        Assert.That(mine.CaptureTs - TimeManager.CurrentTime, Is.EqualTo(hoursLeft * HOUR).Within(PASSED));
        Assert.That(TimersInfo.SecondsLeftOnTimer(mine.CaptureTimerId), Is.EqualTo(hoursLeft * HOUR).Within(PASSED));
    }

    [Test]
    public void EachMomentSaysHowLateItMayBe()
    {
        // Also of records that a player has yet to come by.
        object[] latest =
        [
            .. from type in typeof(PlayerData).Assembly.GetTypes()
                where type is { IsAbstract: false, ContainsGenericParameters: false }
                from member in type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                let moment = member.GetCustomAttribute<MomentAttribute>()
                where moment != null
                select moment.GetLatest(member, Activator.CreateInstance(type)!),
        ];
        Assert.That(latest, Has.Length.GreaterThan(60));
    }

    [Test]
    public void TheJourneyGoesOnAndWhatWaitedInItComesByMail()
    {
        BattlepassSeason season = GeneralData.Current.Battlepass.CurrentSeason!;
        Inventory.Add(new ItemPack(CurrencyStorage.Const.BattlepassPremiumId));
        Inventory.Add(new ItemPack(CurrencyStorage.Const.BattlepassExpId, season.LevelExp * (33 - Pass.Level)));
        Pass.ClaimReward(1);
        string[] waiting = Sum(Pass.GetUnclaimedRewards(season, out _, out _));
        Assert.That(waiting, Has.Length.GreaterThan(5));

        Restart(YEAR);
        Assert.That((Pass.CurrentSeasonId, Pass.Level, Pass.HasPremium), Is.EqualTo((season.Id + 12, 0, false)));
        Inventory.Add(new ItemPack(CurrencyStorage.Const.BattlepassExpId, season.LevelExp));
        string[] ahead = Sum(Pass.GetUnclaimedRewards(GeneralData.Current.Battlepass.CurrentSeason, out _, out _));
        Restart(-YEAR + 600);

        Assert.That((Pass.CurrentSeasonId, Pass.Level, Pass.HasPremium), Is.EqualTo((season.Id, 33, true)));
        Assert.That(Pass.GetUnclaimedRewards(season, out _, out _), Is.Empty);
        Assert.That(Mailed(), Is.EqualTo((string[][])[waiting, ahead]));

        // The season ends once more, and pays what has come since.
        Inventory.Add(new ItemPack(CurrencyStorage.Const.BattlepassExpId, season.LevelExp));
        string[] last = Sum(Pass.GetUnclaimedRewards(season, out _, out _));
        Restart((int)season.TimeLeft.TotalSeconds + 60);
        Assert.That(Mailed(), Is.EqualTo((string[][])[waiting, ahead, last]));
    }

    private static string[] Sum(IEnumerable<SecureItemPack> items) => [.. ItemHelper.Merge(items).Select(pack => $"{pack}").Order()];

    private static IEnumerable<string[]> Mailed() => Me.Mail.OfType<BattlePassRewardMessage>().Select(mail => Sum(mail.Reward!));

    private void PutRight(int ahead)
    {
        int wrong = TimeManager.CurrentTimeGMT0;
        Server.Control($"clock {600 - ahead}");
        TimeManager.ForceSync();
        Until(() => TimeManager.CurrentTimeGMT0 < wrong);
        Frames();
    }

    private static void LiveADay()
    {
        Enter(GameState.Campaign_EpisodeMap);
        foreach (PirateState pirate in Me.SpaceEntities.List.OfType<PirateState>().ToList())
            pirate.StepOut();
        Me.Crew.Members[0].StartUpgrade(3600);
        Me.DailyRewardGridState.Claim(ads: false);
        Me.DailyNewbiesRewardState.ClaimDailyReward();
        Me.FirstGoldPurchaseRewardsState.ProcessGoldPurchase();
        Me.MUP_State.Reset();
        Me.MainStoreState.UpdatePromoSlot();
        Frames(200);
    }

    /// <summary>By how many seconds each kind of time lies ahead at most.</summary>
    private static Dictionary<string, long> FindFurthest() => TimesAhead(-DAY).GroupBy(line => line.Split(':')[0], Read)
        .ToDictionary(kind => kind.Key, kind => kind.Max() - TimeManager.CurrentTimeGMT0);

    /// <summary>What the record says of a time further ahead than that.</summary>
    private static List<string> TimesAhead(int seconds)
    {
        using var text = new StringWriter(CultureInfo.InvariantCulture);
        Rududa.Dump(Rududa.Serialize(Me), typeof(PlayerData), text);
        List<(int Indent, string Key)> path = [];
        List<string> found = [];
        foreach (string line in text.ToString().Split('\n').Where(line => line.Length > 0))
        {
            int indent = line.Length - line.TrimStart().Length;
            path.RemoveAll(level => level.Indent >= indent);
            path.Add((indent, MemberKey().Match(line).Groups[1].Value));
            if (Read(line) > TimeManager.CurrentTimeGMT0 + seconds && !path.Exists(level => s_free.Contains(level.Key)))
                found.Add($"{string.Join('/', path.Select(level => level.Key).Where(key => key != ""))}: {line.Trim()}");
        }

        return found;
    }

    /// <summary>The time that a line tells; 0 where it is none that a game may ever see.</summary>
    private static long Read(string line)
    {
        string value = line[(line.LastIndexOf(" = ", StringComparison.Ordinal) + 3)..].Trim();
        long time = DateTime.TryParse(value, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out DateTime date)
            ? (long)(date - DateTime.UnixEpoch).TotalSeconds
            : !long.TryParse(value, out long number) ? 0
            : number > 1L << 62 ? (long)(DateTime.FromBinary(number) - DateTime.UnixEpoch).TotalSeconds
            : number;
        return time < TimeManager.CurrentTimeGMT0 + 2L * YEAR ? time : 0;
    }

    [GeneratedRegex("""^ *\d+ "([^"]+)" """)]
    private static partial Regex MemberKey();
}
