namespace Game.Foundation;

public static partial class Mathfx
{
    public enum Axis { X = 0, Y = 1, Z = 2 }

    /// <summary>Bounds that hold nothing, ready to grow around points.</summary>
    public static Bounds NegativeBounds => new() { min = Vector3.one * float.PositiveInfinity, max = Vector3.one * float.NegativeInfinity };

    public static bool Approx(Vector3 val, Vector3 about, float range) => val.SquareDistance(about) < range * range;

    public static Vector3 GetAxisVector(Axis axis) => new() { [(int)axis] = 1 };

    public static Vector3 ProjectPointOnPlane(Vector3 point, Plane plane) => point - plane.normal * plane.DistanceTo(point);

    public static Vector3 NearestPointLine(Vector3 lineStart, Vector3 lineEnd, Vector3 point) =>
        Vector3.LerpUnclamped(lineStart, lineEnd, AlongLine(lineStart, lineEnd, point));

    /// <summary>Not-a-number for a segment without length.</summary>
    public static Vector3 NearestPointSegment(Vector3 lineStart, Vector3 lineEnd, Vector3 point) =>
        Vector3.LerpUnclamped(lineStart, lineEnd, Math.Clamp(AlongLine(lineStart, lineEnd, point), 0, 1));

    /// <summary>The index at which the nearest segment begins; of two equally near ones the earlier.</summary>
    public static int NearestPointPath(IReadOnlyList<Vector3> path, Vector3 point, out Vector3 nearestPoint)
    {
        nearestPoint = point;
        float best = float.PositiveInfinity;
        int result = 0;
        for (int i = 0; i < path.Count - 1; i++)
        {
            Vector3 candidate = NearestPointSegment(path[i], path[i + 1], point);
            float distance = Vector3.Distance(point, candidate);
            if (distance < best)
            {
                best = distance;
                nearestPoint = candidate;
                result = i;
            }
        }

        return result;
    }

    /// <summary>On the ground plane: 1 when r lies left of the way from p to q, -1 when right, 0 when on it.</summary>
    public static int ConvexTurn(Vector3 p, Vector3 q, Vector3 r) => (int)CeilNormal((q.x - p.x) * (r.z - p.z) - (q.z - p.z) * (r.x - p.x));

    public static float ConvexDistance(Vector3 p, Vector3 q) => p.SquareDistance(q);

    public static Vector3 ConvexNextPoint(IReadOnlyList<Vector3> points, Vector3 p) => points.Aggregate(p, (q, r) =>
        ConvexTurn(p, q, r) is int turn && (turn < 0 || (turn == 0 && ConvexDistance(p, r) > ConvexDistance(p, q))) ? r : q);

    /// <summary>The convex hull on the ground plane, anticlockwise from the leftmost point; empty for fewer than three points.</summary>
    public static void ConvexHull(IReadOnlyList<Vector3> points, List<Vector3> hullPoints, int maxPoints)
    {
        hullPoints.Clear();
        if (points.Count < 3)
            return;

        hullPoints.Add(points.MinBy(point => (point.x, point.z)));
        do
        {
            Vector3 next = ConvexNextPoint(points, hullPoints[^1]);
            if (next.Equals(hullPoints[0]))
                return;

            hullPoints.Add(next);
        }
        while (hullPoints.Count < maxPoints);
    }

    private static float AlongLine(Vector3 start, Vector3 end, Vector3 point) =>
        Vector3.Dot(point - start, end - start) / start.SquareDistance(end);
}
