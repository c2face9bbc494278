namespace Game.Modes;

// Of the challenges of a rotating kind, one is current each game day. Nothing is saved: the clock alone decides.
public sealed partial class Challenge
{
    /// <summary>
    /// Whether it is the turn of this challenge among so many. The days are the player's own, counted from a date in UTC.
    /// </summary>
    public static bool CheckOrder(ChallengeData data, int total)
    {
        DateTime start = TimeConverter.ConvertUnixTimeToDateTime(Storage.StartTime).AddSeconds(TimeManager.DayStartSeconds);
        int days = (TimeManager.CurrentDateTime - start).Days;
        return data.Order == (total == 0 ? days : days % total) + 1;
    }

    /// <summary>Whether it may be fought now: each has its days, also while its page is open.</summary>
    public static bool IsOpen(ChallengeData challenge)
    {
        if (challenge.Mode != ChallengeData.EMode.ShipGraveyard)
            return challenge.TimeLimit.IsSuitable(TimeManager.CurrentTime);

        GetChallenges(challenge.Mode, out List<ChallengeData> active, out _);
        return active.Exists(wreck => wreck.Id == challenge.Id);
    }

    public static void GetChallenges(ChallengeData.EMode kind, out List<ChallengeData> active, out List<ChallengeData> inactive)
    {
        List<ChallengeData> candidates =
            Storage.List.FindAll(data => data.Mode == kind && data.TimeLimit is WeeklyTimeLimits && ArmyData.Exist(data.ArmyOrMissionId));
        active = candidates.FindAll(data => CheckOrder(data, candidates.Count));
        inactive = [.. candidates.Except(active)];
    }

    /// <summary>Whether today's challenge of that kind can drop an item whose id meets the condition.</summary>
    public static bool IsItemDropped(Predicate<int>? condition, ChallengeData.EMode kind)
    {
        GetChallenges(kind, out List<ChallengeData> active, out _);
        return condition != null && active.SelectMany(data => data.Descriptions)
            .SelectMany(description => new[] { description.TrophyRewardBundle, description.RaidRewardBundle })
            .SelectMany(bundle => bundle.GetPossibleItems())
            .Any(condition.Invoke);
    }
}
