/*
 * Presses and drags with the pointer on a ship of either side, in a battle entered with the
 * interface, and checks the tooltip, the aim and the time scale. The setup places one ship on each
 * side and fills the own ship's active ability, so a drag has something to aim.
 */
namespace Tests;

/// <summary>The pointer on the ships themselves, with the interface over them.</summary>
public sealed class ShipGestureTests : UITest
{
    private static BattleInstance Fight => ArenaMain.Current!.Instance!;

    [SetUp]
    public void EnterBattle()
    {
        var teams = BattleSetup.Parse("Plumbline", "Snag");
        SettingsForBattleType options = LocalSettings.Instance.GetSettings(BattleType.Custom);
        options.AutoBattle = false;
        options.FastBattle = true;
        ArenaMain.AutoAttackEnabled = false;
        BattleCore.Enter(teams.Aggressors, teams.Defenders, BattleType.Custom);
        Enter(GameState.Battle);
        Fight.Agressor.Units[0].AddChargeTime01(AbilityType.Active, 1);
        Frames(2);
    }

    [Test]
    public void AShortPressOpensTheTooltip([Values] BattleSide side)
    {
        Stroke(PixelOf(side));
        Settle();
        // Time stands still while the tooltip is open, for a ship of either side.
        Assert.That((OpenWindows.Contains(nameof(ShipTooltipWindow)), Time.scale), Is.EqualTo((true, 0f)));
    }

    [TestCase(BattleSide.Agressor, true)]
    [TestCase(BattleSide.Defender, false)]
    public void ADragAimsOnlyFromAnOwnShipAndEndsAlsoOverTheInterface(BattleSide side, bool aims)
    {
        Pointer.Press(PixelOf(side));
        Pointer.MoveBy(100);
        Frames(3);
        // One flag serves both checks, because time slows exactly when the drag aims.
        Assert.That((Fight.Agressor.Cursor!.IsAiming, Time.scale < 1), Is.EqualTo((aims, aims)));

        Pointer.MoveTo(new Vector2(Screen.width - 92, Screen.height - 64));
        // Makes sure that the release really happens over the interface.
        Assert.That(UiCamera.pointerOverUi, Is.True);
        Pointer.Release();
        Seconds(2);
        // The scale returns to 2, not 1, because the setup chose the fast battle.
        Assert.That((Fight.Agressor.Cursor.IsAiming, Time.scale), Is.EqualTo((false, 2f)));
    }

    /// <summary>
    /// Worked out at each call from where the ship is at that moment.
    /// </summary>
    private static Vector2 PixelOf(BattleSide side) => Camera.main!.WorldToScreen(Fight.GetPlayer(side).Units[0].GetWorldPosition()).XY();
}
