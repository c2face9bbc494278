namespace Game.Foundation;

/// <summary>Runs its children one after another, starting at most one a frame.</summary>
public class QueueTask : ContainerTask
{
    protected override void StartChildren()
    {
        if (m_tasks.Count > 0)
            m_tasks[0].Run();
    }
}
