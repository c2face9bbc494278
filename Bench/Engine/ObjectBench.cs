/*
 * Compares the engine's frame callback with a direct call, driving the same 1,000 counters first
 * through App.Step and then in a loop.
 */
namespace Bench;

public sealed class ObjectBench : IBenchmark
{
    public string Name => "Engine: objects";

    public void Run(Report report)
    {
        List<Counter> counters = [.. Enumerable.Range(0, 1000).Select(_ => new SceneObject("counter").Add<Counter>())];
        report.Measure("a frame with 1,000 frame callbacks", () => App.Step(1 / 60f), "0.1 ms, 0 B");
        report.Measure("the same calls in a plain loop", () => counters.ForEach(static counter => counter.Count()));
    }

    private sealed class Counter : Component
    {
        private int m_frames;

        public void Count() => m_frames++;

        /// <summary>
        /// Goes through Count, so both rows do the same work.
        /// </summary>
        protected override void OnFrame() => Count();
    }
}
