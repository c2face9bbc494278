/*
 * Lays a small table over the game's own data and texts, loads the result as the game would see
 * it, and then looks either at the loaded records or at the report of a check. Load does the first
 * half for each test and returns the build whose report the assertions read. The records land in
 * static storages, so CloseTheWorld has to empty them after each test. Expected places such as
 * z.table(2) count lines within the source text that the test passes in.
 */
using Builder;
using Key = Game.Data.AbilityAction.Params.Type;
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Tests;

/// <summary>The game's own ships and abilities, with one more table on top.</summary>
public sealed class ShipTableTests : EngineTest
{
    /// <summary>
    /// A ship of the game's own data. Rows name it with $like and then set only the fields that the
    /// test is about.
    /// </summary>
    private const int WINDLASS = 15658;

    /// <summary>
    /// AbilityData.Get and the storages are static, so without this the extra rows would still be
    /// there for the next test.
    /// </summary>
    [TearDown]
    public void CloseTheWorld()
    {
        BundleManager.Instance.Unload(BundleType.GameData, unloadAllLoadedObjects: true);
        BundleManager.Instance.Unload(BundleType.Localization, unloadAllLoadedObjects: true);
        TextStorage.RefreshData();
    }

    [Test]
    public void WordsBecomeTheNumbersAndListsOfTheRecord()
    {
        ContentBuild build = Load("ability_data", """
            - id: 7001
              actionSequences:
                - aim: Ally MinHealth
                  Repeat: 3
                  RepeatDelay: 0.5
                  actions:
                    | do         | expression | seconds | on        |
                    | TrueDamage | [atk]*2    |         | Enemy Far |
                    | LynxVirus  | [atk]*3    | 9       |           |
                      LynxIgniteChance: 8
                    | Stun       |            | 2       |           |
                      if: Target HasCondition Ignite
                    | AuraAdd    | [atk]*2    |         | Self      |
                      aura: IncreaseParam Enemy CritChance
                      LifeTime: 4
            """);
        AbilityData ability = AbilityData.Get(7001)!;
        AbilityActionSequence sequence = ability.ActionSequences.Single();
        AbilityAction damage = sequence.Actions[0];
        AbilityAction virus = sequence.Actions[1];
        AbilityAction stun = sequence.Actions[2];
        AbilityAction aura = sequence.Actions[3];

        Assert.That(build.Report.lines, Is.Empty);
        // With a RepeatDelay of 0.5, the delay for 2 is 0.5 * 2 = 1.
        Assert.That((sequence.AutoSide, sequence.GetAutoTarget(null), sequence.GetDelay(null, 2)),
            Is.EqualTo((ActionSide.Ally, ActionTarget.MinHealth, 1f)));
        Assert.That((damage.Type, damage.Side, damage.GetTarget(null)),
            Is.EqualTo((ActionType.TrueDamage, ActionSide.Enemy, ActionTarget.Far)));
        Assert.That(virus.Adds(ConditionType.LynxVirus));
        // The seconds column becomes ConditionDuration, and the indented line under the row adds
        // its own parameter to the same action. The comparison is ordered, so the column has to
        // come first.
        Assert.That(virus.StringParams.Keys.Zip(virus.StringParams.Values),
            Is.EqualTo(new[] { (Key.ConditionDuration, "9"), (Key.LynxIgniteChance, "8") }));
        // The expression cell of this row is empty, which loads as "0" and not as null.
        Assert.That(stun.Expression, Is.EqualTo("0"));
        Assert.That(stun.Condition.Conditions.Single().Parameters, Is.EqualTo(new[] { (int)ConditionType.Ignite }));
        Assert.That(aura.GetFloatParams(), Is.EqualTo(new float[] { 10, 1, -1, 50 }));
        // LifeTime belongs to the effect, so it is kept here and its 4 is not among the float
        // parameters above.
        Assert.That(aura.EffectParams.Single().Key, Is.EqualTo(SequenceParam.LifeTime));
        // Four actions give two amounts: "[atk]*2" stands in two rows but is listed once, and the
        // "0" of Stun is left out.
        Assert.That(ability.Expressions.Select(amount => amount.Expression), Is.EqualTo(new[] { "[atk]*2", "[atk]*3" }));
    }

    [Test]
    public void AMisspeltWordIsReportedAtItsLine()
    {
        ContentBuild build = Load(
            "ability_data", "- id: 7001\n  actionSequences:\n    - aim: Ally Min Health\n      actions:\n        - do: Stunn");
        Assert.That(build.Report.lines, Has.Count.EqualTo(2).And.Some.Match(@"z.table\(3\).*a side")
            .And.Some.Match(@"z.table\(5\).*Stun\b"));
    }

    [Test]
    public void EveryDescriptionHasAnAmountForEachPlaceholder()
    {
        // An empty table adds nothing, so this looks at the abilities the game really has.
        Load("ability_data", "");
        IAbilityData[] abilities = [.. AbilityStorage.Instance.Items, .. PassiveAbilityStorage.Instance.Items];
        // Placeholders count from {0}, so an ability with 2 amounts may use {0} and {1}, and a
        // "{2}" in its text has nothing to show.
        Assert.That(abilities.Where(ability => ability.Desc.Contains($"{{{ability.Expressions.Count}}}"))
            .Select(ability => ability.Id), Is.Empty);
    }

    [Test]
    public void AnIncompleteHeroIsReportedAtItsLine()
    {
        ContentBuild build = Load("hero_data",
            $"\n- {{$like: {WINDLASS}, id: 19999, blueprintId: 7, healthBase: 0, passiveAttackBase: 0, activeAbilities: 5501}}");
        new HeroesCheck().Run(build);
        new BaseValuesCheck().Run(build);

        // One fragment for each expected line. The count below must match as well, so a new fault
        // in either check fails the test until it is listed here.
        string[] faults =
            ["hero_19999_name_0", "hero_19999_desc_0", "ability_5501_desc_0", "m_blueprintId 7", "no ticket", "MaxHealth", "PassiveAttack"];
        Assert.That(build.Report.lines, Has.Count.EqualTo(faults.Length).And.All.StartsWith("Content/data/hero_data/z.table(2)"));
        Assert.That(faults.Where(fault => !build.Report.lines.Any(line => line.Contains(fault))), Is.Empty);
    }

    [Test]
    public void MissingArtIsReportedAtTheLineThatNamesIt()
    {
        ContentBuild build = Load("mob_data", """
            - {id: 7001, prefab: kettle, icon: kettle}
            - {id: 7002, prefab: spoon, icon: spoon, chargeAbilityEffect: steam, chargeSoundEffect: whistle}
            """);
        // The icon and the model of "kettle" exist, so row 1 is complete. Row 2 names a prefab, an
        // icon, an effect and a sound that don't, which makes four lines.
        build.Emit("ui/atlases/ships/kettle.png", "");
        build.Entries = [Rules.Route(SourceFile.FromText("ships/models/kettle.xml", ""), AssetKind.Template, [])!];
        new NamedIconsCheck().Run(build);
        new NamedAssetsCheck().Run(build);

        // The build holds data and texts but not the game's art, so other tables can be reported
        // too; the filter keeps those lines out of the count.
        Assert.That(build.Report.lines.Where(line => line.Contains("z.table")), Has.Exactly(4).Items.And.All.Contains("z.table(2)"));
    }

    [Test]
    public void AShipThatDecidesBattlesIsReported()
    {
        ContentBuild build = Load("hero_data", $"- {{$like: {WINDLASS}, id: 19999, autoAttackBase: 5000}}");
        // The attack of 5000 is the one value changed from the ship it is like, so it is what tips
        // the battles.
        new BalanceCheck { Battles = 30 }.Run(build);
        Assert.That(build.Report.lines, Has.One.Match(@"z.table\(1\).*its side wins"));
    }

    [TestCase("{$type: DontUseActiveAbilityConditionState}", true)]
    [TestCase("{$type: DefaultConditionState, deadUnits: 4}", false)]
    public void AStarThatNobodyCanWinIsReported(string star, bool isLost)
    {
        // Both cases face the same four ships and differ in the star alone, so the result depends
        // on the star's condition and not just on the strength of the fleet.
        string fleet = string.Join(", ", Enumerable.Repeat("{id: 15658, level: 90, rank: 4, moduleLevel: 80, moduleRank: 10}", 4));
        ContentBuild build = Load("mission_data", $$"""
            - id: 7001
              descriptions:
                - armies: [{units: [{{fleet}}]}]
                  starsConditions: {starConditions: [{$type: WinConditionState}, {{star}}], conditionTypes: [Win, Default]}
            """);
        new StarsCheck().Run(build);
        Assert.That(build.Report.lines, isLost ? Has.One.Match(@"z.table\(1\).*Normal: .*no fleet wins") : Is.Empty);
    }

    private static ContentBuild Load(string table, string source)
    {
        // This build serves only as a source of files. The second one takes its data and texts,
        // adds the test's table, and is the one that is loaded and checked.
        var content = ContentBuild.FromFolder(Pipeline.ContentFolder);
        var build =
            new ContentBuild([.. content.Files("data"), .. content.Files("texts"), SourceFile.FromText($"data/{table}/z.table", source)]);
        new Pipeline(build, output: "").LoadPreview();
        return build;
    }
}
