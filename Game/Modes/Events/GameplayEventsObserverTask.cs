namespace Game.Modes;

/// <summary>Looks at the schedule once a second, also while the game is paused. It asks no server.</summary>
public sealed class GameplayEventsObserverTask : TaskBase
{
    private static readonly WaitForRealTime s_period = new(1);

    private static GameplayEventsObserverTask? s_instance;

    /// <summary>Once in each run, when the schedule is ready.</summary>
    public static Action? OnInit { get; set; }

    public static void Start()
    {
        AccountScope.OnEnd(OnRestart);
        s_instance?.Stop();
        s_instance = new GameplayEventsObserverTask();
        s_instance.Run();
    }

    public static void OnRestart() => s_instance?.Stop();

    protected override IEnumerator Routine()
    {
        double lastStep = Time.real;
        bool isAnnounced = false;
        while (true)
        {
            double now = Time.real;
            GameplayEvents.Update((float)(now - lastStep));
            lastStep = now;
            if (GameplayEvents.IsInit && !isAnnounced)
            {
                isAnnounced = true;
                OnInit?.Invoke();
            }

            yield return GameplayEvents.IsInit && GameplayEvents.IsValid ? s_period : null;
        }
    }
}
