/*
 * Takes ships through aiming, charging and casting, and checks the view's state, the time scale
 * and the number of casts. Stage turns the automatic attacks and the enemy's AI off, so a test
 * sees only what it asks for and switches the player's AI on itself where needed. Slow motion lies
 * in the global time scale, which is why most checks include it.
 */
using static Game.Scene.ShipViewState;

namespace Tests;

public sealed class ShipCastTests : SceneTest
{
    private static float SlowMotion => TimeScaleSettings.Instance.TimeScaleValue;

    /// <summary>
    /// Words run from left to right; then come the expected state, whether time is slowed, and the
    /// casts completed. "aim cast" still stands in PrepareAbility with 0 casts, as the few frames
    /// after each word are too short for the charge; a further "wait" of 1.5 seconds brings Idle
    /// and 1 cast.
    /// </summary>
    [TestCase("aim", PrepareAbility, true, 0)]
    [TestCase("aim wait", ReadyToCastAbility, true, 0)]
    [TestCase("aim wait cast", Idle, false, 1)]
    [TestCase("aim cast", PrepareAbility, true, 0, TestName = "a release during the charge waits for it")]
    [TestCase("aim cast wait", Idle, false, 1)]
    [TestCase("cast wait", Idle, false, 1)]
    [TestCase("aim cancel wait", Idle, false, 0)]
    [TestCase("aim wait cancel aim wait cast", Idle, false, 1)]
    [TestCase("aim round", Idle, false, 0)]
    [TestCase("cast die wait", Idle, false, 0)]
    [TestCase("cast pause wait", PrepareAbility, true, 0, TestName = "a pause freezes a charge that runs in real time")]
    [TestCase("cast pause wait resume wait", Idle, false, 1)]
    public void EventsLeadThroughTheCast(string events, ShipViewState state, bool isSlow, int casts)
    {
        Stage("Rimetick,Windlass", "Snag");
        ShipView view = Own().View!;
        int done = 0;
        foreach (string word in events.Split(' '))
        {
            // A word that matches no other case waits, so "wait" has no arm of its own.
            Action act = word switch
            {
                "aim" => () => view.OnCursorAbilityPreparation(0),
                "cast" => () => view.PrepareAbilityCast(() => done++, 0),
                "cancel" => view.ReturnFromAbilityCast,
                "round" => view.OnRoundBegin,
                "die" => () => Kill(Own()),
                "pause" => () => TimeScaleManager.StopTime(0),
                "resume" => TimeScaleManager.EnsureTimeRestore,
                _ => () => Seconds(1.5f),
            };
            act();
            Frames(3);
        }

        // A scale below 1 covers slow motion and a stopped clock alike, so the paused row expects
        // true as well.
        Assert.That((view.State, Time.scale < 1, done), Is.EqualTo((state, isSlow, casts)));
    }

    [Test]
    public void AnAnimatedAbilityBlocksTheNextUntilItsLastClipIsOver()
    {
        Stage("Hailboar", "Snag");
        ShipView view = Own().View!;
        List<(ShipViewState, bool)> seen = [];
        view.PrepareAbilityCast(null, 0);
        for (int frame = 0; frame < 180; frame++)
        {
            seen.Add((view.State, view.CanUseActiveAbility));
            // Stuns the ship just while its opening clip plays; the cast must still go through all
            // its states.
            view.Behaviour.SetStun(view.State == BeginAbilityAnimation);
            Frames();
        }

        // Distinct leaves each pair once, in the order first seen, so 180 frames shrink to the
        // path from the charge to Idle. Only the two animated states may block the next ability.
        Assert.That(seen.Distinct(),
            Is.EqualTo([(PrepareAbility, true), (BeginAbilityAnimation, false), (CastingAbility, false), (Idle, true)]));
    }

    [Test]
    public void AnEnemyThatDiesWhileChargingLeavesThePlayersSlowMotionAlone()
    {
        Stage("Windlass", "Rimetick,Snag");
        Own().View!.OnCursorAbilityPreparation(0);
        Cast(Foe());
        Frames(3);
        // The enemy dies with its own charge under way. The scale must stay at exactly the slow
        // value, neither set back to 1 nor lowered again.
        Kill(Foe());
        Seconds(0.5f);

        Assert.That(Time.scale, Is.EqualTo(SlowMotion));
    }

    [Test]
    public void TheAutomaticCastsNothingThatThePlayerIsAiming()
    {
        Stage("Windlass", "Snag");
        Own().AddChargeTime01(AbilityType.Active, 1);
        Own().View!.OnCursorAbilityPreparation(0);
        // Switched on only after the aim has begun, with the ability fully charged, so the aim is
        // what holds the cast back.
        Driver.AgressorAiEnabled = true;
        Seconds(2);
        Assert.That((Own().View!.State, Own().GetAbilityUseNumber(AbilityType.Active, 0)), Is.EqualTo((ReadyToCastAbility, 0)));

        // Once the aim is dropped the AI must cast, which proves that it was ready to do so during
        // the two seconds above.
        Own().StopAbilityPreparation();
        Until(() => Own().GetAbilityUseNumber(AbilityType.Active, 0) == 1);
    }

    [TestCase(false, TestName = "by hand")]
    [TestCase(true, TestName = "on automatic")]
    public void AtDoubleSpeedAChargeTakesHalfTheRealTime(bool isAuto)
    {
        Stage("Rimetick", "Snag");
        Driver.AgressorAiEnabled = isAuto;
        // Answers the real seconds from the start of a charge to its callback.
        double Charge()
        {
            bool isDone = false;
            Own().View!.PrepareAbilityCast(() => isDone = true, 0);
            return SecondsUntil(() => isDone);
        }

        double usual = Charge();
        Driver.FastBattleEnabled = true;
        Seconds(0.5f);
        // Guards the next check: a charge of almost no time would pass as half of itself within
        // 0.04. A usual 0.6 must become 0.26 to 0.34.
        Assert.That(usual, Is.GreaterThan(0.3));
        Assert.That(Charge(), Is.EqualTo(usual / 2).Within(0.04));
    }

    [Test]
    public void AShipWithoutAnimatorStillCasts()
    {
        Stage("Rimetick", "Snag");
        // With the animator gone no clip can lead the cast on, yet it must be counted, end in Idle
        // and give back normal time.
        EngineObject.DestroyNow(Own().View!.Behaviour.Animator);
        Cast(Own());
        Seconds(0.5f);

        Assert.That((Own().GetAbilityUseNumber(AbilityType.Active, 0), Own().View!.State, Time.scale), Is.EqualTo((1, Idle, 1f)));
    }
}
