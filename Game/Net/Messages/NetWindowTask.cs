namespace Game.Net;

/// <summary>Shows a message once no battle and no transition is in the way, and ends when its window has closed.</summary>
public class NetWindowTask(NetMessage message) : TaskBase
{
    private TaskBase? m_window;

    /// <summary>While there are none, messages wait.</summary>
    public static INetWindows? Windows { get; set; }

    public NetMessage Message => message;

    private static bool MustWait => Windows is null or { IsInTransition: true } || GameCore.Instance?.GameState == GameState.Battle;

    public static NetWindowTask Show(NetMessage message) => (NetWindowTask)new NetWindowTask(message).Run();

    public override void Stop()
    {
        base.Stop();
        m_window?.Stop();
    }

    protected override IEnumerator Routine()
    {
        while (MustWait)
            yield return null;

        m_window = Windows!.Open(message);
        while (!m_window.HasFinished)
            yield return null;
    }
}

/// <summary>A message that asks the server at a steady pace, as long as it stands, whether it still applies.</summary>
/// <param name="poll">Asks, and calls its argument when the answer is in.</param>
public sealed class PollingWindowTask(NetMessage message, float seconds, Action<Action> poll) : NetWindowTask(message)
{
    private bool m_isAsking;

    /// <summary>
    /// Asks now, unless a question is under way: late failures of several would start the next outage when this one is over.
    /// </summary>
    public void Poll()
    {
        if (m_isAsking)
            return;

        m_isAsking = true;
        poll(() => m_isAsking = false);
    }

    protected override IEnumerator Routine()
    {
        double next = Time.real + seconds;
        for (IEnumerator window = base.Routine(); window.MoveNext();)
        {
            if (Time.real >= next)
            {
                next = Time.real + seconds;
                Poll();
            }

            yield return null;
        }
    }
}
