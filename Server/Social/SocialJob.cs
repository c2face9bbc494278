namespace Server;

/// <summary>Lets simulated players act, and ends mutes.</summary>
public sealed class SocialJob(ServerState state) : Job(state)
{
    public override int NextTime(int now) => now + 1;

    public override void Run()
    {
        State.Get<Acts>().RunDue();
        State.Get<Mutes>().EndDue();
    }
}
