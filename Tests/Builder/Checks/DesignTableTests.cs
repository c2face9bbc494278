/*
 * Builds a tiny world of table sources, loads it beside a few of the game's own tables, and tests
 * both the loaded data and the reports of the content checks. World gives a sound set as a
 * dictionary from path to text, which a test may alter before it hands it on. Load puts it into
 * the static storages, and Check also runs the checks and returns their lines. As the storages and
 * the language are shared by the whole process, CloseTheWorld has to clear them after each test.
 */
using System.Text.RegularExpressions;
using Builder;

namespace Tests;

/// <summary>Units, abilities and the campaign on their way from table sources, with the game's own growth tables and star texts.</summary>
public sealed class DesignTableTests : EngineTest
{
    /// <summary>
    /// Marks a table line that must be reported. What follows is a part of the expected message,
    /// and "; " separates several for one line.
    /// </summary>
    private const string MARK = "# breach: ";

    /// <summary>
    /// Load compares these with Contains, so one entry can take in a single table or a whole
    /// folder.
    /// </summary>
    private static readonly string[] s_ownSources = ["hero_data/growth", "hero_data/classification", "game_params/factory", "common/stars"];

    private static readonly IContentCheck[] s_checks =
    [
        new UnitAbilitiesCheck(), new ModulesCheck(), new GrowthTablesCheck(), new ClassificationCheck(), new SpecialMobsCheck(),
        new DestroyerWavesCheck(), new DestroyerOffersCheck(), new LevelCostsCheck(), new SequencesCheck(), new FormulasCheck(),
        new ActionConditionsCheck(), new ModifierLevelsCheck(), new ModifierTreesCheck(), new MissionTreesCheck(), new MissionsCheck(),
        new ActiveEpisodesCheck(),
    ];

    [TearDown]
    public void CloseTheWorld()
    {
        // The star test leaves the last active language set, so English is restored here. The
        // texts are refreshed last, once the localization bundle is gone.
        TextStorage.Language = Language.English;
        BundleManager.Instance.Unload(BundleType.GameData, unloadAllLoadedObjects: true);
        BundleManager.Instance.Unload(BundleType.Localization, unloadAllLoadedObjects: true);
        TextStorage.RefreshData();
    }

    [Test]
    public void ASoundWorldPassesAndGivesTheBalanceSheet()
    {
        // This call also loads the world that Describe reads below, so it must come first.
        Assert.That(Check(World()), Is.Empty);
        // These are regular expressions: " +" stands for one or more spaces, not for a plus sign,
        // and "$" holds Power to the end of the text.
        Assert.That(UnitCommands.Describe("15658 50 4 50 9".Split(' ')), Does.Match("MaxHealth +22,270\n").And.Match("Power +6,150$"));
        Assert.That(UnitCommands.Describe("15658 50 4 50 9 10".Split(' ')), Does.Match("MaxHealth +30,498\n"));
    }

    [Test]
    public void ChangedSourcesShowAfterAReload()
    {
        // Looks everything up anew at each call, so an object kept from the first load would show
        // up as an old value.
        static (float, int, int) Seen() => (
            HeroData.Get(15658)!.GetParam(UnitParam.Health, 0, 1, 1, 10, 0, 0, null),
            MissionData.Get(1001)!.GetDescription(MissionDifficulty.Hard).Armies[0].Units[0].Id,
            AbilityModifierTree.GetForAbility(1001)!.Nodes[0].Nodes.Count);

        Dictionary<string, string> world = World();
        Load(world);
        (float health, int enemy, int children) = Seen();

        world["data/hero_data/ships.table"] = world["data/hero_data/ships.table"].Replace("1700", "3400");
        // Only the units in the armies are written with braces, so the mission's own "- id: 1001"
        // stays as it is.
        world["data/mission_data.table"] = world["data/mission_data.table"].Replace("{id: 1001}", "{id: 15658}");
        world["data/ability_modifier_tree_data.table"] = "- {id: 1001, abilityId: 1001, nodes: [{abilityModifierId: 1001}]}";
        Load(world);
        Assert.That((enemy, children), Is.EqualTo((1001, 1)));
        // Doubling healthBase from 1700 to 3400 must double the health, and the new tree has no
        // node below its first, hence 0 children instead of 1.
        Assert.That(Seen(), Is.EqualTo((2 * health, 15658, 0)));
    }

    [Test]
    public void TheLongestEpisodeIsReadWhole()
    {
        Dictionary<string, string> world = World();
        // The chain is built from the inside out. The ids run backwards from 8020, each wrapping
        // what was made so far, so 8001 ends up outermost and the missions read 8001 to 8020 from
        // the root.
        string chain = Enumerable.Range(8001, 20).Reverse().Aggregate("", (next, id) => $"{{missionId: {id}, next: [{next}]}}");
        world["data/episode_data/long.table"] = $"- id: 1008\n  root.next: [{chain}]";
        Load(world);
        Assert.That(EpisodeData.Get(1008)!.MainMissions, Is.EqualTo(Enumerable.Range(8001, 20)));
    }

    [Test]
    public void StarsAreDescribedWithTheirNumbersInEveryLanguage()
    {
        Load(World());
        StarsConditionData standard = new MissionDescription(MissionDifficulty.Normal).StarsCondition;
        var tasks = new StarsConditionData(
            [new TimeConditionState(75), new DontUseShipTypeConditionState(), new DontUseActiveAbilityConditionState()],
            [ConditionTypes.Time, ConditionTypes.DontUseShipType, ConditionTypes.DontUseActiveAbility]);
        static IEnumerable<string> Describe(StarsConditionData stars) =>
            Enumerable.Range(0, 3).Select(star => StarsConditionData.GetStarDescription(stars, star));

        List<string> all = [];
        foreach (Language language in TextStorage.ActiveLanguages)
        {
            TextStorage.Language = language;
            string[] texts = [.. Describe(standard), .. Describe(tasks)];
            // Takes the first run of digits or opening brackets in each text. "2" and "75" must be
            // filled in, and a placeholder left as "{0}" or "[Key]" would give "{0" or "[" and
            // fail.
            Assert.That(texts.Select(text => Regex.Match(text, @"[\d\[{]+").Value), Is.EqualTo(new[] { "", "2", "", "75", "", "" }));
            all.AddRange(texts);
        }

        // Unique across the languages too, so a text that is the same in two of them fails as well
        // as two equal stars.
        Assert.That(all, Is.Unique);
    }

    [Test]
    public void EveryPlantedBreachIsReportedAtItsLine()
    {
        Dictionary<string, string> world = World();
        // Ship 11005 bears no mark. It owns abilities 1101 to 1106, so that those are reported for
        // their own faults only, while 1107 is left without a ship on purpose.
        world["data/hero_data/x.table"] = """
            - {$like: 15658, id: 11001, autoAbilities: []}  # breach: need an entry each
            - {$like: 15658, id: 11002, passiveAbilities: 7777}  # breach: no passive ability 7777
            - {$like: 15658, id: 11003, activeModuleId: 11001}  # breach: no active module 11001
            - {$like: 15658, id: 11004, tierId: 0}  # breach: 0 names nothing
            - {$like: 15658, id: 11005, activeAbilities: 1101 1102 1103 1104 1105 1106}
            """;
        // ships.table sets phantomMobId to 1001, and the report must name the 1234 given here.
        world["data/hero_data/z.table"] = """
            constants:  # breach: m_phantomMobId 1234
              phantomMobId: 1234
              rankUpgrades: {blueprints: 1} {blueprints: 1 2}  # breach: m_rankUpgrades needs 5 slots
            """;
        // The last row is sound and must stay unreported: two costs suit maxLevel 2, whereas the
        // same two are too few for maxLevel 3.
        world["data/game_params/z.table"] = """
            ships.upgradeData.configs: {level: 5} {level: 1}  # breach: must ascend by level
            destroyer.destroyerUpgradeData: {maxLevel: 3, costs: 1 2}  # breach: m_costs of the destroyer has 2
            destroyer.destroyerShipsUpgradeData: {maxLevel: 2, costs: 1 2}
            """;
        // The maxRank of 1 comes from World's own module table, so a module without ranks has 0 of
        // 1.
        world["data/modules/auto_module_data/x.table"] = "- id: 11002  # breach: 0 of 1 ranks";
        world["data/destroyer_data.table"] = """
            constants:  # breach: m_waves has 1 of 2; waveExpressions has 1; m_cycleSize; the passive pool has 0; no army 3
              waveCount: 2
              armiesPool: 3
              cycleSize: 0
              waves: [{upgrades: PassiveAbility}]
              baseRewards.waveExpressions: 1
            - {id: 15658, roleId: 1, tierId: 1, factionId: 1}  # breach: a hero has the id; differs from m_defaultRank
            """;
        world["data/crew_data.table"] = """
            constants: {maxLevel: 2, rank1.costConfigs: [{time: 0}]}  # breach: crew rank 1 has 1 entries; m_time
            - id: 1001
            """;
        // An ability that spans several lines is reported at the line with its id, which is why
        // the marks of 1106 stand there and not beside the conditions.
        world["data/ability_data/x.table"] = """
            - {id: 1101, actionSequences: []}  # breach: m_actionSequences is empty
            - {id: 1102, cursorReferenceIndex: 1}  # breach: m_cursorReferenceIndex 1
            - {id: 1103, actionSequences: [{actions: [{expression: [atk]**2}]}]}  # breach: can't be read
            - {id: 1104, actionSequences: [{actions: [{type: Heal, expression: 500}]}]}  # breach: does not grow
            - {id: 1105, actionSequences: [{chance: chance(5)}]}  # breach: calls chance()
            - id: 1106  # breach: HasTag reads 1; RandomEqual must not be 0
              actionSequences:
                - actions:
                    - expression: [atk]
                      conditions: (IfTarget, HasTag) (IfAbility, RandomEqual, 0 1)
            - id: 1107  # breach: no ship has this ability
            """;
        world["data/ability_modifier_data/x.table"] = "- {id: 1002, maxLevel: 2}  # breach: need 2 entries each";
        // World's tree 1001 already belongs to ability 1001, which makes tree 1002 a second one.
        world["data/ability_modifier_tree_data/x.table"] = """
            - {id: 1002, abilityType: Passive, abilityId: 1001}  # breach: has a tree already
            - {id: 1003, abilityId: 1102, nodes: [{abilityModifierId: 1001, nodes: [{abilityModifierId: 4}]}]}  # breach: no modifier 4
            """;
        // Replaces World's episode table instead of adding to it. Two active episodes are asked
        // for while orderedEpisodes names one, and mission 1001 stands in two episodes.
        world["data/episode_data.table"] = """
            constants.activeEpisodesCount: 2  # breach: m_activeEpisodesCount 2
            orderedEpisodes: 1001
            - {id: 1001, root.next: [{missionId: 1001}]}
            - {id: 1002, root.next: [{missionId: 1001}, {missionId: 2001}]}  # breach: exactly one child; in another episode too
            - {id: 1003, root.next: [{missionId: 3501}]}  # breach: no mission 3501; is a first child
            """;
        // Mission 1003 copies 1001 and overrides its descriptions by index, so index 0 is reported
        // as Normal and index 1 as Hard. The name is not copied, because it is a text whose key
        // holds the mission's id.
        world["data/mission_data/x.table"] = """
            - {id: 1002, descriptions: [], dialogOnVictory: 5, hintId: 6}  # breach: must be Normal; has no name; no dialog 5; no hint 6
            - $like: 1001  # breach: has no name; Normal: 0 waves; Hard: there is no unit 4; ship name; m_roleIdx; no item 9
              id: 1003
              descriptions[0].armies: []
              descriptions[1].armies: [{units: [{id: 4}]}]
              descriptions[2].reward.items.items: [{itemId: 9}]
              descriptions[2].starsConditions:
                starConditions: {$type: ShipNameConditionState} {$type: UseShipTypeConditionState, roleIdx: 20}
                conditionTypes: ShipName UseShipType
            """;

        var reported = Check(world).ToList();
        foreach ((string place, string breach) in Planted(world))
        {
            // Matching lines are taken out, so one report line can't answer for two breaches.
            // Finding exactly one also catches a breach that is reported twice.
            int found = reported.RemoveAll(line => line.StartsWith(place) && line.Contains(breach));
            Assert.That(found, Is.EqualTo(1), $"{place} {breach} is not among:\n{string.Join('\n', reported)}");
        }

        // What is left would be a report on something that bears no mark.
        Assert.That(reported, Is.Empty);
    }

    /// <summary>
    /// Gives one pair for each message. The first line of crew_data.table bears two, so it yields
    /// "Content/data/crew_data.table(1):" with "crew rank 1 has 1 entries" and again with "m_time".
    /// Index counts from 0 and the report from 1, hence the + 1.
    /// </summary>
    private static IEnumerable<(string Place, string Breach)> Planted(Dictionary<string, string> world) =>
        from file in world
        from line in file.Value.Split('\n').Index()
        where line.Item.Contains(MARK)
        from breach in line.Item.Split(MARK)[1].Split("; ")
        select ($"Content/{file.Key}({line.Index + 1}):", breach);

    /// <summary>
    /// The smallest world that passes the checks. Its ids refer to one another, so changing one
    /// here means changing its users as well, and the planted breaches rely on 1001 and 15658 being
    /// present.
    /// </summary>
    private static Dictionary<string, string> World()
    {
        const string MODULES = "autoModuleId: 11001, protectionModuleId: 21001, activeModuleId: 31001, passiveModuleId: 41001";
        const string CLASSES = "roleId: 2, tierId: 1, factionId: 1, autoAbilities: 1001";
        // Writes as many ranks as maxRank asks for: Module(11001, 1) gives "constants.maxRank: 1",
        // the id 11001 and "ranks: (1)".
        static string Module(int id, int ranks) =>
            $"constants.maxRank: {ranks}\n- id: {id}\n  ranks: {string.Join(' ', Enumerable.Range(1, ranks).Select(rank => $"({rank})"))}";
        static string Fight(MissionDifficulty difficulty) => $"{{difficulty: {difficulty}, armies: [{{units: [{{id: 1001}}]}}]}}";

        return new()
        {
            ["data/hero_data/ships.table"] = $"constants.phantomMobId: 1001\n- {{id: 15658, healthBase: 1700, {CLASSES}, {MODULES}}}",
            ["data/mob_data.table"] = $"constants: {{titanId: 1001, {MODULES}}}\n- {{id: 1001, {CLASSES}}}",
            ["data/modules/auto_module_data.table"] = Module(11001, 1),
            ["data/modules/protection_module_data.table"] = Module(21001, 15),
            ["data/modules/active_module_data.table"] = Module(31001, 1),
            ["data/modules/passive_module_data.table"] = Module(41001, 1),
            ["data/ability_data.table"] = "- id: 1001",
            ["data/ability_modifier_data.table"] = "- id: 1001",
            ["data/ability_modifier_tree_data.table"] =
                "- {id: 1001, abilityId: 1001, nodes: [{abilityModifierId: 1001, nodes: [{abilityModifierId: 1001}]}]}",
            ["data/episode_data.table"] =
                "constants.activeEpisodesCount: 1\norderedEpisodes: 1001\n- {id: 1001, root.next: [{missionId: 1001}]}",
            ["data/mission_data.table"] =
                $"- id: 1001\n  episodeId: 1001\n  descriptions: {string.Join(' ', MissionData.Difficulties.Select(Fight))}",
            ["texts/en/missions.txt"] = "mission_1001_name_0\tBorrowed Light",
        };
    }

    /// <summary>
    /// Loads the game's own growth, classification, factory and star sources together with the
    /// given world. The build is returned because the checks write into its report.
    /// </summary>
    private static ContentBuild Load(Dictionary<string, string> world)
    {
        IEnumerable<SourceFile> own = ContentBuild.FromFolder(Pipeline.ContentFolder).Files("")
            .Where(file => s_ownSources.Any(file.Path.Contains));
        var build = new ContentBuild([.. own, .. world.Select(file => SourceFile.FromText(file.Key, file.Value))]);
        new Pipeline(build, output: "").LoadPreview();
        return build;
    }

    /// <summary>
    /// Runs the checks one after another on the same build, so their lines gather in one report.
    /// </summary>
    private static IReadOnlyList<string> Check(Dictionary<string, string> world)
    {
        ContentBuild build = Load(world);
        Array.ForEach(s_checks, check => check.Run(build));
        return build.Report.lines;
    }
}
