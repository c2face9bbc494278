namespace Builder;

/// <summary>
/// Paints signs on a finished hull: a faction's emblem, a ship's number. They consist of strokes: from x y to x y, between -1 and 1.
/// </summary>
/// <param name="sky">Knows what stands before a plate.</param>
/// <param name="reach">How far that may stand from it and still hide it.</param>
public sealed class Sign(HullMesh mesh, Livery livery, OcclusionBaker sky, float reach)
{
    /// <summary>Of the paint, which no other has.</summary>
    public const float GLOSS = 0.21f;

    private const float STROKE = 0.14f, LIFT = 0.004f, LEAST_SIZE = 0.045f, MARGIN = 1.2f, DIGIT = 1.15f, LEVEL = 0.98f;

    /// <summary>How much ahead of a plate those stand who see the ship from its bow, as they mostly do.</summary>
    private const float FROM_BOW = 0.7f;

    /// <summary>The least share of the sky that is seen from each point of a sign, in so many rows of as many points.</summary>
    private const float LEAST_OPEN = 0.4f;
    private const int GRID = 7;

    // What digits are made of: six strokes clockwise from the top, two through the middle; then the strokes of each digit.
    private static readonly float[][] s_strokes =
    [
        [-0.3f, 0.8f, 0.3f, 0.8f], [0.3f, 0.8f, 0.3f, 0], [0.3f, 0, 0.3f, -0.8f], [0.3f, -0.8f, -0.3f, -0.8f],
        [-0.3f, -0.8f, -0.3f, 0], [-0.3f, 0, -0.3f, 0.8f], [-0.3f, 0, 0.3f, 0],
        [0, -0.8f, 0, 0.8f],
    ];
    private static readonly string[] s_digits = ["012345", "7", "01346", "01236", "1256", "02356", "023456", "012", "0123456", "012356"];

    public static float[][] Number(int number)
    {
        string digits = $"{number}";
        return [.. digits.SelectMany((digit, i) => s_digits[digit - '0'].Select(stroke => Shift(s_strokes[stroke - '0'], i)))];

        float[] Shift(float[] stroke, int place)
        {
            float x = (place - (digits.Length - 1) / 2f) * DIGIT;
            return [stroke[0] + x, stroke[1], stroke[2] + x, stroke[3]];
        }
    }

    /// <summary>Puts it on the plate where it is largest and seen whole, and on that plate's image.</summary>
    public void Put(float[][] strokes)
    {
        if (strokes.Length == 0)
            return;

        var half = new Vector2(strokes.Max(stroke => MathF.Max(stroke[0], stroke[2])) + STROKE, strokes.Max(stroke => stroke[1]) + STROKE);
        Place[] places = [.. mesh.Boards.Select(board => Fit(board, half)).OrderByDescending(place => place.Worth)];
        if (places.FirstOrDefault(IsGood) is not { Size: > 0 } best)
            return;
        foreach (Place place in places.Where(place => place == best || (IsImage(place, best) && IsSeen(place, half))))
        {
            mesh.Shutter(place.Board);
            Paint(place, strokes);
            mesh.Boards.Remove(place.Board);
        }

        bool IsGood(Place place) => place.Size >= LEAST_SIZE && !places.Any(other => IsSeenWith(place, other)) && IsSeen(place, half);
    }

    /// <summary>
    /// Upright for those whom the plate faces, also on a wing that hangs a little; on a level one it is read from the bow, since ships are
    /// shown from there.
    /// </summary>
    private static Place Fit(PlateTop board, Vector2 half)
    {
        Vector3 up = Vector3.ProjectOnPlane(MathF.Abs(board.Normal.y) < LEVEL ? Vector3.up : Vector3.back, board.Normal).normalized;
        var right = Vector3.Cross(board.Normal, up);
        Vector2[] edge = Array.ConvertAll(board.Edge, point => new Vector2(
            Vector3.Dot(point - board.Centre, right), Vector3.Dot(point - board.Centre, up)));
        float size = float.PositiveInfinity;
        for (int i = 0, j = 1; i < edge.Length; i++, j = (i + 1) % edge.Length)
        {
            Vector2 way = edge[j] - edge[i];
            float room = MathF.Abs(way.x * edge[i].y - way.y * edge[i].x);
            size = MathF.Min(size, room / (MathF.Abs(way.y) * half.x + MathF.Abs(way.x) * half.y));
        }
        return new Place(board, right, up, size / MARGIN);
    }

    /// <summary>Whether it is the other's image on the other side of the ship; the back of a thin fin there is not.</summary>
    private static bool IsImage(Place place, Place other)
    {
        Vector3 centre = other.Board.Centre, normal = other.Board.Normal;
        return place != other && Vector3.Distance(place.Board.Centre, centre with { x = -centre.x }) < place.Size
            && Vector3.Dot(place.Board.Normal, normal with { x = -normal.x }) > 0;
    }

    /// <summary>Both of two wings are seen at once, and on one of them a sign would stand on its head.</summary>
    private static bool IsSeenWith(Place place, Place other) =>
        IsImage(place, other) && Vector3.Dot(place.Board.Normal, other.Board.Normal) > 0.5f;

    private bool IsSeen(Place place, Vector2 half)
    {
        var random = new Random(1);
        var fan = new RayFan(reach, OcclusionBaker.RAYS);
        System.Numerics.Vector3 normal = TriangleTree.ToVec(place.Board.Normal);
        var fromBow = System.Numerics.Vector3.Normalize(normal + System.Numerics.Vector3.UnitZ * FROM_BOW);
        return Enumerable.Range(0, GRID * GRID)
            .Select(i => place.At(half.x * (i % GRID * 2f / (GRID - 1) - 1), half.y * (i / GRID * 2f / (GRID - 1) - 1)))
            .Select(TriangleTree.ToVec)
            .All(point => sky.IsInView(point, normal, fan) && sky.IsInView(point, fromBow, fan)
                && sky.CalculateAccessibility(point, normal, random, fan) > LEAST_OPEN);
    }

    private void Paint(Place place, float[][] strokes)
    {
        // What a livery calls dark may be its bright colour, as on a ship with white shoulders.
        Color ground = place.Board.Paint.Color, ink = Light(livery.Dark) < Light(livery.Base) ? livery.Dark : livery.Base;
        var paint = new Paint(Light(ground) > 1.55f ? ink : Color.Lerp(ground, Color.white, 0.75f), GLOSS);
        foreach (float[] stroke in strokes)
        {
            Vector3 from = place.At(stroke[0], stroke[1]), to = place.At(stroke[2], stroke[3]);
            Vector3 tip = (to - from).normalized * (STROKE * place.Size), side = Vector3.Cross(place.Board.Normal, tip);
            (from, to) = (from - tip, to + tip);
            mesh.Quad(from - side, to - side, to + side, from + side, place.Board.Normal, paint);
        }

        static float Light(Color color) => color.r + color.g + color.b;
    }

    private readonly record struct Place(PlateTop Board, Vector3 Right, Vector3 Up, float Size)
    {
        /// <summary>
        /// A sign is seen best on a flank, and where no rivets and hatches are. On the inner sides of two fins, both would be seen at once.
        /// </summary>
        public float Worth => Size * MathF.Max(0.1f, 0.4f + Outwards) * (Board.Kind == PanelKind.Quiet ? 2 : 1);

        private float Outwards => Board.Normal.x * MathF.Sign(Board.Centre.x);

        /// <summary>Of a plate whose corners don't lie on one plane, two stand out.</summary>
        private float Height => LIFT + MathF.Abs(Vector3.Dot(Board.Edge[0] - Board.Centre, Board.Normal));

        public Vector3 At(float x, float y) => Board.Centre + Board.Normal * Height + (Right * x + Up * y) * Size;
    }
}
