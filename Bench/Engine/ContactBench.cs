/*
 * Times a game step in which small triggers sweep through eight boxes. Run seeds the random
 * numbers before it creates the first body; positions and speeds are drawn from the same sequence,
 * so a change in the order of creation changes the layout.
 */
namespace Bench;

public sealed class ContactBench : IBenchmark
{
    public string Name => "Engine: contacts";

    public void Run(Report report)
    {
        Rng.state = 1;
        for (int i = 0; i < 200; i++)
        {
            var obj = new SceneObject("body");
            obj.transform.position = new Vector3(Rng.Range(-10f, 10f), 0, Rng.Range(-20f, 20f));
            if (i < 8)
                obj.Add<BoxCollider>().size = new Vector3(2, 1, 4);
            else
                obj.Add<Shot>();
        }

        // Run first in a process, the usual warming ends while the runtime still counts calls in slow code, which the client never does.
        Measurement.Of(Step);
        report.Measure("a step with 8 ships and 192 moving shots", Step, "0.5 ms");
    }

    private static void Step() => App.Step(Time.fixedDelta);

    private sealed class Shot : Component
    {
        private readonly float m_speed = Rng.Range(-80f, 80f);

        protected override void OnWake()
        {
            SphereCollider collider = Add<SphereCollider>();
            collider.radius = 0.2f;
            collider.isTrigger = true;
        }

        /// <summary>
        /// PingPong folds the growing distance into 0 to 40, and the shift by 20 centres it: a
        /// distance of 50 folds to 30 and gives z = 10. The id sets shots of like speed apart.
        /// </summary>
        protected override void OnFixedStep() =>
            transform.position = transform.position with { z = Mathf.PingPong((float)Time.now * m_speed + id, 40) - 20 };
    }
}
