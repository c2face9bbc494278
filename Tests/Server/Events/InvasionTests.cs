/*
 * Follows a raid from its first day to past its end and counts the rewards mailed to players who
 * join at different times. Playing commits a record for a new player, Control moves the clock, and
 * Paid gathers the packs from the raid's mails.
 */
using Server;

namespace Tests;

public sealed class InvasionTests : ServerTest
{
    private const int DAY = 86400;

    [SetUp]
    public void LoadRealTables() => GameContent.Load();

    [Test]
    public void EachDayOfARaidIsPaidOnceAlsoToWhoeverComesLate()
    {
        Champion.Begin();
        Control("event RavelRaid");
        List<InvasionRegularReward> days = State.Content.General.Invasion.Configs[0].RegularRewards;
        using BareClient player = Playing("A");
        Control($"clock +{2 * DAY}");
        Assert.That(Paid(player), Is.EqualTo(days.Take(2).SelectMany(day => day.RegularReward).Select(pack => (pack.Id, pack.Count))));

        Control("clock +3600");
        using BareClient latecomer = Playing("B");
        Control($"clock +{DAY}");
        // An hour into the third day the second player joined, yet both have three packs: missed
        // days are made up.
        Assert.That((Paid(player).Count(), Paid(latecomer).Count()), Is.EqualTo((3, 3)));

        // The server is off when the raid ends, for one player since his first day.
        using BareClient beginner = Playing("C");
        // One leap passes the rest of the raid, so the remaining days fall due together.
        Control($"clock +{20 * DAY}");
        using BareClient stranger = Playing("D");
        Control("clock +3600");
        int all = days.Sum(day => day.RegularReward.Count);
        // Whoever joined during the raid gets each pack of the table once. The stranger came after
        // its end and gets none.
        Assert.That(
            new[] { player, latecomer, beginner, stranger }.Select(client => Paid(client).Count()), Is.EqualTo(new[] { all, all, all, 0 }));

        BareClient Playing(string name)
        {
            BareClient client = Player(name);
            Assert.That(client.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord(name, level: 12)).As<bool>());
            return client;
        }

        IEnumerable<(int, int)> Paid(BareClient client) => State.Inbox.After(InboxStream.Of(client.ClientId), 0).OfType<GenericMessage>()
            .Where(mail => mail.Subject[Language.English] == State.Content.ServerMail.Invasion.Subject[Language.English])
            .SelectMany(mail => mail.Items!).Select(pack => (pack.Id, pack.Count));
    }
}
