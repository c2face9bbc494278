/*
 * Opens the deck window with an empty defence fleet and lets TutorialFollower play until he
 * finishes or a battle begins, which must be the profile defence.
 */
namespace Tests;

/// <summary>The newcomer whom other tests send through the game must not trap himself.</summary>
public sealed class TutorialFollowerTests : GameTest
{
    private const int PATIENCE_SECONDS = 60;

    [Test]
    public void HePutsAShipIntoAnEmptyFleetInsteadOfPressingItsButtonForEver()
    {
        Me.ProfileBattleState.SetupOpponent(new PlayerProfileInfo { Name = "Maddock", ProfileDefenseDeck = SampleFleets.Deck(4) });
        Me.HeroCollection.PlayerProfileDefenseDeckBattle.RemoveAll();
        WindowStack.Create().Push<DeckWindow>(window => window.InitPlayerProfilerDefenseBattle());

        TaskBase player = DelegateTask.Run(TutorialFollower.Win(["1001", $"{PATIENCE_SECONDS}"]));
        // He may also finish without a battle, so the battle's type below decides whether he got
        // there.
        Until(() => player.HasFinished || BattleCore.BattleInstance is not null);
        player.Stop();

        Assert.That(BattleCore.Type, Is.EqualTo(BattleType.ProfileDefense), OpenWindows);
    }
}
