/*
 * Opens the deck window in its various modes and checks how the mode shapes tabs, locks, enemy
 * display and the main button. The table test reads the freshly opened page, fills the first deck
 * through the window's own click handler, presses the button and names what came of it. The
 * remaining tests follow a mode further: over a change of day, through a ban of drawn ships, and
 * into a challenge battle that is won.
 */
using static Game.UI.DeckShipWidget;

namespace Tests;

/// <summary>What each mode makes of the deck window.</summary>
public sealed class DeckModeTests : BattleWindowTest
{
    private const string BATTLE = "click DeckWindow.m_battleButton";
    private const string FAILED = "DeckWindow_startFailed";

    // "#" stands for a computed power, and the last column for what pressing the button ends in once the first deck is full.
    [TestCase("Campaign_Mission", 0, LockType.NotLocked, false, 3, "#", "Battle", "battle")]
    [TestCase("Mine", 0, LockType.NotLocked, false, 4, "#", "Battle", FAILED)]
    [TestCase("Pirates", 0, LockType.NotLocked, false, 4, "#", "Battle", FAILED)]
    [TestCase("Crusade", 0, LockType.Dead, true, 4, "#", "Battle", "battle")]
    [TestCase("Arena", 0, LockType.NotLocked, false, 3, "#", "Battle", "battle")]
    [TestCase("Challenge", 0, LockType.Default, false, 3, "#", "Battle", "battle")]
    [TestCase("Titan", 0, LockType.Default, false, 0, "100M", "Battle", "battle")]
    [TestCase("Dreadnought", 0, LockType.NotLocked, false, 4, "#", "Battle", FAILED)]
    [TestCase("GrandArena_Attack", 3, LockType.NotLocked, false, 4, "#", "Next", "next deck")]
    [TestCase("GrandArena_Defense", 3, LockType.NotLocked, false, 0, "", "Next", "next deck")]
    [TestCase("Clan_Boss", 4, LockType.NotLocked, false, 0, "10M", "Next", "next deck")]
    [TestCase("ClanWar", 0, LockType.CanRepair, true, 4, "#", "Battle", "battle")]
    [TestCase("ClanWar_Def", 0, LockType.NotLocked, false, 0, "", "OK", "closed")]
    [TestCase("ImmortalEventBoss", 0, LockType.Default, false, 0, "100M", "Battle", "battle")]
    [TestCase("PlayerProfileDefenseSet", 0, LockType.NotLocked, false, 0, "", "OK", "closed")]
    [TestCase("PlayerProfileDefenseBattle", 0, LockType.NotLocked, false, 4, "#", "Battle", "battle")]
    public void EachModeHasItsDecksLocksEnemyAndWayOn(
        string mode, int tabs, LockType locks, bool bars, int enemies, string power, string caption, string outcome)
    {
        var window = (DeckWindow)Open("DeckWindow:" + mode);
        string shownPower = TextAt("DeckWindow.m_enemy.m_enemyPowerLabel");
        // Every mismatch of a mode is reported in one run, instead of stopping at the first.
        Assert.Multiple(() =>
        {
            Assert.That(window.CurrentMode.ToString(), Is.EqualTo(mode));
            Assert.That(Enumerable.Range(0, 4).Count(i => IsShown($"DeckWindow.m_selectDeck[{i}]")), Is.EqualTo(tabs));
            // The highest lock value among the cards stands for the mode, so the expected result
            // depends on the order of the LockType values.
            Assert.That(window.ShipWidgets.Max(card => card.Lock), Is.EqualTo(locks));
            Assert.That(IsShown("DeckWindow.m_fleetShips[0].m_statsParent"), Is.EqualTo(bars));
            Assert.That(Enumerable.Range(0, 4).Count(i => IsShown($"DeckWindow.m_enemy.m_enemyFleetShips[{i}]")), Is.EqualTo(enemies));
            // "100M" loses its M in the comparison and so is kept as it stands. Another text that
            // isn't empty, such as "5200", becomes "#", and an empty one stays empty.
            Assert.That(shownPower.TrimEnd('M') == shownPower && shownPower != "" ? "#" : shownPower, Is.EqualTo(power));
            Assert.That(TextAt("DeckWindow.m_battleButton.m_label"), Is.EqualTo(caption));
        });

        // The list is copied first, because each click changes which cards are selected while the
        // loop runs.
        foreach (DeckShipWidget card in window.ShipWidgets.Where(card => !card.IsSelected && !card.HasLock).ToList())
            window.OnFleetShipClick(card);
        // The deck is remembered before the press, so that a move to the next one can be told from
        // nothing happening.
        HeroDeck first = window.GetSelectedDeck();
        Dev.Play(BATTLE);
        Seconds(0.3f);

        // A message on the screen wins over the other outcomes. After it come a started
        // transition, a page without a mode and a changed deck, and "nothing" is left for a press
        // without effect.
        Assert.That(Told() ?? (GameStateTransitionTask.Started > 0 ? "battle"
            : window.CurrentMode == DeckWindow.Mode.None ? "closed"
            : window.GetSelectedDeck() != first ? "next deck" : "nothing"), Is.EqualTo(outcome));
    }

    [Test]
    public void ShipsThatHaveHadTheirTryAreFreeAgainWhenTheDayTurnsOverAnOpenPage()
    {
        var page = (DeckWindow)Open("DeckWindow:ImmortalEventBoss");
        // Some ships must be locked at first, or the zero at the end would prove nothing.
        Assert.That(page.ShipWidgets.Count(card => card.HasLock), Is.GreaterThan(0));

        // The clock is put one second past the start of the next day, and the open page gets three
        // seconds to notice.
        TimeManager.SetTime((int)TimeManager.NextDayStartGMT0InSeconds + 1);
        Seconds(3);
        Assert.That(page.ShipWidgets.Count(card => card.HasLock), Is.Zero);
    }

    [Test]
    public void WhereNoOtherShipsCanBeDrawnTheOnesDrawnAreBanned()
    {
        Modals.AddModalTask(WindowGallery.TaskFor(nameof(CrusadeRepickBanWindow)));
        Until(UI.GetWindow<CrusadeRepickBanWindow>().IsActive);
        Settle();
        CrusadeBase run = Me.CrusadeService.GetCurrentInstance()!;
        // The drawn ids are copied before saving, so the check doesn't depend on what happens to
        // the list afterwards.
        List<int> drawn = [.. run.ShipsToBan];
        // With the repick switched off, saving must ban the two ships already drawn, which shows
        // as a health of 0.
        run.EventData.BanRepickEnabled = false;
        Play("click CrusadeRepickBanWindow.m_saveButton");
        Assert.That(drawn.Select(id => run.GetPlayerUnit(id)!.Health01), Is.EqualTo(new[] { 0f, 0f }));
        Assert.That(IsOpen<CrusadeRepickBanWindow>(), Is.False);
    }

    [Test]
    public void TheChallengeIsFoughtWithTheAdmittedShipsAndItsVictoryCostsATry()
    {
        var window = (DeckWindow)Open("DeckWindow:Challenge");
        foreach (DeckShipWidget card in window.ShipWidgets.Where(card => !card.IsSelected && !card.HasLock).ToList())
            window.OnFleetShipClick(card);
        Dev.Play(BATTLE);
        WaitForRound();
        // Four ships took part, so the clicks above filled the deck, and each has one of the two
        // admitted roles.
        Assert.That(Fight.Agressor.Units.Select(unit => unit.Data.Role!.Id), Has.Exactly(4).Items.And.All.AnyOf(1, 2));

        Dev.Play("run battle win");
        Until(UI.GetWindow<VictoryDebriefingWindow_Default>().IsActive);
        // One try less than the maximum must be left once the victory is shown.
        Assert.That(Me.Challenge.GetProgress(Me.Challenge.LastChallengeId)!.Retries, Is.EqualTo(Challenge.Storage.MaxRetries - 1));
    }
}
