using System.Diagnostics;

namespace Tests;

/// <summary>
/// Newcomers who press whatever takes a press, from the first start to the twelfth mission. Between their whims they look for the way on:
/// they follow lights, answer what asks them, and fly to the next mission. None may look in vain, nobody takes a ship out of their fleet,
/// and what they are told of ships and places is so. To every fifth the game ends now and then without having saved.
/// To hunt for traps: <c>NEWCOMERS=1-200 ./test NewcomerTests</c>.
/// </summary>
public sealed class NewcomerTests : GameTest
{
    private const int MISSIONS = 12, MOST_WHIMS = 4, MOST_PLACES = 12, TOLD_PLACES = 40;

    /// <summary>Seconds of play in which somebody who looks for the way on must come to a place that he has not just seen.</summary>
    private const float LONGEST_SEARCH = 30;

    /// <summary>Of each mission. Whoever sees always new places and never wins is led astray too.</summary>
    private const int LONGEST_WAY = 300;

    /// <summary>So much of each wave is fought, which is enough for its lesson to begin.</summary>
    private const float BATTLE_SECONDS = 3;

    /// <summary>The arena's level. After so many missions he has it, for the lessons that wait for it.</summary>
    private const int TAUGHT_LEVEL = 5, TAUGHT_MISSION = 1007;

    private const float STEP = 1 / 30f;

    private static readonly (int Width, int Height)[] s_sizes = [(1920, 1080), (1440, 1080)];

    private readonly List<string> m_way = [];
    private readonly StoryClaims m_claims = new();
    private RandomPlayer m_player = null!;
    private Random m_random = null!;
    private (int Width, int Height) m_size = s_sizes[0];
    private BattleInstance? m_battle;
    private int m_battles;

    private static IEnumerable<int> Seeds
    {
        get
        {
            int[] range = [.. (Environment.GetEnvironmentVariable("NEWCOMERS") ?? "4-5").Split('-').Select(int.Parse)];
            return Enumerable.Range(range[0], range[^1] - range[0] + 1);
        }
    }

    private static MissionData? Next => EpisodeStorage.Instance.OrderedItems.SelectMany(episode => episode!.MainMissions).Take(MISSIONS)
        .Select(MissionData.Get).FirstOrDefault(mission => !IsWon(mission!));

    /// <summary>Nothing that the player could press would do anything: the machine has to catch up.</summary>
    private static bool IsLoading => GameStateTransitionTask.Started > 0 || LoadScreen.Instance.live
        || BattleCore.State == BattleCore.StateType.Starting || RandomPlayer.Windows is [] or [.., SpinnerWindow or ColliderWindow];

    /// <summary>A lesson that holds the fire wants something of the player first.</summary>
    private static bool IsFighting => BattleCore.BattleInstance is { Round: { State: RoundState.Run } round }
        && round.IsEnabled(RoundFeatures.AutoAttacks) && !UI.GetWindow<StoryWindow>().live && !UI.GetWindow<FocusWindow>().live;

    private static HeroDeck Fleet => Me.HeroCollection.CampaignDeck;

    private string Place
    {
        get
        {
            if (BattleCore.BattleInstance is { } battle && battle != m_battle)
            {
                m_battle = battle;
                m_battles++;
            }
            IEnumerable<string> lessons =
                TutorialView.Running.Select(script => $"{script.Type} {Me.Tutorial.GetStage(script.Type)} {script.Stage?.state}, ");
            return $"{string.Concat(lessons)}{OpenWindows}, battle {m_battles}, wave {m_battle?.DefenderIndex}";
        }
    }

    [TestCaseSource(nameof(Seeds))]
    public void NobodyLooksForTheWayOnInVain(int seed)
    {
        SeededRandom.SeedAll(seed);
        Rng.state = (ulong)seed;
        m_random = new Random(seed);
        m_size = s_sizes[seed % s_sizes.Length];
        m_player = new RandomPlayer(seed) { IsCurious = true, Sizes = [m_size] };
        Arrive();

        while (Next is { } mission)
        {
            for (int whims = m_random.Next(MOST_WHIMS + 1); whims > 0 && Next == mission; whims--)
            {
                m_player.Fidget();
                if (seed % 5 == 0 && m_random.Next(4) == 0)
                    Kill();
                LookForTheWayOn(mission, m_random.Next(1, MOST_PLACES));
            }

            LookForTheWayOn(mission);
        }

        Assert.That(RandomPlayer.Errors(Logged), Is.Empty, $"{m_player}");
    }

    protected override void Arrive() => Backend.window.Resize(m_size.Width, m_size.Height);

    private static bool IsWon(MissionData mission) => Me.IsMissionComplete(mission, MissionDifficulty.Normal);

    /// <summary>What only patience brings, he has. Lessons lend what they ask for.</summary>
    private static void Wait()
    {
        if (!Me.Tutorial.IsAnyInProgress())
            Inventory.SetResource(CurrencyType.Stamina, Me.MaxStamina, ignoreCap: true);
        if (Me.Level < TAUGHT_LEVEL && IsWon(MissionData.Get(TAUGHT_MISSION)!))
            Dev.Play($"run level {TAUGHT_LEVEL}");
    }

    /// <param name="mission">The one to win.</param>
    /// <param name="places">After so many he has another whim.</param>
    private void LookForTheWayOn(MissionData mission, int places = int.MaxValue)
    {
        Wait();

        // What he has read already may have changed since by his own doing.
        m_claims.Read();
        HashSet<string> seen = [];
        HeroDeck fleet = Fleet.Clone();
        float search = 0;
        float battle = 0;
        TaskBase player = DelegateTask.Run(TutorialFollower.Win([$"{mission.Id}", $"{int.MaxValue}"]));
        for (var loading = Stopwatch.StartNew(); !player.HasFinished && seen.Count < places;)
        {
            App.Step(STEP);
            if (IsLoading)
            {
                Thread.Sleep(1);
                Assert.That(loading.Elapsed.TotalSeconds, Is.LessThan(PATIENCE), () => Tell("The game loads for ever"));
                continue;
            }

            loading.Restart();
            string place = Place;
            Assert.That(m_claims.Read(), Is.Null, () => Tell("He was told what isn't so"));

            // Who only looks for the way on leaves his fleet alone.
            Assert.That(fleet.FilledPlaces.All(slot => Fleet.Contains(fleet[slot])), () => Tell("A ship was taken out of his fleet"));
            fleet = Fleet.Clone();
            if (m_way.LastOrDefault() != place)
                m_way.Add(place);
            search = seen.Add(place) ? 0 : search + STEP;
            Assert.That(search < LONGEST_SEARCH && seen.Count < LONGEST_WAY, () => Tell($"No way to {mission.Id}"));

            battle = IsFighting ? battle + STEP : 0;
            if (battle > BATTLE_SECONDS)
                BattleEndCommands.SinkWave(BattleCore.BattleInstance!, BattleSide.Defender);
        }

        player.Stop();

        // He may have been pressing something.
        App.Post(() => Backend.input.Set(Key.Mouse0, false));
        Frames(3);
    }

    private string Tell(string fault) =>
        $"{fault}. {TutorialCommands.Describe()}\n{m_player}\nThen he came to\n{string.Join('\n', m_way.TakeLast(TOLD_PLACES))}";
}
