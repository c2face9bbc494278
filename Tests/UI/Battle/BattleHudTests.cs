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
        Play("key Space");
        var frozen = Moment();
        Seconds(1);
        Assert.That((Moment(), IsOpen<BattleMenuWindow>()), Is.EqualTo((frozen, true)));

        Play("click BattleMenuWindow.m_continueButton");
        Assert.That((Time.scale, doubled > 1, Moment() != frozen), Is.EqualTo((doubled, true, true)));

        static (float, float, double) Moment() =>
            (Fight.Round.Duration, Fight.Agressor.Units[0].GetCharge(AbilityType.Active, 0)!.TimeLeft, Time.now);
    }

    [Test]
    public void ALostShipStaysInTheNewLayoutGoesInTheOldAndIsBackAfterARestart()
    {
        const string SECOND = "BattleHud.AbilityPanel.m_abilities[1]";
        Stage("Windlass,Plumbline", "Snag/Fray");
        Unit lost = Fight.Agressor.Units[1];
        lost.Damage(new DamageIn(null, lost, UnitActionCause.Default, AbilityType.Active, 0) { Damage = 1e12 });
        BattleEndCommands.SinkWave(Fight, BattleSide.Defender);
        Until(() => Fight.DefenderIndex == 1 && Fight.Round.State == RoundState.Run);
        Assert.That((IsShown($"{SECOND}.m_deadLabel"), TextAt("BattleHud.m_header.m_waveLabel")), Is.EqualTo((true, "Wave 2 of 2")));
        Play("run hud old");
        Assert.That((IsShown(SECOND), IsShown("BattleHud.AbilityPanel.m_abilities[0]")), Is.EqualTo((false, true)));

        Play("run hud new\nclick BattleHud.m_pauseButton\nclick BattleMenuWindow.m_restartButton");
        WaitForRound();
        Assert.That((IsShown(SECOND), IsShown($"{SECOND}.m_deadLabel")), Is.EqualTo((true, false)));
        Assert.That(TextAt("BattleHud.m_header.m_waveLabel"), Is.EqualTo("Wave 1 of 2"));
    }

    [Test]
    public void TwentyRestartsLeaveNoMoreObjectsThanOne()
    {
        Stage("Windlass,Plumbline", "Snag");
        List<int> counts = [];
        for (int i = 0; i < 20; i++)
        {
            BattleInstance before = Fight;
            Dev.Play("click BattleHud.m_pauseButton\nclick BattleMenuWindow.m_restartButton");
            Until(() => BattleCore.BattleInstance != before);
            WaitForRound();
            List<Transform> all = [];
            SceneObject.FindAll(all, inactive: true);
            counts.Add(all.Count);
        }

        Assert.That(counts[^1], Is.LessThanOrEqualTo(counts[0]));
    }

    [Test]
    public void ARefreshMakesNoGarbage()
    {
        Stage("Windlass,Plumbline,Sleetfox,Descant", "Snag");
        BattleHud hud = UI.GetWindow<BattleHud>();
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
        Material health = Part<Renderer>("UI_HpBar.m_hpbarRenderer").sharedMaterial!;
        (bool Has, bool IsHealth, bool Layer, float Shown)[] takes =
            [(true, true, false, 0.7f), (false, false, false, 0.4f), (true, false, true, 0.4f)];
        foreach (var take in takes)
        {
            (bar.HasShield, bar.ShieldIsHealth) = (take.Has, take.IsHealth);
            bar.SetHpValue(0.4f);
            bar.SetShieldValue(1);
            Assert.That(!health.HasKeyword("NO_SHIELD"), Is.EqualTo(take.Layer), take.ToString());
            Assert.That(health.GetFloat("_Health"), Is.EqualTo(0.05f + 0.95f * take.Shown).Within(1e-5), take.ToString());
        }
    }
}
