/*
 * Plays pointer gestures on the first ability button in a staged battle and checks what each one
 * sets off. The setup stages one own ship against three enemies and charges it. The gesture checks
 * run through Outcome, which recharges the ship, notes the ability use counts by mode, performs
 * the gesture and sums up the change as a word such as "Click", "Swipe", "tooltip" or "kept". The
 * battle behind Fight is shared by the steps of a test, so a spent charge has to be refilled
 * before the next gesture.
 */
namespace Tests;

/// <summary>The ability buttons over the real scene.</summary>
public sealed class AbilityGestureTests : BattleWindowTest
{
    private const string BUTTON = "BattleHud.AbilityPanel.m_abilities[0]";

    private static Unit Gunship => Fight.Agressor.GetUnit(BattlePos.Front)!;

    [SetUp]
    public void ChargeAGunship()
    {
        Stage("Plumbline@1", "Windlass@40,Tollgate@40,Capstan@40");
        Charge();
    }

    [Test]
    public void ADragHitsTheShipItEndsOnFromTheButtonAndFromTheShip()
    {
        foreach ((string from, int target) in new[] { (BUTTON, 1), ("own:0", 2) })
        {
            // The aimed ship's total is compared with this snapshot, while ship 0 must still stand
            // at zero after both passes.
            long[] before = DamageTaken();
            Dev.Play($"press {from}\nmove enemy:{target}\nsleep 0.2\nrelease");
            Until(() => DamageTaken()[target] > before[target]);
            Assert.That(DamageTaken()[0], Is.Zero, $"the front ship, which is hit without aiming; dragged from {from}");
            Charge();
        }
    }

    [Test]
    public void EachGestureMakesItsCallUnlessALessonAsksForAnother()
    {
        // The same drag onto enemy 1 must fire when a lesson asks for the Left target, and keep
        // the charge when it asks for Right or has drag switched off.
        string drag = $"press {BUTTON}\nmove enemy:1\nsleep 0.2\nrelease";
        (string Script, TutorialLogic.SpecialCases.PredefinedAbility? Asked, string Expected)[] cases =
        [
            ($"press {BUTTON}\nmove enemy:1\nmove {BUTTON}\nrelease", null, "kept"),
            ($"hold {BUTTON} 0.6", null, "tooltip"),
            ($"hold {BUTTON} 0.6", new() { click = false, drag = false }, "tooltip"),
            ($"click {BUTTON}", new() { click = false }, "kept"),
            ($"click {BUTTON}", new() { casterPos = BattlePos.Back }, "kept"),
            (drag, new() { drag = false, targetPos = BattlePos.Left }, "kept"),
            (drag, new() { targetPos = BattlePos.Right }, "kept"),
            (drag, new() { targetPos = BattlePos.Left }, "Swipe"),
            ($"click {BUTTON}", null, "Click"),
        ];
        foreach ((string script, TutorialLogic.SpecialCases.PredefinedAbility? asked, string expected) in cases)
        {
            // The last case sets this to null, so no lesson restricts the two gestures after the
            // loop.
            Me.Tutorial.Special.predefinedAbility = asked;
            Assert.That(Outcome(() => Dev.Play(script)), Is.EqualTo(expected), script);
        }

        // The spotlight of a lesson covers the button, and passes the tap on.
        Assert.That(Outcome(() => Part<AbilityWidget>(BUTTON).obj.Send("OnClick")), Is.EqualTo("Click"));

        // A hand that shakes off the button's upper edge.
        Vector2 edge = UiCamera.ToPixel(Part<Widget>(BUTTON).obj, Part<Widget>(BUTTON).worldCorners[1]) + new Vector2(70, -5);
        // The stroke starts 5 pixels below the corner and ends 25 above it, so it is let go
        // outside the button.
        Assert.That(Outcome(() => Stroke(edge, edge + new Vector2(0, 30))), Is.EqualTo("Click"));
    }

    [Test]
    public void AButtonThatGoesUnderTheFingerEndsItsDragAndOpensNothingLater()
    {
        BattleHud hud = UI.GetWindow<BattleHud>();
        foreach (string script in new[] { $"press {BUTTON}", $"press {BUTTON}\nmove enemy:1" })
        {
            // The 0.6 seconds at the end match the hold that opens the tooltip in the test above,
            // so a press that outlived the hidden button would show up as "tooltip".
            Assert.That(Outcome(() =>
            {
                Dev.Play(script);
                hud.Hide(Window.WindowMode.NotAnimated);
                Dev.Play("release");
                hud.Show();
                Seconds(0.6f);
            }), Is.EqualTo("kept"));
        }
    }

    /// <summary>
    /// Shield damage is added so that a hit which the shield soaks up still counts.
    /// </summary>
    private static long[] DamageTaken() => [.. Fight.Defender.Units.Select(unit => unit.DamageReceived + unit.ShieldDamageReceived)];

    /// <summary>
    /// Charge time is added at each check, until the button and the ship both report ready. The
    /// assertion inside names the cause if the battle has ended meanwhile.
    /// </summary>
    private static void Charge() => Until(() =>
    {
        Gunship.AddChargeTime01(AbilityType.Active, 1);
        Assert.That(Fight.Result, Is.Null);
        return Part<AbilityWidget>(BUTTON).IsActive && Gunship.CanUseActiveAbility(0);
    });

    /// <summary>
    /// With no count risen, the answer is "kept" if the ability is still ready and "lost" if the
    /// charge went without a counted use. A hold that also fired would read "tooltipClick", so it
    /// can't pass for a plain tooltip.
    /// </summary>
    private static string Outcome(Action gesture)
    {
        Player.AbilityUseMode[] modes = [Player.AbilityUseMode.Click, Player.AbilityUseMode.Swipe];
        Charge();
        Dictionary<Player.AbilityUseMode, int> before = modes.ToDictionary(mode => mode, Fight.Agressor.GetAbilityUseCount);
        gesture();
        Seconds(0.3f);
        string used = string.Concat(modes.Where(mode => Fight.Agressor.GetAbilityUseCount(mode) > before[mode]));
        if (IsOpen<ShipTooltipWindow>())
        {
            Assert.That(Time.scale, Is.Zero);
            Play("key Escape");
            return "tooltip" + used;
        }

        // A gesture that used nothing must also have put the aiming cursor away.
        Assert.That(Fight.Agressor.Cursor!.IsAiming && used == "", Is.False, "the cursor is still out");
        return used != "" ? used : Gunship.CanUseActiveAbility(0) ? "kept" : "lost";
    }
}
