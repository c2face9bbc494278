namespace Game.Data;

/// <summary>Reward mails for a good place on an event's board.</summary>
public sealed class ReachRatingPlaceCondition : BaseCondition
{
    /// <summary>-1 for any event.</summary>
    [Member(1), Key("event_id")] public int EventId { get; set; } = -1;

    [Member(2), Key("lb_type")] public LeaderboardType LeaderboardType { get; set; } = LeaderboardType.Flappy;

    /// <summary>The last place that counts, from 1.</summary>
    [Member(3), Key("place_threshold")] public int MaxPlaceThreshold { get; set; } = -1;

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e) => Once(
        e is MailMessageReceivedEvent { MailDataBase: EventRewardMessage mail } && (EventId == -1 || EventId == mail.EventId) &&
        mail.LeaderboardType == LeaderboardType && mail.Rank <= MaxPlaceThreshold);
}
