/*
 * Checks the battle HUD, the pause menu and the questions asked on quitting, in battles staged
 * with fleets chosen for the case. A test stages its fleets, plays clicks or drags, waits for the
 * battle to reach a state and compares Time.scale, window state and battle data. Where a battle
 * has to count for something, the entry in BattleCore.Modes is wrapped in an UnpaidMode before
 * Stage enters it. Enemy fleets written with a slash come in waves, and SinkWave ends the current
 * one so that the gap between waves can be tested.
 */
namespace Tests;

/// <summary>The HUD and the pause menu over the real scene.</summary>
public sealed class BattleHudTests : BattleWindowTest
{
    [Test]
    public void PauseFreezesTheBattleAndContinueRestoresDoubleSpeed()
    {
        Stage("Plumbline", "Windlass");
        Play("click BattleHud.m_fastBattleSwitch");
        float doubled = Time.scale;
        Play("click BattleHud.m_pauseButton");
        (float, float, double) frozen = Moment();
        // The pause has to hold over this second: round time, the ability's time left and Time.now
        // must all come back exactly equal.
        Seconds(1);
        Assert.That((Moment(), IsOpen<BattleMenuWindow>()), Is.EqualTo((frozen, true)));

        Play("click BattleMenuWindow.m_continueButton");
        // The speed is compared with the one measured before the pause. Stage leaves fast battle
        // off, so "doubled > 1" shows that the switch really took effect.
        Assert.That((Time.scale, doubled > 1, Moment() != frozen), Is.EqualTo((doubled, true, true)));

        static (float, float, double) Moment() =>
            (Fight.Round.Duration, Fight.Agressor.Units[0].GetCharge(AbilityType.Active, 0)!.TimeLeft, Time.now);
    }

    [Test]
    public void APauseOutlastsAnAimThatEndsUnderIt()
    {
        Stage("Plumbline", "Windlass@40");
        Until(() => Part<AbilityWidget>("BattleHud.AbilityPanel.m_abilities[0]").IsActive);
        // The button stays pressed while Escape opens the menu, and is released only once the menu
        // is there. The end of the aim must not set the battle's time going again.
        Play("press BattleHud.AbilityPanel.m_abilities[0]\nmove enemy:0\nkey Escape\nwait BattleMenuWindow\nrelease");
        Assert.That(Time.scale, Is.Zero);

        Play("click BattleMenuWindow.m_continueButton");
        Until(() => Time.scale == 1);
    }

    [Test]
    public void APauseThatComesTooLateOpensNoMenuOverTheResult()
    {
        Stage("Plumbline", "Snag");
        Unit enemy = Fight.Defender.Units[0];
        // A hit of 1e12 is far more than the ship is expected to bear, so the battle ends without
        // a fight.
        enemy.Damage(new DamageIn(null, enemy, UnitActionCause.Default, AbilityType.Active, 0) { Damage = 1e12 });
        Until(() => Fight.State == BattleInstanceState.BattleEnd);
        // This leaves a tenth of a second before the debriefing is due, so the tap on pause falls
        // just ahead of it.
        Seconds(BattleSettings.Instance.BattleDebriefingDelay - 0.1f);
        UIButton2 pause = Part<UIButton2>("BattleHud.m_pauseButton");
        Stroke(UiCamera.ToPixel(pause.obj, pause.transform.position));
        Seconds(1);
        Assert.That((IsOpen<BattleMenuWindow>(), IsOpen<DebriefingWindow>()), Is.EqualTo((false, true)));
    }

    [Test]
    public void MinimisingPausesAShotInFlightUntilThePlayerContinues()
    {
        WebGLReceiver.Listen();
        Stage("Plumbline,Sleetfox,Windlass", "Windlass@40");
        // Stage has switched automatic attacks off, and this test needs shots that nobody orders.
        Dev.Play("run battle set attacks on");
        List<FxBullet> shots = [];
        // The list lives outside the condition, so the shots found by the last check can still be
        // picked from below.
        Until(() =>
        {
            SceneObject.FindAll(shots);
            return shots.Exists(shot => !shot.IsStopped);
        });

        var window = (NullWindow)Backend.window;
        window.minimised = true;
        // The shot's place is noted after two frames in the minimised state, when the pause should
        // have taken hold. Noted earlier, it could differ by the distance flown before the pause.
        Frames(2);
        FxBullet flying = shots.First(shot => !shot.IsStopped);
        Vector3 place = flying.transform.position;
        // Restoring the window must not resume the battle. A second later the menu is still open
        // and the shot hangs where it was.
        window.minimised = false;
        Seconds(1);
        Assert.That((IsOpen<BattleMenuWindow>(), flying.transform.position), Is.EqualTo((true, place)));

        Dev.Play("click BattleMenuWindow.m_continueButton");
        Until(() => flying.transform.position != place);
    }

    [Test]
    public void ASecondAbilityHasAButtonOfItsOwnInBothLayouts()
    {
        const string SECOND = "BattleHud.AbilityPanel.m_secondAbilities[0]";
        Stage("Squallheron@1,Plumbline", "Windlass@40,Tollgate@40");
        Unit ship = Fight.Agressor.Units[0];
        Unit aimedAt = Fight.Defender.Units[1];
        string drag = $"press {SECOND}\nmove enemy:1\nsleep 0.2\nrelease";
        // Both layouts are tried in one battle, a click in the new one and an aimed drag in the
        // old one. Each pass waits until the abilities are ready again.
        foreach ((string layout, string gesture) in new[] { ("new", $"click {SECOND}"), ("old", drag) })
        {
            Play($"run hud {layout}");
            Until(() => ship.CanUseActiveAbility(0) && Part<AbilityWidget>(SECOND).IsActive);
            long dealt = ship.Stats.TotalDamage;
            Dev.Play(gesture);
            Until(() => ship.Stats.TotalDamage > dealt);
            // Using the second ability must spend that one alone, so the first is still ready.
            Assert.That((ship.CanUseActiveAbility(0), ship.CanUseActiveAbility(1)), Is.EqualTo((true, false)), layout);
            Assert.That(IsShown("BattleHud.AbilityPanel.m_secondAbilities[1]"), Is.False, "a ship with one ability");
        }

        Assert.That(aimedAt.Stats.TotalDamageReceived, Is.Positive);
    }

    [Test]
    public void AimingOnANarrowScreenKeepsTheFleetInThePicture()
    {
        // 1440 by 1080 is a 4:3 picture. It is set before Stage, so the battle starts with the
        // narrow view.
        Backend.window.Resize(1440, 1080);
        Stage("Plumbline,Plumbline,Plumbline,Plumbline", "Windlass@40,Tollgate@40,Capstan@40,Windlass@40");
        BattleCamera rig = CameraManager.Instance.BattleCamera!;
        List<float> leans = [];
        for (int place = 0; place < Player.MaxUnits; place++)
        {
            string button = $"BattleHud.AbilityPanel.m_abilities[{place}]";
            Until(() => Part<AbilityWidget>(button).IsActive);
            Dev.Play($"press {button}\nmove enemy:3\nsleep 1.5");
            leans.Add(rig.transform.position.z);
            // Viewport x is 0 at the left edge and 1 at the right, so the near corner of each
            // ship's bounds has to lie more than a hundredth of the width inside the picture.
            Assert.That(Fight.Agressor.Units.Min(ship => rig.Main.WorldToViewport(ship.GetCollider()!.bounds.min).x),
                Is.GreaterThan(0.01), button);
            // Going back to the button before the release drops the aim without a shot, so the
            // next button is pressed with no aim left over.
            Play($"move {button}\nrelease");
        }

        // Without this check, a camera that did not move at all would pass the test.
        Assert.That(leans, Is.All.Positive, "the camera takes what room there is");
    }

    [Test]
    public void ALostShipStaysInTheNewLayoutGoesInTheOldAndIsBackAfterARestart()
    {
        const string SECOND = "BattleHud.AbilityPanel.m_abilities[1]";
        // The slash makes two waves, so DefenderIndex goes from 0 to 1 while the label goes from
        // "Wave 1 of 2" to "Wave 2 of 2".
        Stage("Windlass,Plumbline", "Snag/Fray");
        Unit lost = Fight.Agressor.Units[1];
        lost.Damage(new DamageIn(null, lost, UnitActionCause.Default, AbilityType.Active, 0) { Damage = 1e12 });
        BattleEndCommands.SinkWave(Fight, BattleSide.Defender);
        // The sunk ship has to be carried into the second wave, so the buttons are read once that
        // wave is running.
        Until(() => Fight.DefenderIndex == 1 && Fight.Round.State == RoundState.Run);
        Assert.That((IsShown($"{SECOND}.m_deadLabel"), TextAt("BattleHud.m_header.m_waveLabel")), Is.EqualTo((true, "Wave 2 of 2")));
        Play("run hud old");
        Assert.That((IsShown(SECOND), IsShown("BattleHud.AbilityPanel.m_abilities[0]")), Is.EqualTo((false, true)));

        // The new layout is put back first, because it is the one that would still show the dead
        // label if the restart had left the ship lost.
        Play("run hud new\nclick BattleHud.m_pauseButton\nclick BattleMenuWindow.m_restartButton");
        WaitForRound();
        Assert.That((IsShown(SECOND), IsShown($"{SECOND}.m_deadLabel")), Is.EqualTo((true, false)));
        Assert.That(TextAt("BattleHud.m_header.m_waveLabel"), Is.EqualTo("Wave 1 of 2"));
    }

    [Test]
    public void BetweenWavesTheMenuSaysWhenOneCanGiveUpAgain()
    {
        Stage("Windlass", "Snag/Fray");
        // The first pass sinks wave one, where quitting is disabled and a note is shown. The
        // second sinks the last wave, where it is disabled without the note, since no further
        // round comes.
        foreach (bool isLast in new[] { false, true })
        {
            BattleEndCommands.SinkWave(Fight, BattleSide.Defender);
            Until(() => Fight.Round.State != RoundState.Run);
            Play("click BattleHud.m_pauseButton\nwait BattleMenuWindow");
            Assert.That((Part<UIButton2>("BattleMenuWindow.m_quitButton").isEnabled, IsShown("BattleMenuWindow.m_quitNote")),
                Is.EqualTo((false, !isLast)));
            Play("click BattleMenuWindow.m_continueButton");
            // The second wave must be running before the next pass sinks it. After the last wave
            // there is nothing to wait for, so isLast ends the wait at once.
            Until(() => isLast || (Fight.DefenderIndex == 1 && Fight.Round.State == RoundState.Run));
        }
    }

    [Test]
    public void GivingUpAsksFirstWhereItLosesSomething()
    {
        BattleCore.Modes[BattleType.ClanWar] = new UnpaidMode(BattleCore.Modes[BattleType.ClanWar]);
        Stage("Windlass", "Windlass@40", BattleType.ClanWar);
        Play("click BattleHud.m_pauseButton\nclick BattleMenuWindow.m_quitButton\nclick DialogWindow.m_buttonCancel");
        // Cancelling returns to the pause menu: time still stands and the battle has not been
        // given up.
        Assert.That((Time.scale, Fight.BattleQuit), Is.EqualTo((0f, false)));

        Play("click BattleMenuWindow.m_quitButton\nclick DialogWindow.m_buttonAccept");
        Assert.That((Time.scale > 0, Fight.BattleQuit), Is.EqualTo((true, true)));
    }

    [Test]
    public void ClosingTheGameAmidABattleThatCountsAsksOnce()
    {
        BattleCore.Modes[BattleType.ClanWar] = new UnpaidMode(BattleCore.Modes[BattleType.ClanWar]);
        Stage("Windlass", "Windlass@40", BattleType.ClanWar);
        App.RequestClose();
        Play("wait DialogWindow\nclick DialogWindow.m_buttonCancel");
        // Cancelling the question leaves the pause menu open, so the battle goes on only after
        // this click.
        Dev.Play("click BattleMenuWindow.m_continueButton");
        Until(() => Time.scale > 0);
        Assert.That(App.exitCode, Is.Null);

        // This request comes as soon as time runs again, with the menu perhaps still closing, and
        // must stop time once more. The next one finds the question already open and closes the
        // game with exit code 0.
        App.RequestClose();
        Play("wait DialogWindow");
        Assert.That(Time.scale, Is.Zero, "the menu was still fading out when the player closed the game again");
        App.RequestClose();
        Assert.That(App.exitCode, Is.Zero);
    }

    [Test]
    public void ClosingTheGameBetweenTwoWavesAsksAsWell()
    {
        BattleCore.Modes[BattleType.Titan] = new UnpaidMode(BattleCore.Modes[BattleType.Titan]);
        Stage("Windlass", "Snag/Fray", BattleType.Titan);
        BattleEndCommands.SinkWave(Fight, BattleSide.Defender);
        Until(() => Fight.Round.State != RoundState.Run);
        App.RequestClose();
        Play("wait DialogWindow\nclick DialogWindow.m_buttonCancel");
        Dev.Play("click BattleMenuWindow.m_continueButton");
        Until(() => Fight.Round.State == RoundState.Run);

        // With the second of two waves sunk nothing is left to lose, so the same request that
        // asked between the waves now closes the game directly.
        BattleEndCommands.SinkWave(Fight, BattleSide.Defender);
        Until(() => Fight.Round.State != RoundState.Run);
        App.RequestClose();
        Assert.That(App.exitCode, Is.Zero, "the last wave is sunk");
    }

    [Test]
    public void ClosingTheGameAmidADuelAsksNothingSinceTheOpponentWaits()
    {
        BattleCore.Modes[BattleType.Arena] = new UnpaidMode(BattleCore.Modes[BattleType.Arena]);
        Stage("Windlass", "Windlass@40", BattleType.Arena);
        App.RequestClose();
        // One request is enough, with no dialog in between, although the mode is wrapped as in the
        // tests that do ask.
        Assert.That(App.exitCode, Is.Zero);
    }

    [Test]
    public void WhereABattleCountsItCanBeGivenUpButNotRestartedAndNeitherBetweenWaves()
    {
        BattleCore.Modes[BattleType.Titan] = new UnpaidMode(BattleCore.Modes[BattleType.Titan]);
        Stage("Windlass", "Snag/Fray", BattleType.Titan);
        Assert.That(CanPress(), Is.EqualTo((false, true)));

        // CanPress leaves the menu open, so it has to be closed before the battle can go on to the
        // gap between the waves.
        Play("click BattleMenuWindow.m_continueButton");
        BattleEndCommands.SinkWave(Fight, BattleSide.Defender);
        Until(() => Fight.Round.State != RoundState.Run);
        Assert.That(CanPress(), Is.EqualTo((false, false)));

        // Gives restart first and quit second: (false, true) during a round, (false, false)
        // between waves.
        static (bool, bool) CanPress()
        {
            Play("click BattleHud.m_pauseButton");
            return (Part<UIButton2>("BattleMenuWindow.m_restartButton").isEnabled,
                Part<UIButton2>("BattleMenuWindow.m_quitButton").isEnabled);
        }
    }

    [Test]
    public void EverySampleOpensOnABattleThatIsStillBeingFought()
    {
        foreach (string sample in WindowGallery.Entries.Where(entry => entry.StartsWith("BattleHud:", StringComparison.Ordinal)))
        {
            var hud = (BattleHud)Open(sample);
            Assert.That((hud.Player!.HasAliveUnits(), hud.BattleInstance!.Result), Is.EqualTo((true, (BattleResult?)null)), sample);
            WindowStack.Instance!.Pop();
            // The HUD must have finished closing before the loop opens the next sample.
            Until(hud.IsIdle);
        }
    }

    [Test]
    public void TwentyRestartsLeaveNoMoreObjectsThanOneAndNoHandlerKeepsAnOldBattle()
    {
        Stage("Windlass,Plumbline", "Windlass@60");
        List<int> counts = [];
        List<WeakReference> battles = [];
        for (int i = 0; i < 20; i++)
        {
            // The first restart follows no hit and gives the base count. The other nineteen hit
            // the enemy first, so whatever a hit left behind would add up in the later counts.
            battles.Add(Restart(afterAHit: i > 0));
            List<Transform> all = [];
            // Inactive objects are counted too, as a leak may well be hidden from view.
            SceneObject.FindAll(all, inactive: true);
            counts.Add(all.Count);
        }

        GC.Collect();
        Assert.That(counts[^1], Is.LessThanOrEqualTo(counts[0]));
        // The battle left by the last restart is skipped; the nineteen before it must have been
        // collected.
        Assert.That(battles.SkipLast(1).Count(battle => battle.IsAlive), Is.Zero);

        // The strong references to the old battle stay in this method's own frame and only a weak
        // one gets out. Held in the caller's loop, they could keep the battle alive through
        // GC.Collect.
        static WeakReference Restart(bool afterAHit)
        {
            BattleInstance before = Fight;
            Unit enemy = before.Defender.Units[0];
            if (afterAHit)
                enemy.Damage(new DamageIn(null, enemy, UnitActionCause.ActiveAbility, AbilityType.Active, 0) { Damage = 5 });
            Dev.Play("click BattleHud.m_pauseButton\nclick BattleMenuWindow.m_restartButton");
            Until(() => BattleCore.BattleInstance != before);
            WaitForRound();
            return new WeakReference(before);
        }
    }

    [Test]
    public void ARefreshMakesNoGarbage()
    {
        Stage("Windlass,Plumbline,Sleetfox,Descant", "Snag");
        BattleHud hud = UI.GetWindow<BattleHud>();
        // One refresh goes ahead of the measurement, so that what is allocated only once doesn't
        // count against the hundred that follow.
        hud.UpdateContent();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            hud.UpdateContent();
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }

    [Test]
    public void APooledBarShowsAShieldOnlyWhereThereIsOne()
    {
        UI_HpBar bar = EngineObject.Clone(BattleSettings.Instance.UI_HpBar!.obj).Get<UI_HpBar>()!;
        // With health at 0.4 and the shield at 1, a shield that counts as health shows their mean,
        // 0.7, and the material gets 0.05 + 0.95 * 0.7 = 0.715. The other two takes show 0.4,
        // which gives 0.43.
        Material health = Part<Renderer>("UI_HpBar.m_hpbarRenderer").sharedMaterial!;
        (bool Has, bool IsHealth, bool Layer, float Shown)[] takes =
            [(true, true, false, 0.7f), (false, false, false, 0.4f), (true, false, true, 0.4f)];
        // One bar goes through all three takes, so a setting that lingered from the take before
        // would be noticed.
        foreach ((bool Has, bool IsHealth, bool Layer, float Shown) take in takes)
        {
            bar.HasShield = take.Has;
            bar.ShieldIsHealth = take.IsHealth;
            bar.SetHpValue(0.4f);
            bar.SetShieldValue(1);
            Assert.That(!health.HasKeyword("NO_SHIELD"), Is.EqualTo(take.Layer), take.ToString());
            Assert.That(health.GetFloat("_Health"), Is.EqualTo(0.05f + 0.95f * take.Shown).Within(1e-5), take.ToString());
        }
    }
}
