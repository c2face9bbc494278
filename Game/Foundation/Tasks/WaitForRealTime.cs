namespace Game.Foundation;

/// <summary>Yielded by a task's own routine: waits for seconds that the time scale doesn't touch. Zero or less costs no frame.</summary>
public sealed class WaitForRealTime(float seconds)
{
    public float Seconds { get; } = seconds;
}
