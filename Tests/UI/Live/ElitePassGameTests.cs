/*
 * Buys the elite pass for a player who already owns the season's ship, and checks that the
 * blueprints promised on the purchase page are really paid. The page is opened once before and
 * once after the ship joins the collection, so that the note's appearance can be put down to
 * owning it. Then the test pays, goes through the messages and the mail, and takes all level
 * rewards at once. FindNote reads the page on screen, so OpenPage must run first.
 */
namespace Tests;

/// <summary>The elite pass, from its page to the last level, for a player who has the season's ship.</summary>
public sealed class ElitePassGameTests : GameTest
{
    [Test]
    public void WhoOwnsTheShipReadsWhatComesInItsPlaceBeforeHePaysAndGetsIt()
    {
        BattlepassSeason season = GeneralData.Current.Battlepass.CurrentSeason!;
        HeroTicketData prize = season.ShipTicket!;
        int blueprint = prize.HeroData!.BlueprintId;
        int promised = HeroStorage.Const.GetBlueprintsCountForTicketForRank(prize.Rank);
        // Blueprints of this ship that the premium levels pay to everybody. The final count must
        // be these plus the promised ones.
        int onTheWay = season.Levels.Where(level => level.PremiumReward.Id == blueprint).Sum(level => level.PremiumReward.Count);
        Assert.That(promised, Is.GreaterThan(onTheWay), "the last level is the best");

        OpenPage();
        Assert.That(FindNote(), Is.Null);
        Me.HeroCollection.Add(prize);
        OpenPage();
        Assert.That(FindNote(), Does.Contain(prize.Name).And.Contain($"{promised}"));

        Play($"""
            click {nameof(BattlePassElitePurchaseWindow)}.m_purchaseWidget.m_purchaseButton
            wait MessageWindow 60
            sleep 0.5
            click MessageWindow.m_button
            wait MailWindow 20
            sleep 0.5
            click MessageWindow.m_button
            gone MessageWindow
            sleep 0.5
            click MailWindow.m_openMail.m_actionButton
            sleep 2
            """);
        Assert.That(Me.Battlepass.HasPremium);
        // The experience of one level times the number of levels, enough to reach the last one.
        Inventory.Add(new ItemPack(CurrencyStorage.Const.BattlepassExpId, season.LevelExp * season.Levels.Count));
        // Counted after the purchase, so that the difference holds only what the levels pay.
        int before = Inventory.GetCount(blueprint);
        WindowStack.Create().Push<BattlepassWindow>();
        Play("click BattlepassWindow.m_takeAllButton\nclick TakeAllRewardWindow.m_takeButton");
        Assert.That(Inventory.GetCount(blueprint) - before, Is.EqualTo(onTheWay + promised));
    }

    private static void OpenPage()
    {
        WindowStack.Create().Push<BattlePassElitePurchaseWindow>();
        Play($"wait {nameof(BattlePassElitePurchaseWindow)} 30\nsleep 0.5");
    }

    private static string? FindNote() =>
        Dev.Find($"{nameof(BattlePassElitePurchaseWindow)}.m_owned") is UILabel { obj.active: true } note ? note.text : null;
}
