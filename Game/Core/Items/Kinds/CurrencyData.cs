// Shell: members and table.
namespace Game.Core;

/// <summary>The design record of one kind of item.</summary>
public sealed class CurrencyData : ItemData
{
    public static new CurrencyData? Get(int id) => ItemData.Get(id) as CurrencyData;
}
