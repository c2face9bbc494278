namespace Game.Battle;

public enum BattleSide { Agressor = 0, Defender = 1 }

public enum BattlePos { Front = 0, Left = 1, Right = 2, Back = 3 }

public static class BattleSides
{
    /// <summary>The side of a unit that belongs to no team.</summary>
    public const BattleSide NONE = (BattleSide)(-1);

    public static BattleSide Opposite(this BattleSide side) => side == BattleSide.Agressor ? BattleSide.Defender : BattleSide.Agressor;
}
