/*
 * Compares two judgements of one sequence: Faults asks the builder, which examines the template,
 * and Check also runs a real cast and gathers what HitCheck reports. Tests first spoil a template
 * or a sequence, then expect the fault in one text or in both. Empty texts mean that nothing was
 * found.
 */
using Builder;

namespace Tests;

/// <summary>Faults that are planted in effects must be named: by the builder where it can see them, and by a cast in the scene.</summary>
public sealed class HitCheckTests : RangeTest
{
    [Test]
    public void ASoundEffectPasses() => Assert.That(Check(Shot("kit_bullet")), Is.EqualTo(("", "")));

    [Test]
    public void ADestroyerTakesTheFieldAndFires()
    {
        Open(own: "Longwick");
        TrialCast.Fire(Own(), Own().AutoAbilities[0]);
        Await(() => Range.Hits.Count == 3);
        Assert.That((Own().Instance is DestroyerInstance, Hit), Is.EqualTo((true, "Front Front Front")));
    }

    [Test]
    public void AnEffectWithoutLifeTimeIsNamedAndStillEnds()
    {
        // The life is taken from the planted template before the cast, so both judges see it
        // missing. The cast must still finish, or Check would never get past its wait.
        EngineObject.DestroyNow(Plant("kit_bullet").Get<LifeTime>());
        Assert.That(Check(Shot("kit_bullet")), Is.EqualTo(("has no LifeTime on its root", "kit_bullet has no LifeTime")));
        Assert.That(TakeLogged(LogKind.Error), Does.Contain("kit_bullet has no LifeTime. FIX IT!"));
    }

    [Test]
    public void ASlowShotIsNamed() => Assert.That(
        Check(Shot("kit_bullet").With(AbilityActionSequence.Param.Type.Speed, "2")),
        Is.EqualTo(("lives 1 s, but its last shot needs 14 s to cross the field", "kit_bullet hits nobody")));

    [Test]
    public void AMissileThatBurstsBetweenTheFleetsIsNamed() =>
        Assert.That(Check(Shot("kit_missile", target: ActionTarget.All)).Cast, Is.EqualTo("kit_missile hits nobody"));

    /// <summary>
    /// The bullet flies on through the front ship, 0, into the back one, 3. The cast reports what
    /// it struck next to what the rules count on.
    /// </summary>
    [Test]
    public void HitsThatTheBalanceDoesNotKnowAreNamed() =>
        Assert.That(Check(Shot("kit_bullet", SequenceHitType.HitAll)).Cast,
            Is.EqualTo("kit_bullet hits enemy:0 enemy:3, but the rules assume enemy:0"));

    [Test]
    public void TheBuilderKnowsCurvesWallsAndAims()
    {
        // Faults reads the templates, so both changes must come before it is asked.
        Change(Template("kit_missile").Get<CatmullRomSpline>()!, new { m_accelerationCurve = Curve.Linear(0, 0, 1, 1) });
        Change(Template("kit_wall").Get<FxWall>()!, new { m_mobId = 7 });
        Assert.That(Template("kit_missile").Get<CatmullRomSpline>()!.Slowness, Is.EqualTo(4.6f).Within(0.1f));
        Assert.That(Faults(Shot("kit_missile")), Does.Contain("needs 4").And.Contain("without an acceleration curve"));
        Assert.That(Faults(Shot("kit_wall")), Is.EqualTo("is a wall whose mob 7 does not exist"));
        Assert.That(Faults(Shot("kit_laser", target: ActionTarget.All)), Is.EqualTo("needs a single automatic target"));
    }

    /// <summary>
    /// The count keeps the test from passing when no sample is found.
    /// </summary>
    [Test]
    public void EverySampleOfTheKitPassesTheBuilder() => Assert.That(
        Assets.Names(typeof(SceneObject)).Select(Path.GetFileNameWithoutExtension)
            .Where(name => name!.StartsWith("kit_", StringComparison.Ordinal))
            .Select(name => Faults(Shot(name!))).ToList(),
        Has.Count.GreaterThan(20).And.All.Empty);

    private static string Faults(AbilityActionSequence sequence) =>
        string.Join('\n', EffectsCheck.FindFaults(Template(sequence.Effect), sequence));

    private static (string Builder, string Cast) Check(AbilityActionSequence sequence)
    {
        var check = new HitCheck();
        IEnumerator cast = check.Cast(HeroStorage.Instance.Items.First().Id, new TrialAbility(sequence), byHand: false);
        // Each check of the condition advances the cast by one step; its faults are complete once
        // MoveNext returns false.
        Await(() => !cast.MoveNext());
        // Cuts the prefix up to the first ": ". The limit of 2 keeps any later one in the text,
        // and a fault without a prefix would throw here.
        return (Faults(sequence), string.Join('\n', check.Faults.Select(fault => fault.Split(": ", 2)[1])));
    }
}
