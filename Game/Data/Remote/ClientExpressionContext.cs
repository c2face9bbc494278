// Shell: everything that a condition may ask about the player.
namespace Game.Data;

/// <summary>What the names in an <see cref="Expression"/> mean on the client.</summary>
public sealed class ClientExpressionContext
{
    public static ClientExpressionContext Instance { get; } = new();
}
