/*
 * Counts two winter currencies through inventory handlers and makes the gifts available again
 * after a day. Initialize does both jobs: it replaces the handlers of an earlier call, then clears
 * the taken gifts if enough time has passed. The handlers work on their own afterwards, but the
 * gifts are checked only when Initialize runs.
 */
namespace Game.Modes;

/// <summary>What the player keeps of a winter event.</summary>
public sealed class XmasEventState
{
    public const string GOLDEN_BELLS_ACQUIRED = "golden_bells_acquired";
    public const string DATA_HAS_TRANSFERED = "data_has_transfered";
    public const string QUEST_SET_POINTS = "battle_pass_points";
    public const string SLOTS_ALREADY_GET = "slots_already_get";
    public const string LAST_SLOTS_CLEAR = "last_slots_clear";

    private Inventory.Handler? m_ratingHandler;
    private Inventory.Handler? m_battlepassHandler;

    [Member(1), Key(GOLDEN_BELLS_ACQUIRED)] public int GoldenBellsAcquired { get; set; }
    [Member(2), Key(DATA_HAS_TRANSFERED)] public bool DataHasTransfered { get; set; }
    [Member(3), Key(QUEST_SET_POINTS)] public int QuestSetPoints { get; set; }

    /// <summary>The gifts that the player has taken: one bit for each, by its id.</summary>
    [Member(4), Key(SLOTS_ALREADY_GET)] public int SlotsAlreadyGet { get; set; }

    /// <summary>When the gifts last came back, in the form of <see cref="DateTime.ToBinary"/>.</summary>
    [Member(5), Key(LAST_SLOTS_CLEAR), Moment(nameof(TimeManager.CurrentTimeGMT0))] public long LastSlotsClear { get; set; }

    public void Initialize()
    {
        CurrencyStorage.Constants currencies = CurrencyStorage.Const;
        m_ratingHandler = SeasonalCounting.Watch(m_ratingHandler, currencies.XmasEventCurrencyId, OnXmasCurrencyAdd);
        m_battlepassHandler = SeasonalCounting.Watch(m_battlepassHandler, currencies.XmasTrialRewardId, OnBattlePassCurrencyReceived);

        DateTime now = TimeManager.CurrentDateTimeGMT0;
        // Measures 24 full hours, not a change of date: cleared at 10:00, the gifts are still
        // taken at 09:00 the next day. A stored 0 reads as the year 1, so the gifts are cleared at
        // once.
        if (now - DateTime.FromBinary(LastSlotsClear) >= TimeSpan.FromDays(1))
        {
            SlotsAlreadyGet = 0;
            // The next day counts from this call, not from the moment the last one ran out.
            LastSlotsClear = now.ToBinary();
        }
    }

    public void OnXmasCurrencyAdd(ItemPack itemPack, bool notify)
    {
        GoldenBellsAcquired = Saturating.Add(GoldenBellsAcquired, itemPack.Count);
        PlayerSession.PostScore(LeaderboardType.AncientEyeEventCurrency, useShortCheckCycle: true);
    }

    /// <summary>
    /// These points are only added up; unlike the other currency, they post no score.
    /// </summary>
    public void OnBattlePassCurrencyReceived(ItemPack itemPack, bool notify) =>
        QuestSetPoints = Saturating.Add(QuestSetPoints, itemPack.Count);
}
