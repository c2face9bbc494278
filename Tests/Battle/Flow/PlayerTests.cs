/*
 * Puts a Host of its own into BattleHost.Current and checks what a team asks of it. One test
 * starts many battles and collects the formations seen on each side; the other plays a short
 * script of cursor and battle events and reads back the list of speed changes. The host must be
 * set before the battle is created, since that is when the shuffle takes effect.
 */
namespace Tests;

/// <summary>What a team asks of the world outside the rules: live events, its cursor, slow motion.</summary>
public sealed class PlayerTests : BattleTest
{
    /// <summary>
    /// Two ships on four places can stand in 4 * 3 = 12 ways, so 12 means that each arrangement was
    /// seen and 1 that the formation stayed as written.
    /// </summary>
    [TestCase(BattleType.Arena, BattleSide.Defender, 1, 12)]
    [TestCase(BattleType.Arena, BattleSide.Agressor, 12, 1)]
    [TestCase(BattleType.Custom, BattleSide.Defender, 1, 1, TestName = "only the arena shuffles")]
    public void AShuffleReachesEveryFormationOfItsSide(BattleType type, BattleSide shuffled, int ofAttacker, int ofDefender)
    {
        BattleHost.Current = new Host { Shuffled = shuffled };
        BattleSetup teams = Teams("Tank,Healer", "Tank,Healer");
        HashSet<string>[] formations = [[], []];

        // Chance decides the places, so many battles are needed for all twelve to turn up.
        for (int i = 0; i < 100; i++)
        {
            using BattleRunner runner = BattleRunner.Start(teams.Aggressors, teams.Defenders, type)!;
            foreach (Player team in (Player[])[runner.Battle.Agressor, runner.Battle.Defender])
            {
                formations[(int)team.Side].Add(string.Join(' ', team.Units.Select(unit => unit.Cell!.Position)));
                // After a shuffle the place on the board and the team's own lookup by position
                // must still lead to the same ship.
                Assert.That(team.Units.Select(unit => team.GetUnit(unit.Cell!.Position)), Is.EqualTo(team.Units));
            }
        }

        Assert.That(formations.Select(seen => seen.Count), Is.EqualTo(new[] { ofAttacker, ofDefender }));
    }

    /// <summary>
    /// A repeated show or hide must not be passed on twice. After "leave" the team has let go of
    /// the cursor, so the later show slows nothing.
    /// </summary>
    [TestCase("show show hide hide", 0, ExpectedResult = "slow normal")]
    [TestCase("show hide", RoundFeatures.AgressorAi, ExpectedResult = "", TestName = "on automatic, aiming does not slow the battle")]
    [TestCase("show loss", 0, ExpectedResult = "slow", TestName = "another ship's death leaves the aiming alone")]
    [TestCase("show drop loss", 0, ExpectedResult = "slow normal", TestName = "the death of the aiming ship ends the slow motion")]
    [TestCase("show win", 0, ExpectedResult = "slow normal")]
    [TestCase("show leave show", 0, ExpectedResult = "slow normal")]
    public string AimingSlowsTime(string script, RoundFeatures features)
    {
        var host = new Host();
        BattleHost.Current = host;
        Stage("Dummy,Dummy", "Dummy", features);

        foreach (string step in script.Split(' '))
        {
            Action act = step switch
            {
                "show" => host.Cursor.Show,
                "hide" => host.Cursor.Hide,
                "drop" => () => host.Cursor.IsAiming = false,
                "loss" => () => Kill(Own),
                "win" => () => Kill(Foe),
                _ => Fight.Agressor.OnExitBattle,
            };
            act();
            // Only the win needs time, for the battle to notice that the wave is beaten; the other
            // steps must act at once.
            Pass(step == "win" ? 0.2 : 0);
        }

        return string.Join(' ', host.Speeds);
    }

    private sealed class Host : BattleHost
    {
        public BattleSide? Shuffled { get; init; }
        public Cursor Cursor { get; } = new();
        public List<string> Speeds { get; } = [];

        /// <summary>
        /// With Shuffled left null no side matches and nothing is shuffled.
        /// </summary>
        public override bool IsArenaShuffled(BattleSide side) => side == Shuffled;

        /// <summary>
        /// Only the attacker gets a cursor, so the recorded speeds come from a single team.
        /// </summary>
        public override IBattleCursor? CreateCursor(Player player) => player.Side == BattleSide.Agressor ? Cursor : null;

        public override void StopTime() => Speeds.Add("slow");

        public override void RestoreTime() => Speeds.Add("normal");
    }

    private sealed class Cursor : IBattleCursor
    {
        public event Action? OnCursorShow;
        public event Action? OnCursorHide;

        public bool IsAiming { get; set; }
        public Vector3? AimedPosition => null;
        public Unit? AimedUnit => null;

        public void Show()
        {
            // The flag changes before the event is raised, here and in Hide, so a handler that
            // reads IsAiming sees the new state.
            IsAiming = true;
            OnCursorShow?.Invoke();
        }

        public void Hide()
        {
            IsAiming = false;
            OnCursorHide?.Invoke();
        }

        public void Dispose() { }
    }
}
