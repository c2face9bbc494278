/*
 * Answers the variables and functions of an expression from abstract members that a subclass fills
 * in. GetVar handles the three text variables itself and passes other names to GetVar_Double,
 * while CallFunc wraps the number from CallFunc_Double; both numeric methods look the name up in a
 * static table and run the delegate found on this instance. A new name therefore needs a member
 * here and a table entry, and a text variable a branch in GetVar. Unknown names end in an
 * ArgumentException.
 */
namespace Game.Data;

/// <summary>
/// What the names in an <see cref="Expression"/> mean. <see cref="ClientExpressionContext"/> answers them for the player;
/// the tables of all names stand beside this file, in <c>ExpressionContextBase.Names.cs</c>.
/// </summary>
public abstract partial class ExpressionContextBase : IContext
{
    /// <summary>Begins the names of the values that belong to the offer being looked at.</summary>
    protected const string s_thisPrefix = "t_";

    /// <summary>Names that a context with a cache reads afresh every time.</summary>
    protected static readonly string[] s_cacheSkipFields = ["level", "vipLevel", "activeSubscriptionsCount"];

    /// <summary>
    /// Shared with subclasses and used by Guard, so what they write through it appears under the
    /// name of this base type.
    /// </summary>
    protected static readonly Logger _log = LogManager.GetLogger(typeof(ExpressionContextBase));

    /// <summary>
    /// Platform, Currency and ABGroup are the text values. They reach an expression only through
    /// GetVar, as GetVar_Double has no entry for them.
    /// </summary>
    public abstract string Platform { get; }
    public abstract string Currency { get; }
    /// <summary>
    /// Conditions know this as "uid" and TotalPayment as "usdSum". The table ties name and property
    /// together, so renaming a property leaves existing conditions intact, but renaming a key
    /// breaks them.
    /// </summary>
    public abstract int ClientId { get; }
    public abstract int TotalPayment { get; }
    public abstract int LastMission { get; }
    public abstract int LastHardMission { get; }
    public abstract int CurrentEpisodeId { get; }
    public abstract int Level { get; }
    public abstract int VipLevel { get; }
    public abstract int Gold { get; }
    public abstract int Purchases { get; }
    public abstract int DayOfGame { get; }

    /// <summary>No condition can ask for it.</summary>
    public abstract int Year { get; }

    public abstract int Month { get; }
    public abstract int Day { get; }
    public abstract int DayOfYear { get; }
    public abstract int DayOfWeek { get; }
    public abstract int Wins { get; }
    public abstract int Defeats { get; }
    public abstract string ABGroup { get; }
    public abstract int DaysSinceLastPurchase { get; }
    public abstract int DaysSinceSubExp { get; }
    public abstract int Time { get; }
    public abstract int LostArenaBattles { get; }

    /// <summary>
    /// These three are read under names with the t_ prefix and concern one offer, so their answers
    /// change with the offer under examination.
    /// </summary>
    public abstract int This_UnlockTimestamp { get; }
    public abstract int This_PurchaseCount { get; }
    public abstract bool This_IsExpired { get; }

    /// <summary>
    /// IsPurchased is derived from this count, so an implementation decides both answers here.
    /// </summary>
    public abstract int GetPurchaseCount(int iapSlotId);
    public abstract bool IsOfferActive(int offerId);
    public abstract bool IsOfferExpired(int offerId);
    public abstract bool IsPurchasedToday(int iapSlotId);
    public abstract int GetDaysSinceLastPurchase(int iapSlotId);
    /// <summary>
    /// Keeps the fraction, unlike the count of days, so a condition can tell 1.5 hours from 1. The
    /// float widens to double on return: 0.1f arrives as about 0.1000000015, so compare with &lt;
    /// or &gt; rather than for equality.
    /// </summary>
    public abstract float GetHoursSincePurchase(int iapSlotId);
    public abstract float GetMinutesSincePurchase(int iapSlotId);
    public abstract float GetHoursSinceExpired(int offerId);
    /// <summary>
    /// The _G methods take the id of a group instead of a slot or an offer; conditions write them
    /// with a small _g.
    /// </summary>
    public abstract float GetHoursSincePurchase_G(int groupId);
    public abstract float GetHoursSinceExpired_G(int groupId);
    public abstract bool IsPurchasedToday_G(int groupId);
    public abstract float GetShipRank(int shipId);
    public abstract float GetShipRankFull(int shipId);
    public abstract int GetShipRankExtended(int shipId);
    public abstract float GetShipRankParts(int shipId);
    public abstract int GetItems(int itemId);
    public abstract bool IsEventActive(int eventId);
    /// <summary>
    /// TryParse also accepts digits, so an implementation may receive a number that the enumeration
    /// does not define.
    /// </summary>
    public abstract bool HasEventWithActivity(EventActivity activity);
    /// <summary>
    /// The order is day, month, year, here and in IsToday: date(5, 3, 2024) asks for 5 March.
    /// </summary>
    public abstract int GetDayOfYearFromDate(int day, int month, int year);
    public abstract bool IsToday(int day, int month, int year);
    public abstract int PurchaseAmountPastDays(int days);
    public abstract int AverageModePurchasePastDays(int days);
    /// <summary>
    /// Returned as an int and passed on without Flag, so the condition sees exactly the number that
    /// the implementation chooses.
    /// </summary>
    public abstract int IsConditionTrueForSlot(int vipStoreSlotId);
    public abstract int IsBattlePassActive(int battlepassId);
    public abstract int GetActiveSubscriptionsCount(int offerId);
    /// <summary>
    /// Guard answers -1 for this and the two episode checks below when the difficulty cannot be
    /// read, so a test for "== 0" is then false too.
    /// </summary>
    public abstract int GetEpisodeStarsCount(int episodeId, MissionDifficulty difficulty);
    public abstract bool EpisodeIsUnlocked(int episodeId, MissionDifficulty difficulty);
    public abstract bool EpisodeIsWon(int episodeId, MissionDifficulty difficulty);
    public abstract int IsSpecialPackAvailable(int vipStoreSlotId, SpecialPackTypes specialPackType);

    public bool IsPurchased(int iapSlotId) => GetPurchaseCount(iapSlotId) > 0;

    /// <exception cref="ArgumentException">There is no such variable.</exception>
    public virtual RpnOperand GetVar(string id) => id switch
    {
        "platform" => new RpnOperand(Platform),
        "abgroup" => new RpnOperand(ABGroup),
        "currency" => new RpnOperand(Currency),
        _ => new RpnOperand(GetVar_Double(id)),
    };

    /// <exception cref="ArgumentException">There is no such function, or it lacks an argument.</exception>
    public RpnOperand CallFunc(string id, RpnOperand[] args) => new(CallFunc_Double(id, args));

    /// <summary>
    /// The null test comes first because a dictionary lookup throws on a null key; this way null
    /// gets the same message as an unknown name.
    /// </summary>
    public double GetVar_Double(string? id) =>
        id != null && s_variables.TryGetValue(id, out Func<ExpressionContextBase, double>? read) ? read(this)
            : throw new ArgumentException($"Unknown variable '{id}'");

    public double CallFunc_Double(string? id, RpnOperand[] args)
    {
        if (id == null || !s_functions.TryGetValue(id, out (int ArgCount, Func<ExpressionContextBase, Arguments, double> Call) function))
            throw new ArgumentException($"Unknown function '{id}'");

        // The operands are not counted here. A missing one shows only when the delegate reads it,
        // and guarded functions then return their fallback instead of throwing.
        return function.Call(this, new Arguments(id, args));
    }
}
