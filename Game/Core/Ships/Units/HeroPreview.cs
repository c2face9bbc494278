/*
 * Compares what building a ship costs with what an inventory holds. Create makes a sample ship
 * from the record, and its Rank sets both prices. Stocks are read from the inventory at each call,
 * so CanMake follows later changes.
 */
namespace Game.Core;

/// <summary>A ship that the player does not own yet, and what building it takes.</summary>
public sealed class HeroPreview
{
    private readonly Inventory m_inventory;
    private readonly int m_blueprintId;

    private HeroPreview(HeroInstance hero, int blueprintId, Inventory inventory)
    {
        Hero = hero;
        m_blueprintId = blueprintId;
        m_inventory = inventory;
    }

    public HeroInstance Hero { get; }

    public int CurrentBlueprints => m_inventory.GetCount(m_blueprintId);
    public int RequiredBlueprints => HeroStorage.Const.GetBlueprintsToMakeShip(Hero.Rank);
    public int CurrentSilver => m_inventory.GetResource(CurrencyType.Silver);
    public int RequiredSilver => HeroStorage.Const.GetSilverToMakeShip(Hero.Rank);
    public bool CanMake => CurrentBlueprints >= RequiredBlueprints && CurrentSilver >= RequiredSilver;

    /// <summary>
    /// Gives null if the record or the inventory is missing, or if no ship can be made from the id.
    /// </summary>
    public static HeroPreview? Create(HeroData? data, Inventory? inventory) =>
        data != null && inventory != null && HeroInstance.Create(data.Id, 1) is { } hero
            ? new HeroPreview(hero, data.BlueprintId, inventory)
            : null;
}
