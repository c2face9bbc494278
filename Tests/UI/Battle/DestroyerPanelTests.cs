namespace Tests;

/// <summary>The buttons of a destroyer over the real scene: two to aim, an empty place, and one that fires by itself.</summary>
public sealed class DestroyerPanelTests : BattleWindowTest
{
    private const int SELF_FIRING = 2;

    private static Unit Destroyer => Fight.Agressor.GetDestroyerUnit()!;

    [SetUp]
    public void PickAbilities()
    {
        BattleCore.Modes[BattleType.Destroyer] = new UnpaidMode();
        SampleModes.Destroyer();
    }

    [Test]
    public void TheLastPickFiresAtItsMarkHalfASecondAfterItIsChargedAndTheOthersWait()
    {
        Begin();
        Assert.That(Enumerable.Range(0, 4).Select(place => IsShown(Button(place))), Is.EqualTo(new[] { true, true, false, true }));
        Assert.That((IsShown($"{Button(0)}.m_activePassiveIcon"), IsShown($"{Button(3)}.m_activePassiveIcon")), Is.EqualTo((false, true)));
        Assert.That(Player.Positions.Where(place => IsShown($"{Button(3)}.m_activePassiveTarget.m_activePassiveTargetIcons[{(int)place}]")),
            Is.EqualTo(new[] { BattlePos.Left }));

        Until(() => Destroyer.CanUseActiveAbility(0) && Destroyer.CanUseActiveAbility(1));
        Assert.That(Fight.Defender.Units.Select(enemy => enemy.Stats.TotalDamageReceived > 0), Is.EqualTo(new[] { false, true }));
        foreach (bool isAutomatic in new[] { false, true })
        {
            BattleCore.ArenaMain!.AgressorAiEnabled = isAutomatic;
            Until(() => Destroyer.CanUseActiveAbility(SELF_FIRING));
            (double charged, long dealt) = (Time.now, Destroyer.Stats.TotalDamage);
            Until(() => Destroyer.GetCharge(AbilityType.Active, SELF_FIRING)!.State != AbilityChargeState.Available);
            Assert.That(Time.now - charged, Is.InRange(0.45, 0.7), $"automatic battle: {isAutomatic}");
            Until(() => Destroyer.Stats.TotalDamage > dealt);
            Assert.That(isAutomatic || (Destroyer.CanUseActiveAbility(0) && Destroyer.CanUseActiveAbility(1)));
        }
    }

    [Test]
    public void AButtonBehindAnEmptyPlaceUsesTheAbilityThatItShows()
    {
        List<AbilityModifiersHandle?> places = Me.Destroyer.CachedAbilitiesMask;
        (places[0], places[1], places[2], places[3]) = (null, places[3], places[1], null);
        Me.Destroyer.ActiveAbilities[0] = places[1]!;
        Me.Destroyer.ActivePassiveAbilities.Clear();
        places[1]!.Modifiers = null;
        Begin();
        Until(() => Destroyer.CanUseActiveAbility(0) && Destroyer.CanUseActiveAbility(1));

        Play($"press {Button(1)}\nmove enemy:1\nsleep 0.2\nrelease");
        Until(() => Fight.Defender.Units[1].Stats.TotalDamageReceived > 0, realSeconds: 5);
        Until(() => Part<AbilityWidget>(Button(2)).IsActive, realSeconds: 5);
        Assert.That((Destroyer.CanUseActiveAbility(0), Fight.Defender.Units[0].Stats.TotalDamageReceived), Is.EqualTo((false, 0L)));

        Play($"click {Button(2)}");
        Until(() => Fight.Defender.Units.Any(enemy => enemy.Conditions.Has(ConditionType.Stun)), realSeconds: 5);
    }

    private static string Button(int place) => $"BattleHud.AbilityPanel.m_abilities[{place}]";

    private static void Begin() => Stage("Longwick", "Windlass@70,Tollgate@70", BattleType.Destroyer);
}
