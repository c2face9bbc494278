/*
 * Tests the rotation, parenting and stepped motion of transforms against poses worked out by hand.
 * The Mover component goes one unit along x in each fixed step of 0.02 s, so its position tells
 * how many steps ran and how far the shown pose lies between two of them.
 */
namespace Tests;

public sealed class TransformTests : EngineTest
{
    [TestCase(0, 90, 0, "(1, 0, 0)")]
    [TestCase(90, 0, 0, "(0, -1, 0)")]
    [TestCase(30, 200, 45, "(-0.296, -0.5, -0.814)")]
    public void EulerAnglesTurnForwardAndReadBack(float x, float y, float z, string forward)
    {
        var rotation = Quaternion.Euler(x, y, z);
        // Rounding can leave a negative zero, which prints as "-0". The replacements need the
        // comma or bracket behind it, so "-0.5" stays as it is.
        Assert.That((rotation * Vector3.forward).ToString().Replace("-0,", "0,").Replace("-0)", "0)"), Is.EqualTo(forward));
        Near(rotation.eulerAngles, new Vector3(x, y, z));
        Assert.That(Quaternion.Angle(rotation, Quaternion.LookRotation(rotation * Vector3.forward, rotation * Vector3.up)),
            Is.LessThan(0.01f));
    }

    [Test]
    public void ANewParentKeepsTheWorldPoseAndCarriesItOn()
    {
        Transform parent = new SceneObject("parent").transform, child = new SceneObject("child").transform;
        parent.position = new Vector3(1, 2, 3);
        parent.eulerAngles = new Vector3(0, 90, 0);
        parent.localScale = Vector3.one * 2;
        child.position = new Vector3(5, 2, 3);

        child.parent = parent;
        // The child is 4 units along x from the parent, whose forward axis now points along x.
        // Divided by the scale of 2, that is 2 on the local z axis.
        Near(child.localPosition, new Vector3(0, 0, 2));
        Near(child.worldScale, Vector3.one);
        Near(child.forward, Vector3.forward);

        parent.Translate(Vector3.forward);
        // Translate moves along the parent's own forward axis, unscaled, so the child goes from x
        // = 5 to 6.
        Near(child.position, new Vector3(6, 2, 3));
        Near(child.toLocal.MultiplyPoint(child.PointToWorld(Vector3.one)), Vector3.one);
    }

    [Test]
    public void SteppedMotionIsShownSmoothlyAndAWrittenPoseWins()
    {
        Transform mover = new SceneObject("mover").Add<Mover>().transform;
        Frame.Run(0.05f, interpolate: true);
        // 0.05 s holds two steps and half of a third, so the shown pose is halfway from 1 to 2.
        Assert.That(mover.position.x, Is.EqualTo(1.5f).Within(0.01f), "half a step behind the second");
        Frame.Run(0.02f, interpolate: true);
        // At 0.07 s the third step has gone from 2 to 3, and 2.5 is shown. A step taken from the
        // shown 1.5 would give less.
        Assert.That(mover.position.x, Is.EqualTo(2.5f).Within(0.01f), "the third step went on from the stepped pose");

        mover.position = new Vector3(100, 0, 0);
        // No step falls into this short frame, so interpolation alone could overwrite the written
        // pose.
        Frame.Run(0.005f, interpolate: true);
        Assert.That(mover.position.x, Is.EqualTo(100));
    }

    [TestCase(1f, 50), TestCase(2f, 100), TestCase(0f, 0)]
    public void TheTimeScaleSetsTheNumberOfSteps(float scale, int steps)
    {
        Time.scale = scale;
        Transform mover = new SceneObject("mover").Add<Mover>().transform;
        Frames(60);
        Assert.That(mover.position.x, Is.EqualTo(steps));
    }

    private static void Near(Vector3 actual, Vector3 expected) =>
        Assert.That(Vector3.Distance(actual, expected), Is.LessThan(0.01f), $"{actual} is not {expected}");

    private sealed class Mover : Component
    {
        protected override void OnFixedStep() => transform.localPosition += Vector3.right;
    }
}
