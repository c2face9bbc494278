namespace Game.Foundation;

/// <summary>Completes after some seconds of real time.</summary>
public class WaitForTimeTask(float duration) : TaskBase
{
    protected override IEnumerator Routine()
    {
        yield return new WaitForRealTime(duration);
    }
}
