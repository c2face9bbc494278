namespace Game.Modes;

/// <summary>Looks at the schedule once a second, also while the game is paused. It asks no server.</summary>
public sealed class GameplayEventsObserverTask : WatchTask
{
    private static readonly WaitForRealTime s_period = new(1);

    private static GameplayEventsObserverTask? s_instance;

    private bool m_isAnnounced;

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

    protected override IEnumerator Watch()
    {
        double lastStep = Time.real;
        while (true)
        {
            double now = Time.real;
            GameplayEvents.Update((float)(now - lastStep));
            lastStep = now;
            if (GameplayEvents.IsInit && !m_isAnnounced)
            {
                m_isAnnounced = true;
                Listeners.Tell(OnInit);
            }

            yield return GameplayEvents.IsInit && GameplayEvents.IsValid ? s_period : null;
        }
    }
}
