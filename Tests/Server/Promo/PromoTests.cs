/*
 * Redeems promo codes as a player's game would and checks the verdicts the server gives. The first
 * test sets up campaigns and two player records straight on the server, then lets the named
 * players redeem one code in turn and joins their verdicts into one string. The second changes the
 * personal code in a player's own record between attempts. Records have to be committed before
 * redeeming, because level and personal code are read from them.
 */
using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

public sealed class PromoTests : ServerTest
{
    [TestCase("EMBERWAKE", "A B A", ExpectedResult = "OK OK PromoCodeAlreadyRedeemed", TestName = "the shipped code works once for each")]
    [TestCase(" emberwake ", "A", ExpectedResult = "OK")]
    [TestCase("finite", "A B", ExpectedResult = "OK PromoCodeAlreadyRedeemed", TestName = "a finite code works once")]
    [TestCase("early", "A", ExpectedResult = "PromoCodeExpired")]
    [TestCase("late", "A", ExpectedResult = "PromoCodeExpired")]
    [TestCase("strong", "A B", ExpectedResult = "OK PromoConditionNotMatched")]
    [TestCase("riddle", "A", ExpectedResult = "PromoConditionNotMatched", TestName = "a condition that only the game can answer isn't met")]
    [TestCase("AB10-CI34", "A A B", ExpectedResult = "OK PromoCodeAlreadyRedeemed NoData", TestName = "the personal code of the code hunt")]
    [TestCase("ab10-ci34", "A", ExpectedResult = "OK", TestName = "in small letters too, as any other code")]
    [TestCase("ABIOC134", "A", ExpectedResult = "OK", TestName = "and as it was read from the screen")]
    [TestCase("AB10-CI35", "A", ExpectedResult = "NoData")]
    [TestCase("", "A", ExpectedResult = "NoData")]
    public string EachCodeHasItsVerdict(string code, string players)
    {
        Control("clock +1");
        Add("finite", new PromoCampaign());
        Add("early", new PromoCampaign { StartUnixTime = State.Now + 60 });
        // The end is the present second, so the campaign is over only once the clock step after
        // the commits has passed it. "early" still has about 59 seconds to wait by then.
        Add("late", new PromoCampaign { LimitByTime = true, EndUnixTime = State.Now });
        Add("strong", new PromoCampaign { RedeemCondition = new("level >= 10"), CampaignType = PromoCampaign.PromoCampaignType.Infinite });
        Add("riddle", new PromoCampaign { RedeemCondition = new("getItems(5) > 0") });
        // Levels 10 and 9 lie on either side of "level >= 10", so "strong" gives OK for A and a
        // refusal for B.
        Commit("A", new PlayerSummary { Level = 10, CodeHunt = new StoredCodeHunt { PersonalCode = "AB10-CI34" } });
        Commit("B", new PlayerSummary { Level = 9 });
        Control("clock +1");

        // Join pulls the verdicts one by one, so the players redeem in the order written.
        return string.Join(' ', players.Split(' ').Select(Redeem));

        string Redeem(string name)
        {
            using BareClient player = Player(name);
            var own = InboxStream.Of(player.ClientId);
            // Taken before the call, so that the difference shows a reward letter for OK and none
            // for a refusal.
            int before = State.Inbox.HeadOf(own);
            ServerResponseCodes verdict = player.Call("PromoService/RedeemCode", code).As<RedeemPromoCodeResponse>().ServerResponseCode;
            Assert.That(State.Inbox.HeadOf(own) - before, Is.EqualTo(verdict == OK ? 1 : 0));
            return $"{verdict}";
        }
    }

    /// <summary>The code stands in the player's own record, so he can write there whatever he likes.</summary>
    [Test]
    public void TheCodeHuntPaysEachPlayerOnce()
    {
        using BareClient player = Player();
        string[] verdicts = [.. new[] { "AB12", "CD34", "AB12" }.Select((code, revision) =>
        {
            // The index serves as the revision (0, 1, 2), since a commit is stored only over the
            // revision it carries.
            var record = new PlayerSummary { Revision = revision, CodeHunt = new StoredCodeHunt { PersonalCode = code } };
            player.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(record));
            return $"{player.Call("PromoService/RedeemCode", code).As<RedeemPromoCodeResponse>().ServerResponseCode}";
        })];
        Assert.That(verdicts, Is.EqualTo(new[] { "OK", "PromoCodeAlreadyRedeemed", "PromoCodeAlreadyRedeemed" }));
    }

    private void Add(string code, PromoCampaign campaign) => State.Get<PromoCodes>().AddCode(code, State.Get<PromoCodes>().Add(campaign));

    private void Commit(string name, PlayerSummary record)
    {
        using BareClient player = Player(name);
        player.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(record));
    }
}
