// Shell: its steps.
namespace Game.Economy;

/// <summary>Gets real-money purchases ready before a store opens.</summary>
public sealed class PreparePurchasesTask : TaskBase
{
    public static bool IsActive => false;

    protected override IEnumerator? Routine() => null;
}
