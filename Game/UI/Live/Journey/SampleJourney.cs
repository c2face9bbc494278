/*
 * Overwrites the player's battle pass record with a made-up state in which the latest levels are
 * still unclaimed.
 */
namespace Game.UI;

/// <summary>A player on his Journey, for samples.</summary>
public static class SampleJourney
{
    public static void Prepare(int level, bool hasElitePass)
    {
        PlayerData.Current.Level = Math.Max(PlayerData.Current.Level, 20);
        if (BattlepassState.Data.CurrentSeason is not { } season)
            return;

        BattlepassState state = BattlepassState.Instance;
        state.Reset(season);
        state.Level = level;
        state.Experience = season.LevelExp * 2 / 5;
        state.HasPremium = hasElitePass;
        state.AddNewLevelToClaimedLevels(level);
        state.NotificationShowedTs = TimeManager.CurrentTime;
        // Leaves the last five levels unclaimed: at level 12 the loop claims 1 to 7, and up to
        // level 5 it claims nothing.
        for (int number = 1; number < level - 4; number++)
        {
            state.ClaimReward(number);
            if (hasElitePass)
                state.ClaimPremiumReward(number);
        }
    }
}
