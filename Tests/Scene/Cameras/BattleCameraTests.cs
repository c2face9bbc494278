/*
 * Checks how the battle camera frames the fleets, leans towards an aim and shakes. The tests drive
 * Rig directly and read its position, whose zero is the place of rest to which each movement must
 * return.
 */
namespace Tests;

public sealed class BattleCameraTests : SceneTest
{
    /// <summary>
    /// At a height of 1080 the widths give ratios of 1.78, 2.33 and 1.33. Only the last is narrow
    /// enough to widen the view, from 22 to 22 * 1.225 = 26.95 degrees.
    /// </summary>
    [TestCase(1920, 1)]
    [TestCase(2520, 1)]
    [TestCase(1440, 1.225f)]
    public void ANarrowScreenGetsAWiderViewThatHoldsBothFleets(int width, float factor)
    {
        Stage("Windlass,Plumbline,Sleetfox,Windlass", "Snag,Shears,Slubber,Shears");
        Backend.window.Resize(width, 1080);
        Seconds(1.5f);

        Assert.That(Camera.all.Select(camera => camera.fieldOfView), Has.Exactly(3).EqualTo(22 * factor).Within(0.01));
        // Both extreme corners of each ship's box must stay 2% of the width away from the edges.
        foreach (Bounds bounds in Driver.Ships.Select(ship => ship.GetCollider()!.bounds))
            Assert.That(new[] { bounds.min, bounds.max }.Select(corner => Rig.Main.WorldToViewport(corner).x), Is.All.InRange(0.02, 0.98));
    }

    [Test]
    public void TheCameraLeansTowardsAnAimAndComesExactlyHome()
    {
        Rig.AddZMove(2);
        App.Step(0.1f);
        // A lean of 2 is asked for, but a single step of 0.1 s covers only 0.8 of it.
        Assert.That(Rig.transform.position.z, Is.EqualTo(0.8f).Within(1e-4));

        Rig.ResetZMove();
        Seconds(2);
        Assert.That(Rig.transform.position.z, Is.Zero.Within(1e-6));

        // 144 steps of 1/144 ask for a lean of 1 within one second. Tiny steps must not be
        // swallowed, so at least 0.6 has to be reached.
        for (int frame = 0; frame < 144; frame++)
        {
            Rig.AddZMove(1 / 144f);
            App.Step(1 / 144f);
        }

        Assert.That(Rig.transform.position.z, Is.InRange(0.6, 1), "a slow aim at a high frame rate");
    }

    [TestCase(ShakeConfig.ShakeStrength.Default, 0.85f, false)]
    [TestCase(ShakeConfig.ShakeStrength.Small, 0.35f, true)]
    [TestCase(ShakeConfig.ShakeStrength.Disabled, 0, false)]
    public void AShakeKeepsItsStrengthAndLeavesNoTrace(ShakeConfig.ShakeStrength strength, float most, bool isSwitchedOff)
    {
        LocalSettings.Instance.ShakeStrength = strength;
        // The second round would show an offset or a strength left over from the first.
        for (int shake = 0; shake < 2; shake++)
        {
            Rig.Shake(new ShakeConfig { ShakeY = 0 });
            // This shake comes on top of one that is still running, and even so the distance must
            // stay within the limit.
            Rig.Shake(new ShakeConfig { ShakeX = 50 });
            float farthest = 0;
            for (int frame = 0; frame < 30; frame++)
            {
                Frames();
                farthest = MathF.Max(farthest, Rig.transform.position.length);
            }

            // In the case that is switched off, the camera goes inactive in mid-shake and must
            // still come to rest at zero.
            CameraManager.Instance.SetActive(CameraType.Battle, !isSwitchedOff);
            CameraManager.Instance.SetActive(CameraType.Battle, true);
            Seconds(0.6f);
            // With a limit of 0.85 the farthest point lies between 0.28 and 0.85. With 0 the range
            // is empty but for 0, so a disabled shake may not move at all.
            Assert.That(farthest, Is.InRange(most / 3, most));
            Assert.That(Rig.transform.position.length, Is.Zero.Within(1e-5));
        }
    }
}
