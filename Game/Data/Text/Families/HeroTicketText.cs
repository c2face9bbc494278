namespace Game.Data;

/// <summary>The texts of a ship ticket.</summary>
public sealed class HeroTicketText : ItemText<HeroTicketText>;

/// <summary>The family of lines <c>itemsHeroTicket_ID_FIELD_INDEX</c>.</summary>
public sealed class HeroTicketTextStorage()
    : IntKeyTextStorage<HeroTicketText>(StorageType.Items_HeroTicket, "items/heroTicket.txt", "itemsHeroTicket", "Items/HeroTicket/");
