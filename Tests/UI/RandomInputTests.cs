using System.Text.RegularExpressions;

namespace Tests;

/// <summary>
/// Whatever a player does, the game logs no error and comes to rest in a state from which it can be played on.
/// A seed always plays the same game; to hunt for faults, try a few hundred others.
/// </summary>
public sealed class RandomInputTests : UITest
{
    private const int ROUNDS = 10;

    /// <summary>A key in brackets that is no symbol, or a place for a value that was never filled.</summary>
    private static readonly Regex s_missingText = new(@"\[(?!Symbol_)[A-Z]\w*_\w+\]|\{\d\}");

    private static bool IsChanging => GameStateTransitionTask.Started > 0 || BattleCore.State == BattleCore.StateType.Starting;

    [TestCase(23, 2009, GameState.Campaign_EpisodeMap)]
    [TestCase(52, 8496, GameState.Lobby)]
    public void TheGameStaysPlayable(int seed, int mission, GameState start)
    {
        SeededRandom.SeedAll(seed);
        Rng.state = (ulong)seed;
        PlayerStart.Begin();
        MissionCommands.Reach(MissionData.Get(mission)!, MissionDifficulty.Normal);
        Enter(start);

        var player = new RandomPlayer(seed);
        for (int round = 0; round < ROUNDS; round++)
        {
            player.Fidget();
            float fastest = ComeToRest();
            Assert.That(Faults(fastest).ToList(), Is.Empty, $"{player}\nOpen: {OpenWindows}");
        }
    }

    /// <summary>
    /// A player who has seen most of the game roams through all of its pages, while the server dies and comes back, days pass and his
    /// record is replaced. After each round he finds back to the lobby.
    /// </summary>
    [TestCase(31)]
    [TestCase(40)]
    public void EveryPageLeadsBackToTheLobby(int seed)
    {
        SeededRandom.SeedAll(seed);
        Rng.state = (ulong)seed;
        TaskBase start = new GameCore.InitGameTask(GameCore.Instance!).Run();
        Until(() => start.HasFinished);
        Dev.Play("run start-as veteran");
        Logged.Clear();

        var player = new RandomPlayer(seed) { HasServer = true };
        for (int round = 0; round < ROUNDS; round++)
        {
            player.OpenAnyPage();
            player.Fidget();
            float fastest = ComeToRest();
            Assert.That(Faults(fastest).ToList(), Is.Empty, $"{player}\nOpen: {OpenWindows}");
            Assert.That(player.GoHome(), $"There is no way back to the lobby.\n{player}\nOpen: {OpenWindows}");
            Assert.That(NegativeCounts(), Is.Empty, $"{player}");
        }
    }

    private static IEnumerable<string> NegativeCounts() => PlayerData.Current.Inventory.GetItems()
        .Where(item => PlayerData.Current.Inventory.GetCount(item) < 0)
        .Select(item => $"{item}");

    /// <summary>Returns the highest time scale meanwhile, because a battle slows down now and then by itself.</summary>
    private static float ComeToRest()
    {
        float fastest = 0;
        for (int tenths = 0; tenths < 30 || (tenths < 200 && (IsChanging || RandomPlayer.Windows is [])); tenths++)
        {
            RandomPlayer.Pass(0.1f);
            fastest = Math.Max(fastest, Time.scale);
        }

        RandomPlayer.Pass(0.5f);
        return fastest;
    }

    private IEnumerable<string> Faults(float fastest)
    {
        List<Window> open = RandomPlayer.Windows;
        bool isInBattle = GameCore.Instance!.GameState == GameState.Battle;
        bool isPaused = open.Any(window => window is BattleMenuWindow);
        (bool Holds, string Fault)[] checks =
        [
            (IsChanging, "a change of state never ends"),
            (open is [] || UI.GetWindow<FadeWindow>() is { obj.active: true, Alpha: > 0.3f }, "the screen stays dark"),
            (isPaused && Time.scale != 0, "time runs under the pause menu"),
            (isPaused && !open.Any(window => window is BattleHud), "the pause menu has outlived its battle"),
            (!isPaused && fastest < 1 && !open.Any(window => window.name.Contains("Tooltip")), "time stays slow"),
            (BattleCore.BattleInstance?.Agressor.Cursor is CursorManager { IsAiming: true }, "the aim stays after the pointer has let go"),
            (!isInBattle && (Time.scale != 1 || BattleCore.State != BattleCore.StateType.Idle), "a battle has left its state behind"),
            (!isInBattle && open.Any(window => window is BattleHud or DebriefingWindow), "a battle has left a window behind"),
            (isInBattle
                && open.Any(window => window is LobbyWindow or OptionsWindow or Gallery or DeckWindow), "a page lies over the battle"),
        ];

        return checks.Where(check => check.Holds).Select(check => check.Fault).Concat(MissingTexts(open))
            .Concat(RandomPlayer.Errors(Logged));
    }

    private static IEnumerable<string> MissingTexts(List<Window> open) => open.SelectMany(window => window.All<Label>())
        .Where(label => s_missingText.IsMatch(label.text ?? ""))
        .Select(label => $"a text is missing: {label.text}");
}
