namespace Game.Scene;

/// <summary>Switches its object on some seconds after its start.</summary>
public sealed class fx_receiver_deley : Component
{
    [Serialize] private float sec = 14;

    // As a task, because the routines of an object end when it is switched off.
    protected override void OnStart() => DelegateTask.Run(LateCall());

    private IEnumerator LateCall()
    {
        yield return Wait.Seconds(sec);
        obj.Alive()?.SetActive(true);
    }
}
