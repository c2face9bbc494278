/*
 * Calls UICore.Load only where no instance exists, then waits until it is loaded or gone.
 */
namespace Game.UI;

/// <summary>Completes when windows can be shown.</summary>
public sealed class LoadUITask : TaskBase
{
    protected override IEnumerator Routine()
    {
        if (UICore.Instance is null)
            yield return UICore.Load();
        while (UICore.Instance is not null && !UICore.IsLoaded)
            yield return null;
    }
}
