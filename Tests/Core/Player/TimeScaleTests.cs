/*
 * Checks how speed, slow motion and pauses combine into the engine's time scale and physics step.
 * Each case is a sentence of requests, which the test plays one by one against TimeScaleManager
 * before it compares the final pair. The cases show that a pause wins over everything, that slow
 * motion multiplies the chosen speed by 0.25, and that each request has to be ended once.
 */
namespace Tests;

public sealed class TimeScaleTests : EngineTest
{
    /// <summary>
    /// For "fast slow pause restore" the restore ends the pause, the newest request, and leaves 2 *
    /// 0.25 = 0.5 with a step of 0.02 * 0.5 = 0.01. Two slow motions do not multiply: after "slow
    /// pause slow resume" the scale is 0.25.
    /// </summary>
    [TestCase("fast", 2, 0.01f)]
    [TestCase("fast slow", 0.5f, 0.01f)]
    [TestCase("slow pause", 0, 0)]
    [TestCase("fast slow pause restore", 0.5f, 0.01f)]
    [TestCase("slow pause restore restore", 1, 0.02f)]
    [TestCase("fast slow pause aimed", 0, 0, TestName = "the end of an aim leaves a pause standing")]
    [TestCase("slow pause slow resume", 0.25f, 0.005f, TestName = "slow motion that begins in a pause outlasts it")]
    [TestCase("pause pause resume", 0, 0)]
    [TestCase("slow slow restore", 0.25f, 0.005f)]
    [TestCase("slow slow restore restore", 1, 0.02f)]
    [TestCase("restore restore slow", 0.25f, 0.005f, TestName = "a restore too many is not owed")]
    [TestCase("pause fast", 0, 0, TestName = "the speed button does not end a pause")]
    [TestCase("pause slow", 0, 0, TestName = "nor does aiming")]
    [TestCase("fast slow pause ensure", 2, 0.01f)]
    public void RequestsNest(string requests, float scale, float step)
    {
        SettingsAsset<TimeScaleSettings>.Register(new TimeScaleSettings());
        foreach (string request in requests.Split(' '))
        {
            // A word without an arm of its own, as "ensure" is, runs EnsureTimeRestore, which
            // drops the open requests but keeps the chosen speed of 2.
            Action act = request switch
            {
                "fast" => () => TimeScaleManager.ScaleRatio = 2,
                "slow" => () => TimeScaleManager.StopTime(1),
                "pause" => () => TimeScaleManager.StopTime(0),
                "restore" => TimeScaleManager.RestoreTime,
                "aimed" => TimeScaleManager.EndNewestSlowMotion,
                "resume" => TimeScaleManager.EndNewestPause,
                _ => TimeScaleManager.EnsureTimeRestore,
            };
            act();
            Frames(2);
        }

        Assert.That((Time.scale, Time.fixedDelta), Is.EqualTo((scale, step)));
    }
}
