/*
 * Follows a blueprint request from the fleet page, where the player picks a ship while
 * FleetWindow.IsExchange is set. One test has the request refused, the other interrupts the choice
 * with the rules page, and in both the fleet page must stay ready for a pick.
 */
using Server;

namespace Tests;

public sealed class BlueprintRequestTests : GameTest
{
    [Test]
    public void ARefusedRequestLeavesThePlayerToPickAgain()
    {
        WindowStack.Instance!.Push<FleetWindow>(_ => FleetWindow.IsExchange = true);
        Settle();
        // This player has founded no clan here, and the request is answered with a message.
        BlueprintRequest.Send(HeroStorage.Instance.Items[0].BlueprintId);
        Await(() => UI.WindowIsActive<MessageWindow>());
        Settle();
        Assert.That((WindowStack.Instance.Peek!.WindowType, FleetWindow.IsExchange), Is.EqualTo((typeof(FleetWindow), true)));
    }

    [Test]
    public void WhoeverReadsTheRulesBetweenStillAsksForTheShipThatHePicks()
    {
        // Level and founder come first, as the clan is founded on the server's side afterwards.
        Me.Level = GameParamsStorage.Player.ClanPlayerLevel;
        State.Get<ClanFounder>().EnsureDone();
        State.Get<Clans>().Found("Two Kettles", "", ClanType.Open, [PlayerSession.ClientId]);
        ClanDescriptionObserverTask.ForceUpdate();
        WindowStack.Instance!.Push<ClanExchangeWindow>();
        Play("""
            wait ClanExchangeWindow.m_clanLobby.currentActiveNodes[0].m_requestButton 10
            click ClanExchangeWindow.m_clanLobby.currentActiveNodes[0].m_requestButton
            wait FleetWindow
            click FleetWindow.m_rulesButton
            wait RulesWindow
            """);
        WindowStack.Instance.Pop();
        Settle();
        Play("click FleetWindow.m_openedShips[0]");
        // The wish is looked for in the server's state, which proves that the pick was sent as a
        // request.
        Await(() => State.Get<ClanBlueprints>().WishOf(PlayerSession.ClientId) != null);
    }
}
