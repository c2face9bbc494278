namespace Game.Data;

/// <summary>Something that takes place again and again. All lengths are in days of UTC.</summary>
public class CalendarEntry
{
    /// <summary>Monday, 6 January 2025, from which all entries count.</summary>
    public const int FIRST_DAY = 1736121600;

    private const int DAY = DailyTimeLimit.SECONDS_IN_DAY;

    /// <summary>The days from one start to the next.</summary>
    public int Cycle { get; set; }

    /// <summary>The days by which the first start is later than <see cref="FIRST_DAY"/>.</summary>
    public int Offset { get; set; }

    /// <summary>0 for the whole cycle.</summary>
    public int Length { get; set; }

    public Occurrence Get(int number)
    {
        int start = FIRST_DAY + (Offset + (number - 1) * Cycle) * DAY;
        return new Occurrence(number, start, start + (Length > 0 ? Length : Cycle) * DAY);
    }

    /// <summary>The one that began last. Without gaps between them it is also the running one.</summary>
    public Occurrence GetLatest(int time) => Get((int)Math.Floor((time - FIRST_DAY - Offset * (double)DAY) / (Cycle * (double)DAY)) + 1);

    /// <summary>The running one, or else the next.</summary>
    public Occurrence GetCurrent(int time) => GetLatest(time) is var latest && latest.IsRunning(time) ? latest : Get(latest.Number + 1);
}

/// <summary>One time that an entry takes place. Numbers count from 1, times in Unix seconds. The end is outside.</summary>
public readonly record struct Occurrence(int Number, int Start, int End)
{
    public bool IsRunning(int time) => Start <= time && time < End;
}
