// Shell: the stored members.
namespace Game.Data;

/// <summary>A product sold for real money.</summary>
public sealed class IAPProduct;
