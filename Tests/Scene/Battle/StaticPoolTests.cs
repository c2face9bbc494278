/*
 * Checks that the pool hands out each returned object once, skips destroyed ones and prewarms only
 * up to the count asked for. Objects are kept under an id, which all calls here share.
 */
namespace Tests;

public sealed class StaticPoolTests : EngineTest
{
    private const string ID = "things";

    private static StaticPool Pool => StaticPool.Instance;

    [Test]
    public void AnObjectReturnedTwiceIsHandedOutOnceAndADestroyedOneNever()
    {
        var template = SceneObject.NewTemplate("thing");
        SceneObject? destroyed = Pool.GetInstance(ID, template, true);
        SceneObject? twice = Pool.GetInstance(ID, template, true);
        Pool.Return(ID, [destroyed, twice, twice]);
        // The object is destroyed while it lies in the pool, so the pool has to notice when it
        // hands one out.
        EngineObject.DestroyNow(destroyed);

        Assert.That(Pool.GetInstance(ID, template, true), Is.SameAs(twice));
        Assert.That(twice!.active, Is.True);
        Assert.That(Pool.GetInstance(ID, template, true), Is.Not.SameAs(twice).And.Not.SameAs(destroyed));
    }

    [Test]
    public void PrewarmingMakesOnlyWhatIsMissing()
    {
        var template = SceneObject.NewTemplate("thing");
        List<SceneObject> first = Pool.Prewarm(ID, template, 3);

        // The three objects from before must be among the five, so just two are new.
        Assert.That(Pool.Prewarm(ID, template, 5), Has.Count.EqualTo(5).And.SupersetOf(first));
        Pool.Clear(ID);
        Frames();
        Assert.That(first.Select(thing => thing.exists), Is.All.False);
    }
}
