namespace Server;

/// <summary>Dates the calendar of the new day.</summary>
public sealed class PublishingJob(ServerState state) : Job(state)
{
    /// <summary>At once, too, when the clock has gone back to another day.</summary>
    public override int NextTime(int now) => State.Publisher.Day == now / DAY ? now - now % DAY + DAY : now;

    public override void Run() => State.Publisher.Publish();
}
