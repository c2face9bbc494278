using System.Globalization;
using static System.FormattableString;

namespace Game.Modes;

/// <summary>
/// <c>--mission ID[:DIFFICULTY] [--headless [--seed N] [--repeat COUNT [--beginner SECONDS | --aimed] | --staged]]</c>, and <c>raid</c>.
/// Missions that still bar the way are first won and paid without a battle, so the fleet is the one that a player would bring.
/// </summary>
public static partial class MissionCommands
{
    private const int ENGINEER = 5;

    private static PlayerData Me => PlayerData.Current;

    /// <summary>
    /// Whether the measured battles are those of somebody who has bought nothing yet, and seldom finds the button of an ability.
    /// </summary>
    private static bool IsBeginner => Switches.Has("beginner");

    /// <summary>Fights a mission on the bare rules, and tells what came of it.</summary>
    /// <param name="trials">Further battles, each with the next seed, that are only counted.</param>
    public static string Fight(MissionData mission, MissionDifficulty difficulty, int seed, int trials = 0)
    {
        SeededRandom.SeedAll(seed);
        Reach(mission, difficulty);
        var before = new RecordSummary(Me);
        Enter(mission, difficulty);
        List<string> lines = [$"seed {seed}", $"mission {mission.Id} {mission.Name}, {difficulty}"];
        string[] statistics = trials > 0 ? [Measure(seed, trials, IsBeginner ? Switches.Number("beginner", 0) : null)] : [];

        SeededRandom.SeedAll(seed);
        HeadlessBattleDriver driver = BareBattle.Start();
        BattleResult result = driver.Finish();
        lines.Add(Invariant($"{result.EndType}, {result.Stars} stars, {driver.Elapsed:F1} s"));
        if (result.Reward is { } reward)
        {
            lines.Add($"reward: {Describe(reward.Items)}; experience {reward.PlayerExperience}, for each ship {reward.Experience}");
            lines.Add($"trophies: {Describe(Me.Trophies.AddAllItemsToInventory())}");
        }
        BareBattle.Leave();
        return string.Join('\n', [.. lines, .. new RecordSummary(Me).ChangesSince(before), .. statistics]);
    }

    /// <summary>Wins what must be won, and gains the levels that are needed, before a mission can be started.</summary>
    public static void Reach(MissionData mission, MissionDifficulty difficulty)
    {
        Win(MissionStorage.Instance.GetPrev(mission), difficulty);
        if (difficulty != MissionDifficulty.Normal)
        {
            Win(MissionData.Get(GameParamsStorage.Player.MissionIdForUnlockHardMode), MissionDifficulty.Normal);
            Win(mission, difficulty - 1);
        }

        // A player gains them by flying missions again, and the fleet learns along and grows.
        MissionDescription description = mission.GetDescription(difficulty);
        while (Me.Level < Math.Min(description.MinPlayerLevel, Me.MaxLevel))
        {
            Me.AddExperience(Math.Max(1, description.Reward.PlayerExperience));
            Me.HeroCollection.GetHeroesForDeck(HeroDeckType.Campaign).ForEach(ship => ship.AddExperience(description.Reward.Experience));
        }

        if (Campaign.ExpectsFullFleet(mission) && Me.HeroCollection.Count < Player.MaxUnits)
        {
            TutorialStorage.Instance.GrantFirstChests(Me.Inventory);
            HeroStorage.Instance.Items.ToList().ForEach(ship => Me.HeroCollection.MakeHero(ship.Id, Me.Inventory));
        }
    }

    [DevSwitch("mission")]
    private static object Open(string[] values)
    {
        (MissionData mission, MissionDifficulty difficulty) = values.FirstOrDefault()?.Split(':') switch
        {
            [var id] => (Find(id), MissionDifficulty.Normal),
            [var id, var name] => (Find(id), Parse<MissionDifficulty>(name)),
            _ => throw new ScriptException("--mission ID[:DIFFICULTY]"),
        };
        if (!App.headless || Switches.Has("staged"))
            return Show(mission, difficulty);

        // The log of every hit would drown the report, and it costs more than the battle.
        InitKzLog.UserLogsEnabled = Switches.Has("verbose");
        AimingHost.StartIfWanted();
        return Fight(mission, difficulty, Switches.Number("seed", Random.Shared.Next(1_000_000)), Switches.Number("repeat", 0));
    }

    [DevCommand("raid")]
    private static string Raid(string[] arguments)
    {
        if (arguments is not [var id, var difficulty, var type])
            throw new ScriptException("raid MISSION DIFFICULTY SingleRaid|MultiRaid");

        var before = new RecordSummary(Me);
        RaidResult result = Campaign.Raid(Find(id), Parse<MissionDifficulty>(difficulty), Parse<RaidType>(type))
            ?? throw new ScriptException("The raid is refused: it takes three stars, tickets, stamina, tries and perhaps a VIP level");
        IEnumerable<string> rounds = result.List.Select(entry => $"round {entry.Round + 1}: {Describe(entry.TotalReward.Items)}");
        return string.Join('\n', [.. rounds, .. new RecordSummary(Me).ChangesSince(before)]);
    }

    private static void Enter(MissionData mission, MissionDifficulty difficulty)
    {
        FillFleet(mission);

        // What a player buys on the way there: stars, modules and their ranks.
        if (!IsBeginner)
            Me.HeroCollection.GetHeroesForDeck(HeroDeckType.Campaign).ForEach(ship => GrowCommand.Grow(ship, Me.Level));
        if (!Campaign.StartMission(mission, difficulty))
            throw new ScriptException($"Mission {mission.Id} is refused on {difficulty}; the log says why");
    }

    private static void Win(MissionData? mission, MissionDifficulty difficulty)
    {
        if (mission == null || Me.IsMissionComplete(mission, difficulty))
            return;

        Reach(mission, difficulty);
        FillFleet(mission);
        if (Campaign.SetMissionParameters(mission, difficulty))
            Campaign.SetMissionComplete(BattleResult.MaxStars);
        Me.Trophies.AddAllItemsToInventory();
        BareBattle.DropPopUps();
    }

    private static void FillFleet(MissionData mission)
    {
        HeroCollection ships = Me.HeroCollection;
        List<HeroInstance> fleet = ships.GetHeroesForDeck(HeroDeckType.Campaign);
        if (Campaign.ExpectsFullFleet(mission))
        {
            // A first healer comes with the fourth place; rarer ships come much later.
            IEnumerable<HeroInstance> others = ships.Heroes.Except(fleet)
                .OrderBy(ship => ship.HeroData?.Role?.Id != ENGINEER).ThenBy(ship => ship.HeroData?.Tier?.Id);
            others.Take(Player.MaxUnits - fleet.Count).ToList().ForEach(ship => ships.CampaignDeck.Add(ship.Id));
        }
    }

    /// <summary>Fights what <see cref="BattleCore"/> holds with one seed after the other, and counts.</summary>
    /// <param name="pause">Seconds between two abilities used by hand; null leaves them to automatic play.</param>
    internal static string Measure(int firstSeed, int count, int? pause)
    {
        List<(BattleEndType End, int Stars, double Seconds)> battles = [];
        for (int seed = firstSeed; battles.Count < count; seed++)
        {
            SeededRandom.SeedAll(seed);
            using BattleRunner runner =
                BattleRunner.Start(BattleCore.Aggressors, BattleCore.Defenders, BattleCore.Type, roundDuration: BareBattle.RoundDuration)!;
            for (SlowHand? hand = pause is { } seconds ? new SlowHand(seconds) : null; hand != null && !runner.IsFinished; runner.Step())
                hand.Play(runner.Battle, runner.Elapsed);
            BattleResult result = runner.Finish();
            battles.Add((result.EndType, result.Stars, runner.Elapsed));
        }

        double won = 100.0 * battles.Count(battle => battle.End == BattleEndType.Victory) / count;
        double average = battles.Average(battle => battle.Seconds);
        double stars = battles.Average(battle => battle.Stars);
        return Invariant($"{count} battles: {won:F0} % won, {average:F1} s and {stars:F2} stars on average");
    }

    private static string Describe(IEnumerable<SecureItemPack> packs) =>
        string.Join(", ", packs.Select(pack => $"{pack.Count} {pack.ItemData?.Name}"));

    private static MissionData Find(string id) =>
        (int.TryParse(id, CultureInfo.InvariantCulture, out int number) ? MissionData.Get(number) : null)
        ?? throw new ScriptException($"There is no mission {id}");

    private static T Parse<T>(string name) where T : struct, Enum =>
        Enum.TryParse(name, ignoreCase: true, out T value) && Enum.IsDefined(value)
        ? value
        : throw new ScriptException($"\"{name}\" is none of {string.Join(", ", Enum.GetNames<T>())}");
}
