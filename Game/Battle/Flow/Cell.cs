// Shell: its place on the battlefield.
namespace Game.Battle;

/// <summary>A place where a ship can stand.</summary>
public sealed class Cell
{
    public Unit? Unit => null;
}
