using System.Reflection;

namespace Game.Core;

/// <summary>
/// Stands on a saved member that tells when something was done last, or when it may be done again: a date or Unix seconds, by whichever
/// clock, and also a dictionary of such. <see cref="Moments"/> mends it after the clock was wrong.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class MomentAttribute : Attribute;

/// <summary>
/// Mends what was noted in the player's record while the clock ran ahead, as that of a computer without a battery may do. It lies in the
/// future now, and whatever waits for it would stand still until that has come.
/// </summary>
public static class Moments
{
    /// <summary>By less than that two clocks may always differ, and nobody has to wait much longer for it.</summary>
    private const int TOLERANCE = 3600;

    private const int DAY = DailyTimeLimit.SECONDS_IN_DAY;
    private const BindingFlags DECLARED = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Takes what was noted by a clock that ran ahead back by as much. So nothing waits longer than it ever does.</summary>
    /// <returns>True if the clock has gone back since the record was last played.</returns>
    public static bool ForgetFuture(PlayerData player)
    {
        int now = TimeManager.CurrentTimeGMT0;
        long ahead = (long)player.MaxTimeGMT0 - now;
        if (ahead < TOLERANCE || !TimeManager.IsCorrect)
            return false;

        // Whole days keep the hour at which the daily timers ring.
        long back = ahead < DAY ? ahead : (ahead / DAY + 1) * DAY;

        // What is nearer to the right time than to the wrong one was noted before, or waits for its time by right.
        Visit(player, new Shift(now + ahead / 2, back));
        player.MaxTimeGMT0 = now;
        return true;
    }

    private static void Visit(object record, Shift shift)
    {
        for (Type? level = record.GetType(); level != null; level = level.BaseType)
        {
            foreach (MemberInfo member in level.GetMembers(DECLARED).Where(member => member.IsDefined(typeof(MemberAttribute))))
            {
                object? value = member is PropertyInfo property ? property.GetValue(record) : ((FieldInfo)member).GetValue(record);
                if (!member.IsDefined(typeof(MomentAttribute)))
                    VisitValue(value, record, shift);
                else if (member is PropertyInfo moment)
                    moment.SetValue(record, shift.Mend(value));
                else
                    ((FieldInfo)member).SetValue(record, shift.Mend(value));
            }
        }
    }

    private static void VisitValue(object? value, object owner, Shift shift)
    {
        if (value is null or string or ValueType || value == owner)
            return;

        IEnumerable? several = value is IDictionary map ? map.Values : value as IEnumerable;
        if (several == null)
        {
            Visit(value, shift);
            return;
        }

        foreach (object? item in several)
            VisitValue(item, owner, shift);
    }

    /// <param name="After">In Unix seconds. What lies after it was noted by the wrong clock.</param>
    private readonly record struct Shift(long After, long Back)
    {
        public object? Mend(object? moment)
        {
            switch (moment)
            {
                case int seconds:
                    return seconds > After ? (int)(seconds - Back) : seconds;
                case DateTime date:
                    return date > DateTime.UnixEpoch.AddSeconds(After) ? date.AddSeconds(-Back) : date;

                // A number that is no second of any year is a date in its binary form.
                case long number:
                    return number > int.MaxValue ? ((DateTime)Mend(DateTime.FromBinary(number))!).ToBinary()
                        : number > After ? number - Back : number;
                case IDictionary map:
                    foreach (object key in map.Keys.Cast<object>().ToList())
                        map[key] = Mend(map[key]);
                    return map;
                default:
                    return moment;
            }
        }
    }
}
