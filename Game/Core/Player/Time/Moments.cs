using System.Globalization;
using System.Reflection;

namespace Game.Core;

/// <summary>
/// Stands on a saved member that tells a time: a date or Unix seconds, and also a dictionary of such. <see cref="Moments"/> mends it after
/// the clock was wrong.
/// </summary>
/// <param name="latest">
/// Names the property that says how late the member may be now, by the clock that it is noted by. For what was done or has begun that is
/// <see cref="TimeManager.CurrentTime"/> or <see cref="TimeManager.CurrentTimeGMT0"/>, for a day's beginning or end today's. For any other
/// end the record has a property of its own, which adds the longest wait.
/// </param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class MomentAttribute(string latest) : Attribute
{
    private const BindingFlags ANY = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>For a dictionary it may be one, too, with a time for each key.</summary>
    internal object GetLatest(MemberInfo member, object record)
    {
        PropertyInfo property = typeof(TimeManager).GetProperty(latest, BindingFlags.Static | BindingFlags.Public)
            ?? member.DeclaringType!.GetProperty(latest, ANY)
            ?? throw new MissingMemberException(member.DeclaringType.Name, latest);
        return property.GetValue(record)!;
    }
}

/// <summary>
/// Mends what was noted in the player's record while the clock ran ahead: by a year, as that of a computer without a battery may do, or by
/// the hours of a time zone, where two systems share a computer. Whatever waits for such a time would stand still until it has come.
/// </summary>
public static class Moments
{
    /// <summary>By so many seconds two clocks may always differ.</summary>
    private const int TOLERANCE = 60;

    private const BindingFlags DECLARED = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Takes back what lies further ahead than it ever may, and just that far. All else may have been noted by the right clock, and stays.
    /// When the clock is behind for a while it looks as if it had been ahead before, and this way the least is lost.
    /// </summary>
    /// <returns>True if the clock has gone back since the record was last played.</returns>
    public static bool ForgetFuture(PlayerData player)
    {
        int now = TimeManager.CurrentTimeGMT0;
        if ((long)player.MaxTimeGMT0 - now < TOLERANCE || !TimeManager.IsCorrect)
            return false;

        Visit(player);
        player.MaxTimeGMT0 = now;
        return true;
    }

    private static void Visit(object record)
    {
        // They are set last, since an end may be measured from the beginning that is saved beside it.
        List<(MemberInfo Member, object Moment)> mended = [];
        for (Type? level = record.GetType(); level != null; level = level.BaseType)
        {
            foreach (MemberInfo member in level.GetMembers(DECLARED).Where(member => member.IsDefined(typeof(MemberAttribute))))
            {
                object? value = member is PropertyInfo property ? property.GetValue(record) : ((FieldInfo)member).GetValue(record);
                if (member.GetCustomAttribute<MomentAttribute>() is not { } moment)
                    VisitValue(value, record);
                else if (value != null)
                    mended.Add((member, Mend(value, moment.GetLatest(member, record))));
            }
        }

        foreach ((MemberInfo member, object moment) in mended)
        {
            if (member is PropertyInfo property)
                property.SetValue(record, moment);
            else
                ((FieldInfo)member).SetValue(record, moment);
        }
    }

    private static void VisitValue(object? value, object owner)
    {
        if (value is null or string or ValueType || value == owner)
            return;

        IEnumerable? several = value is IDictionary map ? map.Values : value as IEnumerable;
        if (several == null)
        {
            Visit(value);
            return;
        }

        foreach (object? item in several)
            VisitValue(item, owner);
    }

    private static object Mend(object moment, object latest)
    {
        if (moment is IDictionary map)
        {
            foreach (object key in map.Keys.Cast<object>().ToList())
                map[key] = Mend(map[key]!, latest is IDictionary each ? each[key]! : latest);
            return map;
        }

        DateTime end = ToDate(latest);
        if (ToDate(moment) <= end)
            return moment;

        return moment switch
        {
            int => TimeConverter.ConvertDateTimeToUnixTime(end),
            long and <= int.MaxValue => (long)TimeConverter.ConvertDateTimeToUnixTime(end),
            long => end.ToBinary(),
            _ => end,
        };
    }

    private static DateTime ToDate(object moment) => moment switch
    {
        DateTime date => date,

        // A number that is no second of any year is a date in its binary form.
        long and > int.MaxValue and var binary => DateTime.FromBinary(binary),
        _ => DateTime.UnixEpoch.AddSeconds(Convert.ToInt64(moment, CultureInfo.InvariantCulture)),
    };
}
