// Shell: everything that a condition may ask about the player. One that names a variable or a function fails so far.
namespace Game.Data;

/// <summary>What the names in an <see cref="Expression"/> mean on the client.</summary>
public sealed class ClientExpressionContext : IContext
{
    public static ClientExpressionContext Instance { get; } = new();

    /// <summary>The offer whose own values the names beginning with "t_" read.</summary>
    public IAPStoreOfferSlotState? CurrentOffer { get; private set; }

    public void SetCurrentOffer(IAPStoreOfferSlotState? offer) => CurrentOffer = offer;

    /// <summary>Forgets the values that were read before.</summary>
    public void ClearCache()
    {
    }

    public RpnOperand GetVar(string id) => throw new RpnException($"There is no variable {id} yet");

    public RpnOperand CallFunc(string id, RpnOperand[] args) => throw new RpnException($"There is no function {id} yet");
}
