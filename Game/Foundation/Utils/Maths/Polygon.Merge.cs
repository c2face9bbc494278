/*
 * Traces the outer outline of overlapping polygons into one new polygon. Merge first has
 * TryAndValidate turn each polygon clockwise, so that outside lies to the left of its edges, then
 * starts at a vertex outside all the others and walks from edge to edge. NextTurn picks the
 * nearest edge that Crossing accepts, and the walk ends when it is back at the starting vertex.
 * Simplify then removes short edges. The polygons passed in stay reversed, even when the merge
 * fails later.
 */
namespace Game.Foundation;

public sealed partial class Polygon
{
    private const float SAME_POINT_SQUARED = 1e-10f;
    private const int MAX_OUTLINE_POINTS = 1000;
    private const float MIN_EDGE_LENGTH = 1.5f;

    /// <summary>False when two vertices coincide; otherwise turns all polygons clockwise, in place.</summary>
    public static bool TryAndValidate(IReadOnlyList<Polygon> polygons)
    {
        // Coordinates are compared exactly here, without the tolerance of Coincide, and equal
        // vertices within one polygon count too.
        if (HaveMatchingVertices(polygons))
            return false;

        foreach (Polygon polygon in polygons.Where(polygon => !polygon.IsClockwise()))
            polygon.Reverse();
        return true;
    }

    /// <summary>The first vertex that lies outside all other polygons.</summary>
    public static VertexAddr? GetMergeStartVertex(IReadOnlyList<Polygon> polygons) => EdgesOf(polygons)
        .FirstOrDefault(edge => !polygons.Where((_, index) => index != edge.From.PolyIndex).Any(other => other.IsInside(edge.Start)))?.From;

    /// <summary>The outline of the union of overlapping polygons; null, with an error in the log, when there is none.</summary>
    public static Polygon? Merge(IReadOnlyList<Polygon> polygons)
    {
        if (!TryAndValidate(polygons))
            return Fail("Polygons are invalid to merge");
        // Must follow the validation, because reversing a polygon changes the index of its
        // vertices.
        if (GetMergeStartVertex(polygons) is not { } start)
            return Fail("Can't get starting vertex");

        // Walks clockwise along the edges, turning onto the first one that leads outwards.
        List<Edge> edges = [.. EdgesOf(polygons)];
        Edge current = edges.First(edge => edge.From == start);
        Edge? previous = null;
        Vector2 position = current.Start;
        // The starting vertex is not entered here; it comes last, as the corner that closes the
        // walk.
        var outline = new List<Vector2>();
        var visited = new HashSet<VertexAddr>();
        while (outline.Count <= MAX_OUTLINE_POINTS)
        {
            // The previous edge is left out because it runs through the current position and could
            // be hit again at once.
            if (NextTurn(edges.Where(edge => edge != current && edge != previous), position, current.End) is not var (next, hit))
                return Fail("Can't merge the polygons, one of the segments doesn't cross any other");

            outline.Add(position = hit);
            if (next.From == current.To && next.From == start)
                return new Polygon(Simplify(outline));
            // Coming to the same corner twice without passing the start means the walk is circling
            // and would never close.
            if (next.From == current.To && !visited.Add(next.From))
                return Fail("Can't close the polygon");

            previous = current;
            current = next;
        }

        return Fail("JIC, this shouldn't happen");
    }

    /// <summary>
    /// Finds the nearest hit on the way to the goal; at equal distance, the edge whose end lies
    /// left of or on the rival's line wins.
    /// </summary>
    private static (Edge Edge, Vector2 Hit)? NextTurn(IEnumerable<Edge> candidates, Vector2 position, Vector2 goal)
    {
        (Edge Edge, Vector2 Hit)? best = null;
        float bestDistance = float.MaxValue;
        foreach (Edge edge in candidates)
        {
            if (Crossing(edge, position, goal) is not { } hit)
                continue;

            float distance = position.SquareDistance(hit);
            bool isFurtherOut = best is var (rival, _) && AngleDir(rival.End - rival.Start, edge.End - rival.Start) <= 0;
            if (distance < bestDistance || (distance == bestDistance && isFurtherOut))
            {
                best = (edge, hit);
                bestDistance = distance;
            }
        }

        return best;
    }

    private static Vector2? Crossing(Edge edge, Vector2 position, Vector2 goal)
    {
        // An edge that ends here has nothing left to follow.
        if (Coincide(edge.End, position))
            return null;

        // Not computed: rounding, or an edge that runs straight on, would lose the corner.
        if (Coincide(edge.Start, goal))
            return edge.Start;

        // Zero or less means left or straight on. Heading (0, 1) with the edge's end at (-1, 1)
        // gives 1 * -1 - 0 * 1 = -1, so the edge is taken.
        bool leadsOutwards = AngleDir(goal - position, edge.End - position) <= 0;
        // For parallel edges the division by zero gives no number between 0 and 1, so they don't
        // cross.
        return leadsOutwards && LineSegIntersection(out Vector2 hit, position, goal - position, edge.Start, edge.End - edge.Start) &&
            !Coincide(hit, edge.End) ? hit : null;
    }

    /// <summary>Replaces the ends of short edges by their midpoint, down to a triangle.</summary>
    private static Vector2[] Simplify(List<Vector2> points)
    {
        for (int i = 0; points.Count > 3 && i < points.Count;)
        {
            int next = (i + 1) % points.Count;
            if (Vector2.Distance(points[i], points[next]) > MIN_EDGE_LENGTH)
            {
                i++;
                continue;
            }

            points[next] = (points[i] + points[next]) / 2;
            points.RemoveAt(i);
            // The index now stands on the midpoint, which is measured again against its new
            // neighbour. After merging the last point into the first, it wraps to 0.
            i %= points.Count;
        }

        return [.. points];
    }

    private static bool Coincide(Vector2 a, Vector2 b) => a.SquareDistance(b) < SAME_POINT_SQUARED;

    /// <summary>
    /// Evaluated anew on each pass, so a list of edges must be made after the polygons are turned.
    /// The last vertex leads back to vertex 0.
    /// </summary>
    private static IEnumerable<Edge> EdgesOf(IReadOnlyList<Polygon> polygons) =>
        polygons.SelectMany((polygon, p) => polygon.m_vertices.Select((vertex, v) =>
            new Edge(new VertexAddr(p, v), new VertexAddr(p, (v + 1) % polygon.m_vertices.Length), vertex, polygon.After(v))));

    private static Polygon? Fail(string message)
    {
        KzLog.Error(message);
        return null;
    }

    /// <summary>One vertex of one polygon in a list.</summary>
    public sealed record VertexAddr(int PolyIndex, int VxIndex);

    /// <summary>
    /// Compared by value; the addresses keep edges of different polygons apart even where their
    /// coordinates agree.
    /// </summary>
    private sealed record Edge(VertexAddr From, VertexAddr To, Vector2 Start, Vector2 End);
}
