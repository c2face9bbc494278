namespace Tests;

/// <summary>The real content and the real battle scene, without the interface.</summary>
public abstract class SceneTest : RealContentTest
{
    protected static ArenaMain Driver => ArenaMain.Current!;
    protected static BattleInstance Fight => Driver.Instance!;
    protected static BattleCamera Rig => CameraManager.Instance.BattleCamera!;

    [SetUp]
    public void OpenScene()
    {
        SeededRandom.SeedAll(1);
        Wait loading = BattleScene.Open();
        Until(() => !loading.waiting);
    }

    [TearDown]
    public void EndBattle() => EngineObject.DestroyNow(ArenaMain.Current?.obj);

    protected static Ship Own(BattlePos position = BattlePos.Front) => (Ship)Fight.Agressor.GetUnitAt(position)!;

    protected static Ship Foe(BattlePos position = BattlePos.Front) => (Ship)Fight.Defender.GetUnitAt(position)!;

    protected static void Kill(Unit unit) =>
        unit.Damage(new DamageIn(null, unit, UnitActionCause.Default, AbilityType.Active, 0) { Damage = 1e12 });

    /// <summary>Enters a battle and waits until the screen may be uncovered.</summary>
    protected static void Enter(string attackers, string defenders)
    {
        var teams = BattleSetup.Parse(attackers, defenders);
        LocalSettings.Instance.GetSettings(BattleType.Custom).AutoBattle = false;
        BattleCore.Enter(teams.Aggressors, teams.Defenders, BattleType.Custom);
        BattleCore.Start();
        Until(() => Driver.StartTransitionState == ArenaMain.StartState.Started);
    }

    /// <summary>A running battle at normal speed, without intro, in which nobody does anything unasked.</summary>
    protected static void Stage(string attackers, string defenders)
    {
        ArenaMain.AutoAttackEnabled = false;
        ArenaMain.DefenderAiEnabled = false;
        ArenaMain.PassiveAttackEnabled = false;
        LocalSettings.Instance.GetSettings(BattleType.Custom).FastBattle = true;
        Enter(attackers, defenders);
        Driver.FastBattleEnabled = false;
        Until(() => Fight.Round.State == RoundState.Run);
    }

    /// <summary>Runs frames until something is true, and answers the real seconds that took.</summary>
    protected static double SecondsUntil(Func<bool> condition)
    {
        double start = Time.real;
        while (!condition())
        {
            Assert.That(Time.real - start, Is.LessThan(60), "It never happened");
            Frames();
        }

        return Time.real - start;
    }

    protected static void Cast(Ship ship)
    {
        ship.AddChargeTime01(AbilityType.Active, 1);
        ship.Player!.UseAbility(ship.Cell!.Position, withPrepare: true, 0);
    }
}
