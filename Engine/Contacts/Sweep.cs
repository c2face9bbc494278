namespace Engine;

/// <summary>When a solid that moves in a straight line first touches one that stands still.</summary>
internal static class Sweep
{
    private const float TOUCH = 1e-4f;
    private const int MOST_ADVANCES = 32, HALVINGS = 18;

    public static bool Overlap(in Solid a, in Solid b) => FirstTouch(a, Vector3.zero, b, out _, out _);

    /// <param name="share">Of the way, 0 when they overlap from the start.</param>
    /// <param name="point">Where they touch, on <paramref name="still"/>.</param>
    public static bool FirstTouch(Solid mover, Vector3 way, in Solid still, out float share, out Vector3 point)
    {
        if (mover.isBox && still.isBox)
        {
            bool touches = Boxes(mover, way, still, out share);
            mover.center += way * share;
            point = still.NearestCore(mover.NearestCore(still.NearestCore(mover.center)));
            return touches;
        }

        // The gap is a convex function of time, so advancing along its tangent never passes the first touch.
        Vector3 origin = mover.center;
        share = 0;
        point = default;
        for (int advance = 0; advance < MOST_ADVANCES && share <= 1; advance++)
        {
            mover.center = origin + way * share;
            Vector3 own = mover.isBox ? mover.NearestCore(NearestOnSegment(still, mover)) : NearestOnSegment(mover, still);
            Vector3 toStill = still.NearestCore(own) - own;
            float distance = toStill.length, gap = distance - mover.radius - still.radius;
            if (gap <= TOUCH)
            {
                point = still.Nearest(own);
                return true;
            }

            float approach = Vector3.Dot(way, toStill) / distance;
            if (approach <= 0)
                return false;
            share += gap / approach;
        }

        return false;
    }

    /// <summary>The point of a round solid's segment that is nearest to the other's core: where the distance stops falling.</summary>
    private static Vector3 NearestOnSegment(in Solid round, in Solid other)
    {
        if (round.half.z == 0)
            return round.center;
        Vector3 low = round.start, high = round.end;
        for (int i = 0; i < HALVINGS; i++)
        {
            Vector3 middle = (low + high) / 2;
            if (Vector3.Dot(other.NearestCore(middle) - middle, round.z) > 0)
                low = middle;
            else
                high = middle;
        }

        return (low + high) / 2;
    }

    /// <summary>Two boxes touch while none of fifteen directions separates them.</summary>
    private static bool Boxes(in Solid mover, Vector3 way, in Solid still, out float enter)
    {
        ReadOnlySpan<Vector3> own = [mover.x, mover.y, mover.z], other = [still.x, still.y, still.z];
        enter = 0;
        float leave = 1;
        for (int i = 0; i < 15; i++)
        {
            Vector3 axis = i < 3 ? own[i] : i < 6 ? other[i - 3] : Vector3.Cross(own[i / 3 - 2], other[i % 3]);
            if (axis.lengthSquared > 1e-8f && !Narrow(Vector3.Dot(mover.center - still.center, axis), Vector3.Dot(way, axis),
                mover.Reach(axis) + still.Reach(axis), ref enter, ref leave))
                return false;
        }

        return true;
    }

    /// <summary>Narrows a span of time to where offset + speed × time lies within ±reach. False when nothing is left.</summary>
    public static bool Narrow(float offset, float speed, float reach, ref float enter, ref float leave)
    {
        if (MathF.Abs(speed) < 1e-9f)
            return MathF.Abs(offset) <= reach;
        float first = (-reach - offset) / speed, second = (reach - offset) / speed;
        enter = MathF.Max(enter, MathF.Min(first, second));
        leave = MathF.Min(leave, MathF.Max(first, second));
        return enter <= leave;
    }
}
