/*
 * Works out from the ship and skin tables whether a currency is a blueprint or skin part, and for
 * which ship.
 */
namespace Game.Core;

/// <summary>A currency, resource, blueprint or skin part.</summary>
public sealed class CurrencyData : ItemData
{
    private Links? m_links;

    public override string Name => TextStorage.Items_Currency.Item(Id).Name;
    public override string Desc => TextStorage.Items_Currency.Item(Id).Desc;

    /// <summary>
    /// The first such question searches the tables; later ones reuse the answer.
    /// </summary>
    public override bool IsBlueprint => Linked.Ship != null;
    public override bool IsSkinPart => Linked.Skin != null;
    public override string? SkinIcon => Linked.Skin?.Icon;
    public override HeroData? AssociatedShip => Linked.Ship ?? Linked.Skin?.HeroData;

    /// <summary>
    /// The record is kept even when both links are null, so a plain currency is not searched for
    /// again.
    /// </summary>
    private Links Linked => m_links ??= new Links(
        HeroStorage.Instance.Items.FirstOrDefault(hero => hero.BlueprintId == Id),
        HeroSkinStorage.GetSkinDataBySkinPartId(Id));

    public static new CurrencyData? Get(int id) => CurrencyStorage.Instance.Get(id);

    public static new bool Exist(int id) => CurrencyStorage.Instance.Contains(id);

    /// <summary>What is made of this currency, if anything.</summary>
    private sealed record Links(HeroData? Ship, HeroSkinData? Skin);
}
