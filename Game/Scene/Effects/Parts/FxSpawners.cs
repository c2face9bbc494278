/*
 * Action switches the LifeTime off so that it cannot run out during m_delay, and starts a routine
 * that switches it on again and fills the points in list order.
 */
namespace Game.Scene;

/// <summary>Places copies of a template at its points, one after another. Its life begins to count with the first.</summary>
public sealed class FxSpawners : Component
{
    [Serialize] private int m_spawnCount;
    [Serialize] private List<Transform> m_positions = [];
    [Serialize] private float[] m_spawnDelays = [];
    [Serialize] private SceneObject m_spawnerPrefab = null!;
    [Serialize] private float m_delay;
    [Serialize] private bool m_singleSpawnerSound = true;

    public void SetCount(int count) => m_spawnCount = count > 0 ? count : m_spawnCount;

    public void Action()
    {
        Get<LifeTime>()?.enabled = false;
        // The smaller number wins: 5 copies asked for with 3 points give 3. A later SetCount does
        // not affect this run.
        StartRoutine(Spawn(Math.Min(m_positions.Count, m_spawnCount)));
    }

    private IEnumerator Spawn(int count)
    {
        yield return Wait.Seconds(m_delay);
        Get<LifeTime>()?.enabled = true;
        for (int i = 0; i < count; i++)
        {
            // Points beyond the end of the delays are filled without a further wait.
            if (i < m_spawnDelays.Length)
                yield return Wait.Seconds(m_spawnDelays[i]);

            if (Fx.SpawnUnder(m_spawnerPrefab, m_positions[i]) is { } copy && m_singleSpawnerSound)
                Fx.SilenceUnlessMiddle(copy, i, count);
        }
    }
}
