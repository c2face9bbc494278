// Shell: entering, starting and finishing battles, and the hand-over to the modes.
namespace Game.Battle;

/// <summary>The controller between the game modes and a battle.</summary>
public static class BattleCore
{
    public static BattleType BattleType => BattleType.Unknown;
    public static BattleInstance? BattleInstance => null;
    public static StarsConditionData? StarsCondition => null;
}
