// Shell: everything but what the design records use.
namespace Game.Battle;

/// <summary>The two sides of a battle.</summary>
public enum BattleSide { Agressor = 0, Defender = 1 }

/// <summary>The four places of a side.</summary>
public enum BattlePos { Front = 0, Left = 1, Right = 2, Back = 3 }

/// <summary>One side of a battle.</summary>
public sealed class Player(string name = "", BattleSide side = BattleSide.Agressor)
{
    public enum AbilityUseMode { Auto = 0, Click = 1, Swipe = 2 }

    public string Name => name;
    public BattleSide Side => side;
    public IReadOnlyList<Unit> Units => [];

    public Unit AddUnit(IUnitInstance unitInstance, BattlePos position) => throw new NotImplementedException();

    public int GetAbilityUseCount(AbilityUseMode useMode) => 0;
}
