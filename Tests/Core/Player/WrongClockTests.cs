using System.Globalization;
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>The clock runs a year ahead for one evening, as that of a computer without a battery may do, and is right again.</summary>
public sealed partial class WrongClockTests : GameTest
{
    private const int DAY = 86400, YEAR = 365 * DAY;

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
        LiveADay();
        Assert.That(TimesAhead(-DAY).Select(line => line.Split(':')[0]).Distinct().Count(), Is.GreaterThan(20), "kinds of times");

        if (isClosedMeanwhile)
            Restart(-YEAR + 600);
        else
            PutRight();

        Assert.That(TimesAhead(YEAR / 2), Is.Empty,
            "These still hold a time of the clock that ran ahead. Mark each such member with [Moment]");
        Until(() => TitanStateObserverTask.TitanInfo is { } info && info.NextChangeTime < TimeManager.CurrentTimeGMT0 + 30 * DAY);
        Assert.That(Me.Timers.Values.Where(timer => timer.TimeLeft > Math.Max(timer.lengthSec, DAY)), Is.Empty);
        Assert.That(Me.Crew.Members[0].UpgradeTimeLeft, Is.LessThanOrEqualTo(3600));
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

    private void PutRight()
    {
        int wrong = TimeManager.CurrentTimeGMT0;
        Server.Control($"clock {-YEAR}");
        TimeManager.ForceSync();
        Until(() => TimeManager.CurrentTimeGMT0 < wrong);
        Frames();
    }

    private static void LiveADay()
    {
        Play("run start-as veteran");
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
