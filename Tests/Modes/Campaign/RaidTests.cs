/*
 * Checks raids, which repeat a mission already won without fighting it, against tickets, stamina,
 * tries, stars and VIP level. The tests mark the first mission as won, set the resources, call
 * Campaign.Raid or its script command, and compare the player's record before and after. A raid is
 * paid in full or refused as a whole.
 */
namespace Tests;

public sealed class RaidTests : ModeTest
{
    private static int Tickets { get => Inventory.GetResource(CurrencyType.RaidTicket); set => Inventory.SetResource(
        CurrencyType.RaidTicket, value); }

    /// <summary>
    /// With the same ten tickets, a multiple raid makes ten rounds on Normal but two on Hard.
    /// </summary>
    [TestCase(NORMAL, RaidType.SingleRaid, 1)]
    [TestCase(NORMAL, RaidType.MultiRaid, 10)]
    [TestCase(HARD, RaidType.MultiRaid, 2)]
    public void EachRoundCostsAndPaysLikeAVictory(MissionDifficulty difficulty, RaidType type, int rounds)
    {
        MarkWon(NORMAL, First.Id);
        MarkWon(HARD, First.Id);
        Tickets = 10;

        RaidResult raid = Campaign.Raid(First, difficulty, type)!;

        Assert.That(raid.List.Select(entry => entry.Round), Is.EqualTo(Enumerable.Range(0, rounds)));
        // MarkWon has counted one completion already, hence rounds + 1.
        Assert.That((STAMINA - Stamina, 10 - Tickets, Stats(difficulty).CompleteTimes), Is.EqualTo((rounds * COST, rounds, rounds + 1)));
        int[] counts =
            [Inventory.GetCount(TestItems.SILVER) / SILVER, Inventory.GetCount(TestItems.ORE), Inventory.GetCount(TestItems.LOGBOOK)];
        Assert.That(counts, Is.All.EqualTo(rounds));
        // The player earns 6 experience a round, but the ship earns none, as it did not fight.
        Assert.That((Me.Experience, Windlass.Experience), Is.EqualTo((rounds * 6, 0)));
        Assert.That(Events.OfType<MissionCompletedEvent>().Count(e => e.IsRaid), Is.EqualTo(rounds));
    }

    /// <summary>
    /// Ten rounds need 10 tickets, 10 * 6 = 60 stamina, 3 stars and 10 tries. Each row misses one
    /// of these, or asks for VIP level 1.
    /// </summary>
    [TestCase(9, 60, 3, 0, 10, Description = "one ticket short")]
    [TestCase(10, 59, 3, 0, 10)]
    [TestCase(10, 60, 2, 0, 10)]
    [TestCase(10, 60, 3, 1, 10)]
    [TestCase(10, 60, 3, 0, 9)]
    public void ARefusedRaidChangesNothing(int tickets, int stamina, int stars, int vipNeeded, int retries)
    {
        Me.OnMissionComplete(First, NORMAL, stars);
        Tickets = tickets;
        // Set after the win, so that whatever the win did to the tries is overwritten.
        Stats().Retries = retries;
        Inventory.SetResource(CurrencyType.Stamina, stamina);
        GeneralData.Current.CampaignConfig.NormalRaid10_UnlockVipLevel = vipNeeded;
        byte[] before = Record;

        Assert.That(Campaign.Raid(First, NORMAL, RaidType.MultiRaid), Is.Null);

        Assert.That(Record, Is.EqualTo(before));
        // With the five checks switched off the raid is allowed, so nothing but those conditions
        // refused it.
        Assert.That(Campaign.CanRaid(First, NORMAL, RaidType.MultiRaid, false, false, false, false, false), Is.True);
    }

    [Test]
    public void TheCommandListsTheRounds()
    {
        MarkWon(NORMAL, First.Id);
        Tickets = 10;
        Assert.That(Dev.Play("run raid 1001 Normal MultiRaid"),
            Does.Contain("round 10: 28 ").And.Contain("mission 1001 Normal wins: 1 -> 11"));
        // The ten rounds have used up the ten tickets, so even a single raid fails.
        Assert.That(() => Dev.Play("run raid 1001 Normal SingleRaid"), Throws.TypeOf<ScriptException>());
    }
}
