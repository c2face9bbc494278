namespace Server;

/// <summary>Sends each new player a first mail.</summary>
public sealed class Welcome : Store
{
    private const string GREET = "welcome";

    public Welcome(ServerState state) : base(state) => state.Get<Acts>().On(GREET, act =>
        state.Inbox.Append(InboxStream.Of(act.Target), state.Content.ServerMail.Welcome.Clone()));

    /// <summary>A moment later, because a first commit must not wait for the configuration.</summary>
    public void Greet(int clientId) => State.Get<Acts>().Plan(new Act(GREET, Population.NOBODY, clientId), inSeconds: 0);
}
