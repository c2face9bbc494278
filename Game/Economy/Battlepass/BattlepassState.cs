// Shell: seasons, claims and the leaderboard.
namespace Game.Economy;

/// <summary>The player's progress in the battle pass.</summary>
public sealed class BattlepassState
{
    /// <summary>The number of completed levels.</summary>
    [Member(1), Key("level")] public int Level { get; set; } = 1;

    [Member(2), Key("exp")] public int Experience { get; set; }
    [Member(3), Key("has_premium")] public bool HasPremium { get; set; }

    public static BattlepassState Instance => PlayerData.Current.Battlepass;

    public void AddExperience(int experience)
    {
        Experience = Saturating.Add(Experience, experience);
        if (GeneralData.Current.Battlepass.CurrentSeason is not { LevelExp: > 0 } season)
            return;

        while (Experience >= season.LevelExp)
        {
            Experience -= season.LevelExp;
            Level++;
            GameEventManager.SendEvent(new BattlePassLevelUpEvent());
        }
    }
}
