namespace Game.Foundation;

/// <summary>Shows windows one after another.</summary>
public class WinQueueTask : QueueTask
{
    public void Add<T>(Action<T>? logic = null) where T : Window => Add(new WindowTask<T>(logic));
}
