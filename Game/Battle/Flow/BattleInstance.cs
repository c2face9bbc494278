// Shell: everything but what the design records use.
namespace Game.Battle;

/// <summary>One running battle.</summary>
public sealed class BattleInstance
{
    public Player Agressor { get; } = new();

    public IReadOnlyList<Player> GetAllDefenders() => [];
}
