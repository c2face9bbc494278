// Shell: everything but what the design records use.
namespace Game.Battle;

/// <summary>The two sides of a battle.</summary>
public enum BattleSide { Agressor = 0, Defender = 1 }

/// <summary>One side of a battle.</summary>
public sealed class Player
{
    public enum AbilityUseMode { Auto = 0, Click = 1, Swipe = 2 }

    public IReadOnlyList<Unit> Units => [];

    public int GetAbilityUseCount(AbilityUseMode useMode) => 0;
}
