using System.Globalization;

namespace Builder;

/// <summary>The campaign's balance sheet: spells a plan out as records of the episode and mission tables.</summary>
/// <param name="growth">What the enemies have by their level.</param>
public sealed class MissionWriter(FleetGrowth growth)
{
    private const int FIRST_STRICT_EPISODE = 1003;
    private const int SILVER = 11490, GOLD = 11456, RAID_TICKET = 11110, SMALL_LOGBOOK = 34741;
    private const int GUNSHIP_ROLE_INDEX = 0, TANK_ROLE_INDEX = 1, ECM_ROLE_INDEX = 2, ENGINEER_ROLE_INDEX = 4;
    private const int LEVELS_OPEN_EARLY = 2;

    /// <summary>By which share of its level a mission is made for a later time on each harder difficulty.</summary>
    private const float LATER = 0.14f;

    private const int SHIP_EXPERIENCE_PER_STAMINA = 5;
    private const int SWIFT_SECONDS = 45, BOSS_SECONDS = 75, SECONDS_FOR_EACH_DIFFICULTY = 15;
    private const int GOLD_FOR_FIRST_WIN = 20, SILVER_FOR_FIRST_WIN = 500, SILVER_FOR_EACH_LEVEL = 20;
    private const int HIGHEST_MODULE_RANK = 15;
    private const float HARDER = 0.1f;

    /// <summary>
    /// How much more than a middling fleet the enemies have, by level: beginners are to win, veterans to be stopped at times.
    /// </summary>
    private static readonly LinearTableFunction s_lead = new()
    {
        list = [new(1, -0.2f), new(5, -0.1f), new(6, 0.05f), new(9, 0.02f), new(11, -0.04f), new(14, 0), new(24, 0.01f)],
    };

    public static string WriteEpisode(EpisodePlan plan)
    {
        // From the last mission back, each node taking the rest of the chain as its first child.
        List<string> chain = [];
        foreach (MissionPlan main in plan.Missions.Where(mission => !mission.IsSide).Reverse())
        {
            chain.AddRange(plan.Missions.Where(side => side.After == main.Id).Select(side => $"{{missionId: {side.Id}}}"));
            chain = [$"{{missionId: {main.Id}, next: [{string.Join(", ", chain)}]}}"];
        }

        return $"""
            - id: {plan.Id}
              mapScene: {plan.Map}
              smallIcon: missions/{plan.Picture}
              mineUnlockMissionId: {plan.Mine}
              root.next: [{string.Concat(chain)}]
            """;
    }

    public string WriteMission(MissionPlan mission) => $"""
        - id: {mission.Id}
          episodeId: {mission.Episode.Id}
          battleSceneId: {mission.Scene}
          bossMission: {(mission.Task == MissionTask.Boss ? "true" : "false")}
          dialogOnBriefing: {mission.Briefing}
          dialogOnVictory: {mission.Victory}
          hintId: {mission.Intel}
          descriptions:
        {string.Join('\n', MissionData.Difficulties.Select(difficulty => WriteDescription(mission, difficulty)))}
        """;

    private string WriteDescription(MissionPlan mission, MissionDifficulty difficulty)
    {
        int step = (int)difficulty, level = GetLevel(mission, step);
        int stamina = 6 + 2 * step;

        // Whoever repeats harder missions for their equipment must still be able to pay for its modules.
        int silver = (20 + 8 * mission.Level) * (2 + step) / 2;
        int firstWin = (mission.IsSide || mission.Task == MissionTask.Boss ? 2 : 1) * (1 + step);

        // No gift of its hour is worth as much as the first victory.
        int firstGold = GOLD_FOR_FIRST_WIN * firstWin, firstSilver = (SILVER_FOR_FIRST_WIN + SILVER_FOR_EACH_LEVEL * level) * firstWin;
        string money = step == 0 ? $"({SILVER}, {firstSilver}, {firstSilver}), ({GOLD}, {firstGold}, {firstGold}), " : "";
        string title = mission.Task == MissionTask.Boss && step == 0 && mission.Episode.Title != -1
            ? $", ({mission.Episode.Title}, 1, 1)" : "";
        (string Kind, string State)[] stars =
            [("Win", "$type: WinConditionState"), GetSecondStar(mission, step), GetThirdStar(mission, step)];
        return $$"""
                - difficulty: {{difficulty}}
                  staminaCost: {{stamina}}
                  minPlayerLevel: {{Math.Max(level - LEVELS_OPEN_EARLY, 1)}}
                  playerLevel: {{level}}
                  playerMLevel: {{growth.GetModuleLevel(level)}}
                  armies: [{{string.Join(", ", mission.Waves.Select(wave => WriteWave(mission, wave, step)))}}]
                  starsConditions:
                    starConditions: [{{string.Join(", ", stars.Select(star => $"{{{star.State}}}"))}}]
                    conditionTypes: [{{string.Join(", ", stars.Select(star => star.Kind))}}]
                  reward:
                    playerExperience: {{stamina}}
                    experience: {{stamina * SHIP_EXPERIENCE_PER_STAMINA}}
                    items.items: [({{SILVER}}, {{silver}}, {{silver}})]
                    raidItems.items: [({{SMALL_LOGBOOK}}, 1, {{1 + step}})]
                    trophyItems: {{WriteTrophies(mission, difficulty)}}
                    firstTimeNotRadarTrophies.items: [{{money}}({{RAID_TICKET}}, {{firstWin}}, {{firstWin}}){{title}}]
            """;
    }

    private static int GetLevel(MissionPlan mission, int step) => (int)MathF.Round(mission.Level * (1 + LATER * step));

    // What a fleet has when the mission opens, and the lead. Each harder difficulty adds to it.
    private string WriteWave(MissionPlan mission, int[] ships, int step)
    {
        int level = GetLevel(mission, step), opening = Math.Max(level - LEVELS_OPEN_EARLY, 1);
        int modules = growth.GetModuleLevel(opening), rank = growth.GetModuleRank(opening);
        float stars = growth.GetStars(opening);

        float lead = s_lead.Evaluate(level) + (mission.Task == MissionTask.Boss ? mission.Episode.BossLead / 100f : 0);

        // A mission's own lead fades where everything is stronger.
        lead += mission.Lead / 100f * (1 - step / 3f);

        // A module level is a tenth of the base values, so the whole has as many tenths as this.
        float tenths = 10 + (level - 1) + 5 * (stars - 1) + (modules - 1) + (rank - 1);
        modules = Math.Max(modules + (int)MathF.Round(tenths * lead), 1) + (int)MathF.Round(tenths * step * HARDER);

        // No module rises above its ship's level. What is left goes into the ranks of modules, and then into levels of ship and modules
        // alike.
        int rest = Math.Max(modules - level, 0);
        int ranks = Math.Min(rest, HIGHEST_MODULE_RANK - rank);
        int levels = (rest - ranks + 1) / 2;
        modules += levels - rest;
        level += levels;
        rank += ranks;
        string growing = string.Create(
            CultureInfo.InvariantCulture, $"level: {level}, rank: {stars}, moduleLevel: {modules}, moduleRank: {rank}");
        if (step == 0 && mission.Gentle > 0)
        {
            string power = (1 - mission.Gentle / 100f).ToString(CultureInfo.InvariantCulture);
            growing += $", powerScaleInfo: {{autoAbilityPowerCoefficient: {power}, activeAbilityPowerCoefficient: {power}}}";
        }

        return $"{{units: [{string.Join(", ", ships.Select(id => $"{{id: {id}, {growing}}}"))}]}}";
    }

    // A side mission is fought once, so its hardest difficulty pays equipment; blueprints are for missions that can be repeated.
    private static string WriteTrophies(MissionPlan mission, MissionDifficulty difficulty)
    {
        if (difficulty == MissionDifficulty.Normal)
            return $"{{items: [{WriteDrops(mission, 100)}, ({SMALL_LOGBOOK}, 1, 1, 40)]}}";

        int ship = difficulty == MissionDifficulty.Hard ? mission.Hard : mission.Veteran;
        string blueprint = ship == -1 ? "" : $", ({ship}, 1, {(int)difficulty}, 16)";
        return $"{{dropType: Weight, items: [{WriteDrops(mission, 60)}, ({SMALL_LOGBOOK}, 1, 2, 24){blueprint}]}}";
    }

    /// <summary>Its pieces of equipment, which share a chance in percent.</summary>
    private static string WriteDrops(MissionPlan mission, int chance) =>
        string.Join(", ", mission.Drops.Select(id => $"({id}, 1, 1, {chance / mission.Drops.Length})"));

    private static (string, string) GetSecondStar(MissionPlan mission, int step) => mission.Task == MissionTask.Boss
        ? WinWithin(BOSS_SECONDS, step)
        : LoseAtMost(mission.Episode.Id < FIRST_STRICT_EPISODE ? 2 : 1);

    private static (string, string) GetThirdStar(MissionPlan mission, int step) => mission switch
    {
        // The harder difficulties of a side mission ask for speed. It is won only once, and whoever has just enough for that can't do
        // without a ship as well.
        { IsSide: true } when step > 0 => WinWithin(SWIFT_SECONDS, step),

        // The strongest bosses take somebody with them.
        { Task: MissionTask.Boss } when step > 0 => LoseAtMost(1),
        _ => GetTask(mission.Task),
    };

    private static (string, string) GetTask(MissionTask task) => task switch
    {
        MissionTask.ThreeShips => ("ShipsCount", "$type: ShipCountConditionState, count: 3"),
        MissionTask.NoEngineer => BringNo(ENGINEER_ROLE_INDEX),
        MissionTask.NoTank => BringNo(TANK_ROLE_INDEX),
        MissionTask.NoGunship => BringNo(GUNSHIP_ROLE_INDEX),
        MissionTask.Gunships => BringOnly(GUNSHIP_ROLE_INDEX),
        MissionTask.EcmShips => BringOnly(ECM_ROLE_INDEX),
        MissionTask.NoActive => ("DontUseActiveAbility", "$type: DontUseActiveAbilityConditionState"),
        MissionTask.Swift => WinWithin(SWIFT_SECONDS, step: 0),
        _ => LoseAtMost(0),
    };

    private static (string, string) BringNo(int role) => ("DontUseShipType", $"$type: DontUseShipTypeConditionState, roleIdx: {role}");

    private static (string, string) BringOnly(int role) => ("UseShipType", $"$type: UseShipTypeConditionState, roleIdx: {role}");

    private static (string, string) WinWithin(int seconds, int step) =>
        ("Time", $"$type: TimeConditionState, time: {seconds + SECONDS_FOR_EACH_DIFFICULTY * step}");

    private static (string, string) LoseAtMost(int ships) => ("Default", $"$type: DefaultConditionState, deadUnits: {ships}");
}
