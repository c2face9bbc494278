namespace Tests;

/// <summary>Base of tests that need a battle. <see cref="Stage"/> gives one in which nothing happens until the test says so.</summary>
public abstract class BattleTest : EngineTest
{
    private BattleRunner? m_runner;

    protected BattleRunner Runner => m_runner!;
    protected BattleInstance Fight => Runner.Battle;

    /// <summary>The attacker's front ship.</summary>
    protected Unit Own => Ship(BattleSide.Agressor, BattlePos.Front);

    /// <summary>The defender's front ship.</summary>
    protected Unit Foe => Ship(BattleSide.Defender, BattlePos.Front);

    [SetUp]
    public void InstallFleets()
    {
        // A line for every hit would cost more than the battles, and these ships have no texts to load.
        InitKzLog.UserLogsEnabled = false;
        KzLog.Set(KzLog.Type.Warning, text => Logged.Add((LogKind.Warning, $"{text}")));
        KzLog.Set(KzLog.Type.Error, text => Logged.Add((LogKind.Error, $"{text}")));

        Fleets.Install();
        SeededRandom.SeedAll(1);
        BattleHost.Current = new BattleHost();
    }

    [TearDown]
    public void EndBattle()
    {
        int failures = m_runner?.Battle.FailureCount ?? 0;
        m_runner?.Dispose();
        m_runner = null;
        BattleHost.Current = new BattleHost();
        Assert.That(failures, Is.Zero, () => string.Join('\n', TakeLogged(LogKind.Error)));
    }

    /// <summary>Teams of level 1, written as on the command line.</summary>
    protected static BattleSetup Teams(string attackers, string defenders)
    {
        static string AtLevelOne(string side) => System.Text.RegularExpressions.Regex.Replace(side, @"\w+", "$0@1");

        return BattleSetup.Parse(AtLevelOne(attackers), AtLevelOne(defenders));
    }

    protected static DamageOut Hit(Unit target, double damage, Unit? caster = null) =>
        target.Damage(new DamageIn(caster, target, UnitActionCause.ActiveAbility, AbilityType.Active, 0) { Damage = damage });

    protected static void Kill(Unit target, Unit? caster = null) => Hit(target, 1e12, caster);

    /// <summary>Health and shield lost so far.</summary>
    protected static long Lost(Unit unit) => unit.DamageReceived + unit.ShieldDamageReceived;

    /// <summary>Starts a battle and steps into its first round, with only the given features on.</summary>
    protected void Stage(
        string attackers, string defenders, RoundFeatures features = 0,
        BattleType type = BattleType.Custom, Action<BattleInstance>? adjust = null) =>
        Stage(Teams(attackers, defenders), features, type, adjust);

    protected void Stage(
        BattleSetup teams, RoundFeatures features = 0, BattleType type = BattleType.Custom, Action<BattleInstance>? adjust = null)
    {
        m_runner = BattleRunner.Start(teams.Aggressors, teams.Defenders, type, adjust);
        Fight.Round.SetEnabled(RoundFeatures.AllEnabled, false);
        Fight.Round.SetEnabled(features, true);
        StepUntil(() => Fight.Round.State == RoundState.Run);
    }

    protected Unit Ship(BattleSide side, BattlePos position) => Fight.Battlefield.GetCell(side, position).Unit!;

    protected Unit Ally(BattlePos position) => Ship(BattleSide.Agressor, position);

    protected Unit Enemy(BattlePos position) => Ship(BattleSide.Defender, position);

    protected void Pass(double seconds)
    {
        for (int i = 0; i < Math.Round(seconds / BattleRunner.STEP); i++)
            Runner.Step();
    }

    /// <summary>Steps until the condition holds and answers the battle seconds that took.</summary>
    protected double StepUntil(
        Func<bool> condition, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "")
    {
        double start = Runner.Elapsed;
        while (!condition())
        {
            if (Runner.Elapsed - start > 200)
                Assert.Fail($"Never happened: {what}");

            Runner.Step();
        }

        return Runner.Elapsed - start;
    }

    /// <summary>Queues an active ability that is made on the spot.</summary>
    protected UseAbility Begin(Unit caster, params AbilityActionSequence[] sequences)
    {
        var use = new UseAbility(Fight.Round, caster, new ActiveAbility(Fleets.AddLentAbility(0, sequences).Id, null, 0, null), 0);
        Fight.PushAction(use);
        return use;
    }

    /// <summary>Uses such an ability to its end.</summary>
    protected void Cast(Unit caster, params AbilityActionSequence[] sequences)
    {
        UseAbility use = Begin(caster, sequences);
        StepUntil(() => use.IsDone || Fight.Round.State != RoundState.Run);
    }

    protected void Give(Unit unit, ConditionType type, double seconds = 60, string value = "0") =>
        Cast(unit, Fleets.OnSelf(Fleets.Condition(type, seconds, value)));
}
