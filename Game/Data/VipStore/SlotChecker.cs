using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

/// <summary>Answers questions about one slot of the real-money store. Only an offer has more to say than what it awards.</summary>
public static class SlotChecker
{
    private const string LIMIT_WORD = "purchaseCount", NO_CONDITION = "0";

    /// <summary>The ship that an offer sells, by the id of its ticket.</summary>
    public static bool TryGetShipId(IAPSlotBase? slot, out int shipId, out int rank)
    {
        HeroTicketData? ticket = FindTicket(slot, (known, pack) => known.Id == pack.Id);
        (shipId, rank) = ticket != null ? (ticket.Id, ticket.Rank) : (-1, -1);
        return ticket != null;
    }

    /// <summary>The ship whose blueprints an offer sells, by the id of its ticket.</summary>
    public static bool TryGetShipIdByBP(IAPSlotBase? slot, out int shipId)
    {
        HeroTicketData? ticket = FindTicket(slot, (known, pack) => known.HeroData?.BlueprintId == pack.Id);
        shipId = ticket?.Id ?? -1;
        return ticket != null;
    }

    public static bool TryGetDiscount(IAPSlotBase? slot, out int discount)
    {
        discount = slot is IAPStoreOfferSlot offer ? offer.Discount : -1;
        return slot is IAPStoreOfferSlot;
    }

    public static bool TryGetDescription(IAPSlotBase? slot, out string description)
    {
        description = slot is IAPStoreOfferSlot offer ? offer.Desc.FindStringForCurrentLanguage() ?? "" : "";
        return slot is IAPStoreOfferSlot;
    }

    /// <summary>How long the offer stays on sale.</summary>
    public static bool TryGetTimer(IAPSlotBase? slot, out int secondsLeft)
    {
        secondsLeft = -1;
        if (slot is not IAPStoreOfferSlot { IsTimeLimited: true } ||
            IAPStoreState.Instance.GetState(slot.SlotId, true) is not IAPStoreOfferSlotState state ||
            !TimersInfo.TimerExists(state.TimerId))
        {
            return false;
        }

        secondsLeft = TimersInfo.SecondsLeftOnTimer(state.TimerId);
        return true;
    }

    /// <summary>How often the player may buy an offer.</summary>
    public static bool TryGetLimit(IAPSlotBase? slot, out int limit)
    {
        limit = -1;
        return slot is IAPStoreOfferSlot { IsTimeLimited: true } offer && TryGetLimit(offer.ConditionExpression, out limit);
    }

    /// <summary>Reads the 3 out of <c>t_purchaseCount &lt; 3</c>, the first time that a condition says such a thing.</summary>
    public static bool TryGetLimit(string? slotExpression, out int limit)
    {
        limit = -1;
        if (slotExpression?.Split(LIMIT_WORD) is not [_, var rest, ..])
            return false;

        string digits = string.Concat(rest.SkipWhile(letter => !char.IsAsciiDigit(letter)).TakeWhile(char.IsAsciiDigit));
        if (int.TryParse(digits, out int number))
            limit = number;
        return limit >= 0;
    }

    /// <summary>Whether an offer may be shown: its condition holds, or it has none and never goes on sale by itself.</summary>
    public static bool TryGetCondition(IAPSlotBase? slot, out bool result)
    {
        result = slot is IAPStoreOfferSlot offer
            && (offer.ConditionExpression == NO_CONDITION || StoreConditions.Holds(offer.ConditionExpression));
        return slot is IAPStoreOfferSlot;
    }

    /// <summary>What the buyer gets, with the contents of a bundle in its place.</summary>
    public static SecureItemPack[] GetAwards(IAPSlotBase? slot) => slot switch
    {
        IAPStoreSlot { Item: { } item } => [.. ItemHelper.Process(item)],
        IAPStoreContextSlot context => [.. context.GetItems()],
        _ => [],
    };

    private static HeroTicketData? FindTicket(IAPSlotBase? slot, Func<HeroTicketData, SecureItemPack, bool> matches) =>
        slot is IAPStoreOfferSlot offer
            ? ItemHelper.Process(offer.Item)
                .Select(pack => HeroTicketStorage.Instance.Items.FirstOrDefault(ticket => matches(ticket, pack)))
                .FirstOrDefault(ticket => ticket != null)
            : null;
}
