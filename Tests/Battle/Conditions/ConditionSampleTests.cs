/*
 * Runs the condition samples end to end. The setup builds a cut-down content set, lets the samples
 * step add its part and loads the result into the storages that the tests then read. Some tests
 * drive the battle command through Run and match its printed story, while others call the trial,
 * the factory or a content check directly. Faults gathers what a check reports about the loaded
 * storages. Switches and storages are shared state, so the order of setup, installation and run
 * matters.
 */
using Builder;
using static Tests.Records;

namespace Tests;

/// <summary>The samples on their whole way: from the builder's tables through the battle to the command's output.</summary>
public sealed class ConditionSampleTests : EngineTest
{
    private const string SPARRING = "5998";

    /// <summary>
    /// Fragments of paths, matched anywhere in a file's path. A source that a sample comes to need
    /// has to be matched here, or the build will not contain it.
    /// </summary>
    private static readonly string[] s_sources =
        ["sparring", "mob_data/constants", "hero_data/growth", "classification", "game_params/", "data/modules/"];

    [SetUp]
    public void LoadSamples()
    {
        var build =
            new ContentBuild(ContentBuild.FromFolder(Pipeline.ContentFolder).Files("").Where(file => s_sources.Any(file.Path.Contains)));
        // The step has to run before the preview is loaded, because the pipeline is handed the
        // same build and the tests look the samples up in what it loaded.
        new ConditionSamplesStep().Run(build);
        new Pipeline(build, output: "").LoadPreview();
    }

    [Test]
    public void EveryKindIsAdmittedAndDoesSomething()
    {
        string list = Run("--condition", "all");

        Assert.That(list, Does.EndWith(" kinds, 0 failed\n"));
        Assert.That(list, Does.Match(@"DodgeBuff +on caster: caster dodge chance \+30"));
        // Equivalence ignores order but counts duplicates, so a kind without a sample and a kind
        // with two both fail.
        Assert.That(ConditionSamples.All.Select(sample => sample.Kind), Is.EquivalentTo(ConditionBase.Kinds));
    }

    [Test]
    public void ATrialNoticesASampleThatFails()
    {
        ConditionSample buff = ConditionSamples.Get(ConditionType.IgniteBuff);
        // The copy leaves the shared sample untouched. Without its After part nothing makes use of
        // the buff, which the trial must tell apart from a condition that was refused.
        Assert.That(ConditionTrial.Run(buff with { After = [] }),
            Is.EqualTo((false, "on caster: DOES NOTHING, as if no code asked for it")));

        // Here the foe holds a ValentineShield beforehand, so the stun is turned away and the
        // trial fails for the other reason.
        ConditionSample stun = ConditionSamples.Get(ConditionType.Stun) with { Before = [(TrialRole.Foe, ConditionType.ValentineShield)] };
        Assert.That(ConditionTrial.Run(stun), Is.EqualTo((false, "NEVER ADMITTED")));
    }

    /// <summary>
    /// The patterns are regular expressions over the whole output. The ignite one needs at least
    /// four damage lines, with any lines between them, before the end is told. The fixed seed keeps
    /// the story repeatable.
    /// </summary>
    [TestCase("Stun", "5997", "Stun is not added because Sparring Titan is invulnerable to Stun")]
    [TestCase("StunActiveAbility", "5997", "StunActiveAbility is admitted from .* for 5 s")]
    [TestCase("DamageBuff", SPARRING, "DamageBuff is refreshed for 8 s")]
    [TestCase("ignite", SPARRING, @"(Ignite deals .*\n(.*\n)*?.*){4}Ignite ends")]
    [TestCase("AxePassiveRay", SPARRING, "Agressor.* AxePassiveRay heals")]
    public void TheStoryFollowsOneKind(string kind, string enemy, string pattern) =>
        Assert.That(Run(SPARRING, enemy, "--condition", kind, "--seed", "1"), Does.Match(pattern));

    [Test]
    public void AllSamplesAtOnceFromBothSidesBreakNothing() =>
        Assert.That(Run($"{ConditionSamples.MOB_ID},{SPARRING}", $"{SPARRING},{ConditionSamples.MOB_ID}", "--seed", "1"),
            Does.Contain("hash"));

    [Test]
    public void EveryKindButTheftAndCaptureCanBeCloned()
    {
        var setup = BattleSetup.Parse(SPARRING, SPARRING);
        Unit caster = setup.Aggressors[0].Units[0];
        Unit target = setup.Defenders[0].Units[0];
        ConditionType[] unique = [ConditionType.Capture, ConditionType.Stealing, ConditionType.StealingTrigger];
        foreach (ConditionSample sample in ConditionSamples.All.ExceptBy(unique, sample => sample.Kind))
        {
            // The condition is taken from the second action of the first sequence, so a sample's
            // ability must keep that layout.
            AbilityAction action = AbilityData.Get(sample.AbilityId)!.ActionSequences[0].Actions[1];
            ConditionBase original = ConditionFactory.Create(action, caster, target, caster.AutoAbility!)!;
            // Moves the original away from its starting time, so a clone that began afresh instead
            // of copying the elapsed time would differ.
            original.IncrementCurrentDurationTime(-0.5f);

            Assert.That(Numbers(original.Clone()), Is.EqualTo(Numbers(original)), $"{sample.Kind}");
        }

        // The clone of an increase debuff has no flat part.
        static IEnumerable<object?> Numbers(ConditionBase condition) =>
            from property in condition.GetType().GetProperties().OrderBy(property => property.Name)
            where property.PropertyType.IsValueType && property.Name != nameof(IgniteIncreaseDebuff.AbsoluteValue)
            select property.GetValue(condition);
    }

    /// <summary>
    /// The values are kind, duration, tick time and expected fault, where null means none. A
    /// duration of 2*60 is still judged, while [lvl] with a tick of 6 passes, although 5 with the
    /// same tick is reported.
    /// </summary>
    [TestCase("Might", "-1", "0", "is negative")]
    [TestCase("HealthRegen", "5", "0.05", "at least 0.1")]
    [TestCase("HealthRegen", "5", "6", "longer than the duration")]
    [TestCase("HealthRegen", "[lvl]", "6", null)]
    [TestCase("ZhenVirus", "5", "0", "at least 0.5")]
    [TestCase("PlagueLifeDrain", "5", "0.5", "at least 1")]
    [TestCase("PhoenixPerk", "0", "0", "above 0")]
    [TestCase("TemplarPerk", "2*60", "0", "outlast a round")]
    [TestCase("Capture", "0.25", "0", "1 to 100")]
    public void BadTimesAreReported(string kind, string duration, string tick, string? fault)
    {
        AbilityAction action = Fill(Fleets.Condition(Enum.Parse<ConditionType>(kind), 0), new
        {
            m_params = new
            {
                m_keys = new[] { AbilityAction.Params.Type.ConditionDuration, AbilityAction.Params.Type.ConditionFixedTickTime },
                m_values = new[] { duration, tick },
            },
        });
        Fleets.AddAbility(0, 1, Fleets.OnSelf(action));

        Assert.That(Faults(new ConditionTimesCheck()), fault == null ? Is.Empty : Has.Count.EqualTo(1).And.One.Contains(fault));
    }

    [Test]
    public void AVirusShipWithoutItsNumbersAndAMissingSampleAreReported()
    {
        Assert.That(Faults(new ConditionSamplesCheck()), Is.Empty);
        int rage = ConditionSamples.Get(ConditionType.Rage).AbilityId;
        // Rage's id is read beforehand, since the lookup needs the ability that is now taken out.
        AbilityStorage.Instance.Install([.. AbilityStorage.Instance.Items.Where(ability => ability.Id != rage)]);
        Assert.That(Faults(new ConditionSamplesCheck()), Has.Count.EqualTo(1).And.One.Contains("for Rage"));

        int ignite = ConditionSamples.Get(ConditionType.Ignite).AbilityId;
        HeroStorage.Instance.Install(
            Make<HeroData>(new { m_id = Virus.STILETTO_ID, m_activeAbilities = new[] { ignite }, m_passiveAbilities = new[] { 5502 } }),
            Make<HeroData>(new { m_id = Virus.ZHEN_ID, m_activeAbilities = new[] { ignite } }));
        Assert.That(Faults(new VirusShipsCheck()),
            Has.Count.EqualTo(2).And.One.Contains("passive").And.One.Contains("ZhenDamageResistDebuff"));
    }

    private static string Run(params string[] arguments)
    {
        // The command takes its arguments from the global switches, so they must be set before it
        // runs.
        Switches.Set(["--battle", .. arguments, "--headless"]);
        var output = new StringWriter();
        // A non-zero result fails the calling test at once. The message leaves out the lines that
        // start with "ok ", so the failures stand out.
        Assert.That(BattleCommand.Run(output), Is.Zero,
            () => string.Join('\n', output.ToString().Split('\n').Where(line => !line.StartsWith("ok ", StringComparison.Ordinal))));
        return output.ToString();
    }

    private static List<string> Faults(IContentCheck check)
    {
        // The build is empty on purpose of the call: the check judges the installed storages, and
        // the build just collects the report.
        var build = new ContentBuild();
        check.Run(build);
        return [.. build.Report.lines];
    }
}
