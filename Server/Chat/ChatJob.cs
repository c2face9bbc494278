/*
 * Runs again one second after each run, handing due lines to ChatTalk.
 */
namespace Server;

/// <summary>Lets simulated players talk.</summary>
public sealed class ChatJob(ServerState state) : Job(state)
{
    public override int NextTime(int now) => now + 1;

    public override void Run() => State.Get<ChatTalk>().RunDue();
}
