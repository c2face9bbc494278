// Shell: price, name and purchase context.
namespace Game.Data;

/// <summary>A slot of the real-money store.</summary>
public abstract class IAPSlotBase;
