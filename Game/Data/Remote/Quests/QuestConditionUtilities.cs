namespace Game.Data;

/// <summary>What several conditions ask of a battle, and what windows ask of a condition.</summary>
public static class QuestConditionUtilities
{
    public static long CountOpponentDamageReceivedInBattle(IReadOnlyList<Unit> opponentTeam) =>
        opponentTeam.Sum(unit => (long)(int)unit.DamageReceived + (int)unit.ShieldDamageReceived);

    public static long CountPlayerDamageDealtInBattle(IReadOnlyList<Unit> playerTeam) => playerTeam.Sum(unit => unit.Stats.TotalDamage);

    public static bool IsAdsCondition(BaseCondition? condition) => condition is WatchAdsCondition or WatchAdsAmountOfTimesCondition;

    public static bool IsCompleteMissionCondition(BaseCondition? condition) =>
        condition is CompleteMissionCondition or CompleteAnyMissionCondition;

    public static bool SocialNetworkAttachmentAvailable() => !RuntimeApplication.IsWeb;

    /// <summary>Whether every design id of a list such as "1001;9003" is among the opponents. An empty list asks for nobody.</summary>
    public static bool HasDesiredOpponents(IReadOnlyList<Unit> opponents, string? specificTargets) =>
        string.IsNullOrEmpty(specificTargets) || specificTargets.Split(';').All(target => HasOpponent(opponents, target));

    private static bool HasOpponent(IReadOnlyList<Unit> opponents, string target)
    {
        if (int.TryParse(target, out int id))
            return opponents.Any(unit => unit.Data.Id == id);

        KzLog.Error($"Can't parse enemy id from value {target}");
        return false;
    }
}
