using Result = Game.Core.Crew.CanUpgradeResult;

namespace Game.Core;

/// <summary>Who of the crew may be upgraded when, and what hurrying costs.</summary>
public static class CrewRules
{
    /// <summary>The members of a perk pass through each cycle of levels in the order of their ranks.</summary>
    public static Result CheckTurn((int Rank, int Level) member, IEnumerable<(int Rank, int Level)> peers, int levelsPerCycle)
    {
        foreach ((int rank, int level) in peers)
        {
            if (Cycle(level) == Cycle(member.Level) && rank < member.Rank)
                return Result.NeedRank;
            if (Cycle(level) < Cycle(member.Level) && rank > member.Rank)
                return Result.NeedMaxCycleLevel;
        }

        return Result.Ok;

        int Cycle(int level) => levelsPerCycle > 0 ? level / levelsPerCycle : 0;
    }

    /// <summary>Whether another upgrade may start beside those that run.</summary>
    public static Result CheckRoom(int running, int vipLevel, int vipLevelForTwo, int vipLevelForThree) => running switch
    {
        1 when vipLevel < vipLevelForTwo => Result.NeedVIPLevelFor2Upgrades,
        2 when vipLevel < vipLevelForThree => Result.NeedVIPLevelFor3Upgrades,
        >= 3 => Result.MaxUpgrades,
        _ => Result.Ok,
    };

    /// <summary>
    /// The gold for a boost and the seconds left after it. The price falls with the time left and doubles with every boost.
    /// </summary>
    public static (int Cost, int RemainingTime) GetBoost(
        CrewUpgradeBoostType type, int secondsLeft, int totalSeconds, int completeCost, float halfShare, int boostCount)
    {
        // In decimal, because 0.6f of 50 is a hair above 30 and would be rounded up to 31.
        decimal whole = (decimal)secondsLeft * Saturating.Double(completeCost, boostCount) / Math.Max(totalSeconds, 1);
        decimal half = Math.Ceiling((decimal)halfShare * whole);
        return type switch
        {
            CrewUpgradeBoostType.Half => (int.CreateSaturating(half), secondsLeft / 2),
            CrewUpgradeBoostType.Complete => (int.CreateSaturating(Math.Max(whole - half * boostCount, 1)), 0),
            _ => (int.MaxValue, int.MaxValue),
        };
    }
}
