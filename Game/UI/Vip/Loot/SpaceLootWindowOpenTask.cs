namespace Game.UI;

/// <summary>Opens the space loot once purchases are ready.</summary>
public sealed class SpaceLootWindowOpenTask : TaskBase
{
    protected override IEnumerator Routine()
    {
        while (WindowStack.Instance == null)
            yield return null;

        yield return new SpinnerTask(new PreparePurchasesTask()).Run();
        WindowStack.Create().Push<SpaceLootWindow>();
    }
}
