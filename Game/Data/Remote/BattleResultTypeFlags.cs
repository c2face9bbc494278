namespace Game.Data;

/// <summary>The results of a battle that a quest counts.</summary>
[Flags]
public enum BattleResultTypeFlags { Victory = 1, Defeat = 2, Any = 3 }

public static class Helper
{
    /// <summary>A battle that the player has left counts as a defeat.</summary>
    public static BattleResultTypeFlags GetBattleResultFlag(BattleEndType endType) =>
        endType == BattleEndType.Victory ? BattleResultTypeFlags.Victory : BattleResultTypeFlags.Defeat;
}
