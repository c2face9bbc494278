// Shell: the input blocker and the spinner are still to come.

namespace Game.UI;

/// <summary>Blocks input while another task runs.</summary>
public sealed class SpinnerTask(TaskBase wrappedTask) : TaskBase
{
    protected override IEnumerator Routine()
    {
        yield return wrappedTask;
    }
}
