// Shell: loading the interface is still to come.

namespace Game.UI;

/// <summary>Completes when windows can be shown.</summary>
public sealed class LoadUITask : TaskBase
{
    protected override IEnumerator? Routine() => null;
}
