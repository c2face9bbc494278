namespace Game.Foundation;

/// <summary>Completes once it has been fired.</summary>
public class TriggerTask : TaskBase
{
    public bool Value { get; set; }

    public void Fire() => Value = true;

    protected override IEnumerator Routine()
    {
        while (!Value)
            yield return null;
    }
}
