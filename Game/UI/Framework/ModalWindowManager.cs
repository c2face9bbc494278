// Shell: the queue.
namespace Game.UI;

/// <summary>Shows pop-ups one after another.</summary>
public sealed class ModalWindowManager
{
    public static ModalWindowManager Instance { get; } = new();

    public TaskBase AddModalTask(TaskBase task) => task.Run();
}
