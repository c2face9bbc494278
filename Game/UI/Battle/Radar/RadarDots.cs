namespace Game.UI;

/// <summary>The geometry of the radar: dots at even angles and random distances, none too near another. Angles are degrees.</summary>
public sealed record RadarDots(float MinOffset, float MaxOffset, float SlotRadius)
{
    /// <summary>From -180 to 180.</summary>
    public static float AngleDiff(float a, float b) => Mathf.Repeat(a - b + 180, 360) - 180;

    /// <summary>The beam turns towards smaller angles.</summary>
    public static bool HasPassed(float dot, float beamBefore, float beam) => AngleDiff(dot, beamBefore) < 0 && AngleDiff(dot, beam) >= 0;

    /// <summary>The dots that lie behind the beam, from the one it passed last.</summary>
    public static IEnumerable<int> Grabbed(int lastPassed, int count, int dotCount) =>
        Enumerable.Range(lastPassed, Math.Min(count, dotCount)).Select(dot => dot % dotCount);

    /// <summary>Which dots are golden: runs of one or two take turns with plain ones, also where the circle closes.</summary>
    public static bool[] Golden(int count, Func<double> random)
    {
        bool[] golden = new bool[count];
        bool value = random() < 0.5;
        for (int i = 0; i < count; value = !value)
        {
            for (int run = random() < 0.5 ? 2 : 1; run > 0 && i < count; run--)
                golden[i++] = value;
        }

        if (golden is [var first, var second, .., var beforeLast, var last] && first == last)
        {
            if (first == second)
                golden[0] = !first;
            else if (last == beforeLast)
                golden[^1] = !last;
        }

        return golden;
    }

    /// <summary>The least distance from the centre at which a dot stays two radii away from another, that angle aside.</summary>
    public float GetMinOffset(float nextOffset, float angle)
    {
        float a = float.DegreesToRadians(MathF.Abs(AngleDiff(angle, 0))), apart = 2 * SlotRadius;
        float across = nextOffset * MathF.Sin(a);
        return across > apart ? MinOffset : MathF.Max(MinOffset, nextOffset * MathF.Cos(a) + MathF.Sqrt(apart * apart - across * across));
    }

    /// <summary>The distance of each dot. Where there is no room beyond a neighbour, a dot stays on the rim.</summary>
    public float[] Offsets(int count, Func<double> random)
    {
        float[] offsets = new float[count];
        for (int i = 0; i < count; i++)
        {
            float least = Enumerable.Range(0, i).Select(j => GetMinOffset(offsets[j], 360f / count * (i - j))).Append(MinOffset).Max();
            offsets[i] = Mathf.Lerp(MathF.Min(least, MaxOffset), MaxOffset, (float)random());
        }

        return offsets;
    }
}
