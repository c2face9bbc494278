/*
 * Measures an empty frame, then adds tweens and tasks and measures the same frame again; the
 * difference between the two rows is their cost.
 */
namespace Bench;

/// <summary>A frame that does nothing but advance tweens and poll tasks.</summary>
public sealed class TweenAndTaskBench : IBenchmark
{
    private const int COUNT = 1000;
    /// <summary>
    /// At 1/60 s a frame this is 600 million frames, so nothing ends while it is measured.
    /// </summary>
    private const float NEVER_ENDING = 1e7f;

    public string Name => "Tweens and tasks";

    public void Run(Report report)
    {
        report.Measure("empty frame", Frame);
        for (int i = 0; i < COUNT; i++)
        {
            Transform target = new SceneObject("target").transform;
            if (i % 2 == 0)
                KzTween.MoveTo(target, Vector3.one, NEVER_ENDING);
            else
                KzTween.ValueTo(target, "position.x", 1, NEVER_ENDING);

            // Half of the tasks wait for time, the other half are TriggerTasks.
            TaskBase task = i % 2 == 0 ? new TriggerTask() : new WaitForTimeTask(NEVER_ENDING);
            task.Run();
        }

        report.Measure("frame with 1,000 tweens, half on members, and 1,000 waiting tasks", Frame, "0.5 ms, 0 B");
    }

    private static void Frame() => App.Step(1 / 60f);
}
