/*
 * Proves that the content checks find planted mistakes and stay quiet about sound content.
 * Breaches pairs each mistake with a piece of the message expected for it; the test adds two valid
 * abilities, plants one mistake, runs all four checks into one build and looks at the report.
 */
using Builder;
using static Tests.Fleets;
using static Tests.Records;

namespace Tests;

public sealed class BattleCheckTests : BattleTest
{
    private static IEnumerable<TestCaseData> Breaches()
    {
        // The mistake is kept as a delegate because the cases are listed before a test is set up;
        // it must be planted while the test runs.
        static TestCaseData Case(string message, Action plant) => new TestCaseData(plant, message).SetName($"breach: {message}");
        static AbilityAction Answering(int abilityId) =>
            Fill(Aura(AuraType.OnActionAdd, default, "0"), new { m_additionalAbility = abilityId });

        yield return Case("must exceed", () => AddAbility(0.001f, 5, Shot()));
        yield return Case("never fills", () => AddPassive(new { m_chargeTime = 0 }, Shot()));
        yield return Case("no cursor", () => AddAbility(0, 5, Sequence(ActionSide.Cursor, ActionTarget.All)));
        // Far is set on the action here, not on the sequence, where other tests use it without
        // complaint.
        yield return Case("not Far", () => AddAbility(0, 5, Shot(Fill(Damage("[atk]"), new { m_target = ActionTarget.Far }))));
        yield return Case("one kind of condition", () => AddAbility(0, 5, Shot(Condition(ConditionType.All, 1))));
        yield return Case("role mask", () => AddAbility(0, 5, Shot(Action(ActionType.AuraAdd, "1"))));
        yield return Case("PartOfComplexAbility", () => AddAbility(0, 5, OnSelf(Answering(TestData.LASER))));
        yield return Case("BlackSwarm", () => AddShip("Swarm", new
        {
            m_tagsEnum = Tagged(UnitTags.Type.BlackSwarm), m_passiveAbilities = new[] { AddPassive(new { }, Shot()) },
        }));
    }

    [TestCaseSource(nameof(Breaches))]
    public void OnlyThePlantedBreachIsReported(Action plant, string message)
    {
        AddLentAbility(0, Shot());
        AddPassive(new { }, Shot());
        plant();

        // No source files are needed, since the checks look at the abilities and ships registered
        // above.
        var build = new ContentBuild([]);
        IContentCheck[] checks = [new ChargeTimesCheck(), new AimingCheck(), new LentAbilitiesCheck(), new SwarmPassivesCheck()];
        Array.ForEach(checks, check => check.Run(build));

        // Exactly one line is allowed, so a check that also objects to the valid abilities, or
        // reports the mistake twice, fails.
        Assert.That(build.Report.lines, Has.One.Items.And.One.Contains(message));
    }
}
