/*
 * Binds the names that a condition may write to delegates that read a number from a context. The
 * delegates receive the context as a parameter, so one static pair of tables serves all instances.
 * GetVar_Double and CallFunc_Double look a name up here and run its delegate, while FindFault
 * checks a parsed element against the same tables without evaluating anything. Arguments turns a
 * call's operands into typed values, and Guard replaces a failure by a fixed answer in the
 * functions that use it.
 */
namespace Game.Data;

/// <content>Every name that a condition may use.</content>
public abstract partial class ExpressionContextBase
{
    /// <summary>
    /// Only the names stand here, so that FindFault and VariableNames know them; GetVar's switch
    /// supplies the values. A name added here alone would pass FindFault and then throw when it is
    /// read.
    /// </summary>
    private static readonly string[] s_textVariables = ["platform", "abgroup", "currency"];

    /// <summary>
    /// Keys match by exact case, so "Level" is unknown although "level" exists. Each entry must
    /// yield a double: integers widen by themselves, a bool has to go through Flag.
    /// </summary>
    private static readonly Dictionary<string, Func<ExpressionContextBase, double>> s_variables = new()
    {
        ["uid"] = context => context.ClientId,
        ["usdSum"] = context => context.TotalPayment,
        ["lastMission"] = context => context.LastMission,
        ["lastHardMission"] = context => context.LastHardMission,
        ["currentEpisodeId"] = context => context.CurrentEpisodeId,
        ["level"] = context => context.Level,
        ["vipLevel"] = context => context.VipLevel,
        ["gold"] = context => context.Gold,
        ["purchases"] = context => context.Purchases,
        ["dayOfGame"] = context => context.DayOfGame,
        ["month"] = context => context.Month,
        ["day"] = context => context.Day,
        ["dayOfYear"] = context => context.DayOfYear,
        ["dayOfWeek"] = context => context.DayOfWeek,
        ["wins"] = context => context.Wins,
        ["defeats"] = context => context.Defeats,
        ["daysSincePurchase"] = context => context.DaysSinceLastPurchase,
        ["daysSinceSubExp"] = context => context.DaysSinceSubExp,
        ["time"] = context => context.Time,
        ["lostArenaBattles"] = context => context.LostArenaBattles,
        ["t_unlockTs"] = context => context.This_UnlockTimestamp,
        ["t_purchaseCount"] = context => context.This_PurchaseCount,
        ["t_isExpired"] = context => Flag(context.This_IsExpired),
    };

    /// <summary>
    /// ArgCount is the least number that FindFault accepts; CallFunc_Double does not count. An
    /// entry that reads a further index must raise it too, or a short call fails only when run. The
    /// entries with TryParse match enumeration names by exact case and give their fallback for an
    /// unknown one without a log line: an unknown difficulty makes episodeIsWon -1, not 0.
    /// isSpecialPackAvailable ignores case but has no Guard, so an unknown type throws to the
    /// caller.
    /// </summary>
    private static readonly Dictionary<string, (int ArgCount, Func<ExpressionContextBase, Arguments, double> Call)> s_functions = new()
    {
        ["getPurchaseCount"] = (1, (context, args) => context.GetPurchaseCount(args.Int(0))),
        ["isPurchased"] = (1, (context, args) => Flag(context.IsPurchased(args.Int(0)))),
        ["isActive"] = (1, (context, args) => Flag(context.IsOfferActive(args.Int(0)))),
        ["isExpired"] = (1, (context, args) => Flag(context.IsOfferExpired(args.Int(0)))),
        ["isPurchasedToday"] = (1, (context, args) => Flag(context.IsPurchasedToday(args.Int(0)))),
        ["getDaysSincePurchase"] = (1, (context, args) => context.GetDaysSinceLastPurchase(args.Int(0))),
        ["getHoursSincePurchase"] = (1, (context, args) => context.GetHoursSincePurchase(args.Int(0))),
        ["getMinutesSincePurchase"] = (1, (context, args) => context.GetMinutesSincePurchase(args.Int(0))),
        ["getHoursSinceExpired"] = (1, (context, args) => context.GetHoursSinceExpired(args.Int(0))),
        ["getHoursSincePurchase_g"] = (1, (context, args) => context.GetHoursSincePurchase_G(args.Int(0))),
        ["getHoursSinceExpired_g"] = (1, (context, args) => context.GetHoursSinceExpired_G(args.Int(0))),
        ["isPurchasedToday_g"] = (1, (context, args) => Flag(context.IsPurchasedToday_G(args.Int(0)))),
        ["getShipRank"] = (1, (context, args) => context.GetShipRank(args.Int(0))),
        ["getShipRankFull"] = (1, (context, args) => context.GetShipRankFull(args.Int(0))),
        ["getShipRankExtended"] = (1, (context, args) => context.GetShipRankExtended(args.Int(0))),
        ["getShipRankParts"] = (1, (context, args) => context.GetShipRankParts(args.Int(0))),
        ["getItems"] = (1, (context, args) => context.GetItems(args.Int(0))),
        ["isEvent"] = (1, (context, args) => Flag(context.IsEventActive(args.Int(0)))),
        ["hasEventWithActivity"] = (1, (context, args) => Guard(0, args, () =>
            Enum.TryParse(args.Text(0), out EventActivity activity) ? Flag(context.HasEventWithActivity(activity)) : 0)),
        ["date"] = (3, (context, args) => context.GetDayOfYearFromDate(args.Int(0), args.Int(1), args.Int(2))),
        ["isToday"] = (3, (context, args) => Flag(context.IsToday(args.Int(0), args.Int(1), args.Int(2)))),
        ["purchaseAmountPastDays"] = (1, (context, args) => context.PurchaseAmountPastDays(args.Int(0))),
        ["purchaseAverageModePastDays"] = (1, (context, args) => context.AverageModePurchasePastDays(args.Int(0))),
        ["isConditionTrueForSlot"] = (1, (context, args) => context.IsConditionTrueForSlot(args.Int(0))),
        ["isBattlePassActive"] = (1, (context, args) => context.IsBattlePassActive(args.Int(0))),
        ["activeSubscriptionsCount"] = (1, (context, args) => context.GetActiveSubscriptionsCount(args.Int(0))),
        ["episodeStarsCount"] = (2, (context, args) => Guard(-1, args, () =>
            Enum.TryParse(args.Text(1), out MissionDifficulty difficulty) ? context.GetEpisodeStarsCount(args.Int(0), difficulty) : -1)),
        ["episodeIsUnlocked"] = (2, (context, args) => Guard(-1, args, () =>
            Enum.TryParse(args.Text(1), out MissionDifficulty difficulty) ? Flag(context.EpisodeIsUnlocked(args.Int(0), difficulty)) : -1)),
        ["episodeIsWon"] = (2, (context, args) => Guard(-1, args, () =>
            Enum.TryParse(args.Text(1), out MissionDifficulty difficulty) ? Flag(context.EpisodeIsWon(args.Int(0), difficulty)) : -1)),
        ["isSpecialPackAvailable"] = (2, (context, args) =>
            context.IsSpecialPackAvailable(args.Int(0), Enum.Parse<SpecialPackTypes>(args.Text(1), ignoreCase: true))),
    };

    /// <summary>
    /// The two sources are joined lazily on each enumeration, numeric names first. Nothing is
    /// copied, so a search through it is linear.
    /// </summary>
    public static IEnumerable<string> VariableNames => s_variables.Keys.Concat(s_textVariables);

    /// <summary>Each function with the number of its arguments.</summary>
    public static IEnumerable<(string Name, int ArgCount)> Functions =>
        s_functions.Select(function => (function.Key, function.Value.ArgCount));

    /// <summary>What keeps a context from answering this part of an expression; null if it can.</summary>
    internal static string? FindFault(RpnElement element)
    {
        // The order matters: an unknown name is reported before arguments are counted, so the last
        // check only has to deal with functions that the table holds.
        switch (element)
        {
            // "pi" is let through in any case although neither table holds it; GetVar_Double would
            // throw for it, so the evaluator must answer it before asking the context.
            case RpnToken { ElementType: ElementType.Identifier, FullName: var name }
                when !name.Equals("pi", StringComparison.OrdinalIgnoreCase) && !VariableNames.Contains(name):
                return $"There is no variable \"{name}\"{ContentReport.Suggest(name, VariableNames)}";

            // Round and Floor are missing from s_functions as well, and CallFunc_Double would
            // reject them. They pass here, whatever the number of their arguments, because the
            // next case finds no entry for them either.
            case RpnFunction { Name: not ("Round" or "Floor") } call when !s_functions.ContainsKey(call.Name):
                return $"There is no function \"{call.Name}\"{ContentReport.Suggest(call.Name, s_functions.Keys)}";

            // The lookup both tests the name and fetches the required count. Only too few
            // arguments are a fault: date with two gives "date needs 3 arguments", with four it
            // passes.
            case RpnFunction call when s_functions.TryGetValue(call.Name,
                out (int ArgCount, Func<ExpressionContextBase, Arguments, double> Call) function) && call.ArgCount < function.ArgCount:
                return $"{call.Name} needs {function.ArgCount} arguments";

            // Literals, operators and whatever else is no identifier or function end here, since a
            // context is not asked about them.
            default:
                return null;
        }
    }

    /// <summary>
    /// Conditions calculate with numbers only, so a truth value becomes 1 or 0 and can be compared
    /// or added up.
    /// </summary>
    private static double Flag(bool value) => value ? 1 : 0;

    /// <summary>Answers the value of a function; after an error the other, with a line in the log.</summary>
    private static double Guard(double otherwise, Arguments args, Func<double> call)
    {
        // The delegate reads its arguments inside this block, so a missing argument is caught as
        // well as an error in the context's own method. episodeStarsCount with one operand throws
        // in Text(1), is logged and answers -1.
        try
        {
            return call();
        }
        catch (Exception error)
        {
            // The log line carries the function's name but not its operands, and evaluation goes
            // on with the fallback as if it were a normal result.
            _log.Error($"Can't parse value for {args.Function} condition: {error}");
            return otherwise;
        }
    }

    /// <summary>What a call passes to a function. More than it asks for does no harm.</summary>
    private readonly record struct Arguments(string Function, RpnOperand[] Values)
    {
        /// <summary>Cuts off the fraction.</summary>
        public int Int(int index) => (int)Get(index).NumValue;

        /// <summary>
        /// Unlike Int it converts nothing; the entries that need an enumeration parse the text
        /// themselves.
        /// </summary>
        public string Text(int index) => Get(index).StrValue;

        /// <summary>
        /// Throws only when an argument is really read, which is why surplus operands go unnoticed.
        /// The index counts from 0 and the message from 1: index 1 with a single operand reports
        /// argument 2.
        /// </summary>
        private RpnOperand Get(int index) =>
            index < Values.Length ? Values[index] : throw new ArgumentException($"{Function} lacks its argument {index + 1}");
    }
}
