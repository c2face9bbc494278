namespace Game.Foundation;

/// <summary>Runs its children side by side.</summary>
public class ConcurTask : ContainerTask
{
    protected override void StartChildren()
    {
        // By index: a child may add others as it starts.
        for (int i = 0; i < m_tasks.Count && !HasFinished; i++)
            m_tasks[i].Run();
    }
}
