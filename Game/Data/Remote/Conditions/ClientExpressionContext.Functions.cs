/*
 * Answers the functions that conditions call, from the current state of the player, the store, the
 * events and the clock. Most are a single lookup that turns a missing slot, offer or ship into 0,
 * false or -1. The two checks of pack slots run inside Guard, which makes 1 or 0 of their answer
 * and 0 of an exception. One of them evaluates a gift's condition while another may still be
 * running, so it counts the depth and puts the outer context back. Unlike variables, the results
 * are not kept by this class.
 */
namespace Game.Data;

/// <content>What the functions read.</content>
public sealed partial class ClientExpressionContext
{
    /// <summary>Conditions that ask for each other's slots would never end.</summary>
    private const int MAX_DEPTH = 16;

    /// <summary>
    /// EvaluateToBool evaluates against the shared Instance, so this adds up over a whole chain of
    /// nested conditions. Only EvaluateNested changes it, and its finally block keeps it balanced
    /// after an exception.
    /// </summary>
    private int m_depth;

    public override int GetPurchaseCount(int iapSlotId) => Store.GetState(iapSlotId, false)?.PurchaseCount ?? 0;

    /// <summary>
    /// Comparing with true makes an offer without a state count as not active.
    /// </summary>
    public override bool IsOfferActive(int offerId) => Store.GetOfferState(offerId, false)?.IsUnlocked == true;

    public override bool IsOfferExpired(int offerId) => Store.GetOfferState(offerId, false)?.HasExpired == true;

    public override bool IsPurchasedToday(int iapSlotId) => Store.GetState(iapSlotId, false)?.IsPurchasedToday == true;

    /// <summary>
    /// An unknown slot and one that was never bought both give -1. A condition such as "less than 3
    /// days" therefore holds for them too, unless it also asks for at least 0.
    /// </summary>
    public override int GetDaysSinceLastPurchase(int iapSlotId) =>
        GetDaysSince(Store.GetState(iapSlotId, true)?.LastPurchaseTimestamp ?? -1);

    public override float GetHoursSincePurchase(int iapSlotId) =>
        GetHoursSince(Store.GetState(iapSlotId, false)?.LastPurchaseTimestamp ?? -1);

    public override float GetMinutesSincePurchase(int iapSlotId) =>
        GetMinutesSince(Store.GetState(iapSlotId, false)?.LastPurchaseTimestamp ?? -1);

    public override float GetHoursSinceExpired(int offerId) =>
        GetHoursSince(Store.GetOfferState(offerId, false)?.LastExpiredTimestamp ?? -1);

    public override float GetHoursSincePurchase_G(int groupId) => GetHoursSince(Store.GetLastPurchaseTsInGroup(groupId));

    public override float GetHoursSinceExpired_G(int groupId) => GetHoursSince(Store.GetLastExpiredTsInGroup(groupId));

    public override bool IsPurchasedToday_G(int groupId) => Store.IsPurchasedTodayInGroup(groupId);

    public override float GetShipRank(int shipId) => GetShip(shipId)?.RankEx ?? 0;

    public override float GetShipRankFull(int shipId) => GetShip(shipId)?.Rank ?? 0;

    /// <summary>
    /// The cast cuts a fraction off: 7.9 becomes 7.
    /// </summary>
    public override int GetShipRankExtended(int shipId) => (int)(GetShip(shipId)?.RankExWithUpgradeLevel ?? 0);

    public override float GetShipRankParts(int shipId) => GetShip(shipId)?.RankUpgradeCount ?? 0;

    public override int GetItems(int itemId) => Me.Inventory.GetCount(itemId);

    public override bool IsEventActive(int eventId) => GameplayEvents.IsCurrentEvent(eventId);

    public override bool HasEventWithActivity(EventActivity activity) => GameplayEvents.HasEventsWithActivity(activity);

    /// <summary>
    /// The year matters because of leap days: 1 March is day 60 in an ordinary year and day 61 in a
    /// leap year. A date that doesn't exist throws, and no Guard catches it here.
    /// </summary>
    public override int GetDayOfYearFromDate(int day, int month, int year) => new DateTime(year, month, day).DayOfYear;

    public override bool IsToday(int day, int month, int year) => TimeManager.CurrentDateTime.Date == new DateTime(year, month, day);

    /// <summary>
    /// With no recorded transactions the answer is the total of all payments, whatever number of
    /// days is asked for.
    /// </summary>
    public override int PurchaseAmountPastDays(int days) => Me.IAPTransactionHistory is { TransactionDateByPrice.Count: > 0 } history
        ? history.GetSumForPastDays(days, TimeManager.CurrentDateTimeGMT0)
        : TotalPayment;

    public override int AverageModePurchasePastDays(int days) =>
        Me.IAPTransactionHistory.GetAverageModeForPastDays(days, TimeManager.CurrentDateTimeGMT0);

    public override int IsBattlePassActive(int battlepassId) =>
        BattlepassState.Instance is { StateIsActive: true } state && state.CurrentSeasonId == battlepassId ? 1 : 0;

    public override int GetActiveSubscriptionsCount(int offerId) =>
        Me.Subscriptions.List.Count(subscription => subscription.IAPStoreSlotId == offerId);

    public override int GetEpisodeStarsCount(int episodeId, MissionDifficulty difficulty) =>
        Me.GetEpisodeStarsForMainMission(episodeId, difficulty);

    public override bool EpisodeIsUnlocked(int episodeId, MissionDifficulty difficulty) => Me.IsEpisodeUnlocked(episodeId, difficulty);

    public override bool EpisodeIsWon(int episodeId, MissionDifficulty difficulty) => Me.IsEpisodeWon(episodeId, difficulty);

    /// <summary>
    /// Translates the gift's id into its store slot first. An unknown gift quietly gives 0, whereas
    /// IsConditionTrueForSlot logs an error for it.
    /// </summary>
    public override int IsSpecialPackAvailable(int vipStoreSlotId, SpecialPackTypes specialPackType) =>
        VipStoreData.GetGiftById(vipStoreSlotId) is { } gift ? IsSpecialPackSlotAvailable(gift.SlotId, specialPackType) : 0;

    /// <summary>Whether the condition of a gift in the VIP store holds, and its purchase limit is not used up.</summary>
    public override int IsConditionTrueForSlot(int vipStoreSlotId) => Guard(vipStoreSlotId, () =>
    {
        // If two gifts ask for each other, the depth climbs from 0 to 16 and the seventeenth call
        // throws. Its own Guard turns that into 0, and the outer conditions go on with this
        // answer. Without the check the stack would overflow, which can't be caught.
        if (m_depth >= MAX_DEPTH)
            throw new InvalidOperationException("Its condition leads back to itself");

        string condition = FindGift(vipStoreSlotId).CustomCondition;
        if (!EvaluateNested(condition))
            return false;

        // Without a limit in the condition the store isn't asked, so a missing slot is an error
        // only for gifts that have one. With a limit of 3, a count of 2 passes and a count of 3
        // doesn't.
        return !SlotChecker.TryGetLimit(condition, out int limit) || limit > RequireState(vipStoreSlotId).PurchaseCount;
    });

    /// <summary>Whether a new day, or a new week, has begun since the last purchase.</summary>
    public int IsSpecialPackSlotAvailable(int slotID, SpecialPackTypes specialPackType) => Guard(slotID, () =>
    {
        int lastPurchase = RequireState(slotID).LastPurchaseTimestamp;
        // A slot that was never bought is available for any type of pack, even one that the switch
        // below refuses.
        if (lastPurchase == 0)
            return true;

        // Dates are compared, not hours: a daily pack bought at 23:50 is available again at 00:10.
        // A weekly one bought on Sunday returns on Monday, but one bought on Monday stays closed
        // until the next Monday.
        DateTime then = TimeConverter.ConvertUnixTimeToDateTime(lastPurchase).Date;
        DateTime today = TimeManager.CurrentDateTime.Date;
        return specialPackType switch
        {
            SpecialPackTypes.Daily => (today - then).Days >= 1,
            SpecialPackTypes.Weekly => GetWeekStartDate(then) != GetWeekStartDate(today),
            _ => false,
        };
    });

    /// <summary>The Monday of the date's week.</summary>
    public static DateTime GetWeekStartDate(DateTime date) => QuestsActivityState.GetWeekStartDate(date);

    private static HeroInstance? GetShip(int shipId) => Me.HeroCollection.TryGet(shipId);

    /// <summary>
    /// Throws for an unknown slot, as RequireState does, so call both only inside Guard.
    /// </summary>
    private static VipStoreData.Category.SubCategory.Gift FindGift(int slotId) =>
        VipStoreData.GetGiftById(slotId) ?? throw new InvalidOperationException("The VIP store has no gift with this slot");

    private static IAPStoreSlotState RequireState(int slotId) =>
        Store.GetState(slotId, true) ?? throw new InvalidOperationException("The real-money store has no such slot");

    /// <summary>0 without a player, and after an error, which is logged with the slot.</summary>
    private static int Guard(int slotId, Func<bool> answer)
    {
        // A condition that compares the result with 0 can't tell a real no from a missing player
        // or an error.
        if (PlayerData.WorkingCopy == null)
            return 0;

        try
        {
            return answer() ? 1 : 0;
        }
        catch (Exception error)
        {
            _log.Error($"{slotId}  {error}");
            return 0;
        }
    }

    /// <summary>Evaluates a text while another one is being evaluated, which then goes on with its own context.</summary>
    private bool EvaluateNested(string condition)
    {
        // Evaluate sets the evaluator's context and leaves it there, so it has to be remembered
        // before the nested call. Otherwise the rest of an outer condition that runs with
        // ExpectCommand's Witness would be answered by Instance, and its values would not be
        // noted.
        IContext? outer = Evaluator.CurrentContext;
        m_depth++;
        try
        {
            return EvaluateToBool(condition);
        }
        finally
        {
            m_depth--;
            Evaluator.SetContext(outer);
        }
    }
}
