namespace Server;

/// <summary>Dates the calendar of the new day.</summary>
public sealed class PublishingJob(ServerState state) : Job(state)
{
    public override int NextTime(int now) => now - now % DAY + DAY;

    public override void Run() => State.Publisher.Publish();
}
