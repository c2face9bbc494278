/*
 * Checks how the static GameEventManager treats handlers that change the list or throw during a
 * send. The handlers note their calls in m_heard, and the tear-down must unregister them because
 * the registrations outlast a test.
 */
namespace Tests;

public sealed class GameEventManagerTests
{
    private readonly List<string> m_heard = [];

    [TearDown]
    public void RemoveHandlers()
    {
        // Listen appears twice because the first test registers it twice, once directly and once
        // through Leave.
        foreach (GameEventManager.Handler handler in new GameEventManager.Handler[] { Listen, Listen, Leave, Fail })
            GameEventManager.RemoveHandler(handler);
        m_heard.Clear();
    }

    [Test]
    public void ChangesDuringASendCountFromTheNext()
    {
        GameEventManager.AddHandler(Leave);
        GameEventManager.AddHandler(Listen);
        GameEventManager.SendEvent(new GameEventBase());
        // Leave has just added a second Listen, but the running send still calls only the one
        // registered before it.
        Assert.That(m_heard, Is.EqualTo(new[] { "leave", "listen" }));
        GameEventManager.SendEvent(new GameEventBase());
        Assert.That(m_heard[2..], Is.EqualTo(new[] { "listen", "listen" }));
    }

    [Test]
    public void AnErrorReachesTheSenderAndSkipsLaterHandlers()
    {
        GameEventManager.AddHandler(Fail);
        GameEventManager.AddHandler(Listen);
        Assert.Throws<InvalidOperationException>(() => GameEventManager.SendEvent(new GameEventBase()));
        Assert.That(m_heard, Is.Empty);
    }

    private static void Fail(GameEventBase e) => throw new InvalidOperationException();

    private void Listen(GameEventBase e) => m_heard.Add("listen");

    private void Leave(GameEventBase e)
    {
        m_heard.Add("leave");
        GameEventManager.RemoveHandler(Leave);
        GameEventManager.AddHandler(Listen);
    }
}
