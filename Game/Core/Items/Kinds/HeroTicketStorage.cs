/*
 * Ties ship tickets to their data path and storage type; the static Get and Exist of
 * HeroTicketData search this table through Instance.
 */
namespace Game.Core;

/// <summary>The table of ship tickets.</summary>
[StoragePath("data/items/hero_ticket_data")]
public sealed class HeroTicketStorage : ItemStorageBase<HeroTicketData>
{
    public static HeroTicketStorage Instance => (HeroTicketStorage)GetInstance<HeroTicketStorage>()!;

    public override StorageType StorageType => StorageType.Items_HeroTicket;
}
