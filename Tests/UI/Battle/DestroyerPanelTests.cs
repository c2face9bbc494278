/*
 * Stages a destroyer against two enemies in the real scene and checks which ability buttons show,
 * when the self-firing ability goes off and when the automatic battle holds back. The set-up wraps
 * the destroyer mode and loads its sample state; a test then makes its own changes to the player's
 * abilities, if it has them, and calls Begin. From there the tests poll the running battle through
 * Until and read the units' statistics and charges.
 */
namespace Tests;

/// <summary>The buttons of a destroyer over the real scene: two to aim, and one that fires by itself.</summary>
public sealed class DestroyerPanelTests : BattleWindowTest
{
    private const int SELF_FIRING = 2;

    private static Unit Destroyer => Fight.Agressor.GetDestroyerUnit()!;

    [SetUp]
    public void PickAbilities()
    {
        BattleCore.Modes[BattleType.Destroyer] = new UnpaidMode(BattleCore.Modes[BattleType.Destroyer]);
        SampleModes.Destroyer();
        Records.Fill(DestroyerStorage.Const, new { m_waves = Array.Empty<object>() });
    }

    [Test]
    public void TheLastPickFiresAtItsMarkHalfASecondAfterItIsChargedAndTheOthersWait()
    {
        Begin();
        Assert.That(Enumerable.Range(0, 4).Select(place => IsShown(Button(place))), Is.EqualTo(new[] { true, true, true, false }));
        Assert.That((IsShown($"{Button(0)}.m_activePassiveIcon"), IsShown($"{Button(SELF_FIRING)}.m_activePassiveIcon")),
            Is.EqualTo((false, true)));
        Assert.That(Player.Positions.Where(
            place => IsShown($"{Button(SELF_FIRING)}.m_activePassiveTarget.m_activePassiveTargetIcons[{(int)place}]")),
            Is.EqualTo(new[] { BattlePos.Left }));

        Until(() => Destroyer.CanUseActiveAbility(0) && Destroyer.CanUseActiveAbility(1));
        // No button has been pressed yet, so damage on the second enemy alone shows that the third
        // ability found its mark unaided.
        Assert.That(Fight.Defender.Units.Select(enemy => enemy.Stats.TotalDamageReceived > 0), Is.EqualTo(new[] { false, true }));
        foreach (bool isAutomatic in new[] { false, true })
        {
            BattleCore.ArenaMain!.AgressorAiEnabled = isAutomatic;
            Until(() => Destroyer.CanUseActiveAbility(SELF_FIRING));
            double charged = Time.now;
            long dealt = Destroyer.Stats.TotalDamage;
            Until(() => Destroyer.GetCharge(AbilityType.Active, SELF_FIRING)!.State != AbilityChargeState.Available);
            // The lower bound proves the pause of half a second; the upper one leaves room for the
            // frames between two polls.
            Assert.That(Time.now - charged, Is.InRange(0.45, 0.7), $"automatic battle: {isAutomatic}");
            Until(() => Destroyer.Stats.TotalDamage > dealt);
            // The automatic battle may spend the aimed abilities itself, so they must still be
            // ready in the manual pass alone.
            Assert.That(isAutomatic || (Destroyer.CanUseActiveAbility(0) && Destroyer.CanUseActiveAbility(1)));
        }
    }

    [Test]
    public void AnAbilityBehindAnEmptyPlaceFiresFromItsOwnButton()
    {
        // Has to come before Begin, which builds the battle. The button of the removed ability
        // stays hidden and the last one keeps place 2 instead of moving up.
        Me.Destroyer.ActiveAbilities.RemoveAt(1);
        Begin();
        Assert.That(Enumerable.Range(0, 4).Select(place => IsShown(Button(place))), Is.EqualTo(new[] { true, false, true, false }));

        Until(() => Fight.Defender.Units[1].Stats.TotalDamageReceived > 0);
    }

    [Test]
    public void TheAutomaticCastsNothingWhileThePlayerAims()
    {
        Begin();
        Until(() => Destroyer.CanUseActiveAbility(0));
        var cursor = (CursorManager)Fight.Agressor.Cursor!;
        cursor.Show(((Ship)Destroyer).View, Destroyer.ActiveAbilities[0]);
        BattleCore.ArenaMain!.AgressorAiEnabled = true;
        Seconds(2);
        Assert.That(Destroyer.GetAbilityUseNumber(AbilityType.Active, 0), Is.Zero);

        // Ending the aim is the sole change here, so the cast that follows shows that aiming was
        // what held the automatic back.
        Destroyer.StopAbilityPreparation();
        cursor.Hide();
        Until(() => Destroyer.GetAbilityUseNumber(AbilityType.Active, 0) == 1);
    }

    private static string Button(int place) => $"BattleHud.AbilityPanel.m_abilities[{place}]";

    private static void Begin() => Stage("Longwick", "Windlass@70,Tollgate@70", BattleType.Destroyer);
}
