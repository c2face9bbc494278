namespace Builder;

/// <summary>
/// Paints signs on plates: a faction's emblem, a ship's numeral. They consist of strokes (from x y to x y, between -1 and 1) and look
/// the same in a mirror, because the left side of a ship is the right one's image.
/// </summary>
public static class Sign
{
    private const int CHOICES = 3;
    private const float STROKE = 0.14f, LIFT = 0.004f, LEAST_SIZE = 0.045f;

    private static readonly string[] s_numerals = ["I", "II", "III", "V", "X", "XX", "XIX", "XXX"];

    public static float[][] Numeral(int number)
    {
        string letters = s_numerals[number % s_numerals.Length];
        float width = letters.Sum(Width), left = -width / 2;
        List<float[]> strokes = [];
        foreach (char letter in letters)
        {
            float right = left + Width(letter), middle = (left + right) / 2, a = left + 0.2f, b = right - 0.2f;
            strokes.AddRange(letter switch
            {
                'I' => [[middle, -0.8f, middle, 0.8f]],
                'V' => [[a, 0.8f, middle, -0.8f], [middle, -0.8f, b, 0.8f]],
                _ => (float[][])[[a, 0.8f, b, -0.8f], [a, -0.8f, b, 0.8f]],
            });
            left = right;
        }
        return [.. strokes];

        static float Width(char letter) => letter == 'I' ? 0.55f : 1.2f;
    }

    /// <summary>
    /// Paints it on each of the best plates. Only on the whole ship is it known <see cref="HullMesh.ClearSigns">where it is seen</see>.
    /// </summary>
    /// <returns>The plates that it needs.</returns>
    public static PlateTop[] Put(Yard yard, IEnumerable<PlateTop> plates, float[][] strokes)
    {
        PlateTop[] best = [.. plates.OrderByDescending(plate => MathF.Min(plate.Length, plate.Width)).Take(CHOICES)];
        object sign = new();
        for (int i = 0; i < best.Length; i++)
            Put(yard, best[i], strokes, new SignChoice(sign, i));
        return best;
    }

    private static void Put(Yard yard, PlateTop plate, float[][] strokes, SignChoice choice)
    {
        Vector3 normal = plate.Turn * Vector3.up;
        bool isOnSide = MathF.Abs(normal.y) < 0.8f;
        Vector3 up = Vector3.ProjectOnPlane(isOnSide ? Vector3.up : Vector3.forward, normal).normalized;
        (float width, float height) = isOnSide ? (plate.Length, plate.Width) : (plate.Width, plate.Length);
        float halfWidth = strokes.SelectMany(stroke => (float[])[stroke[0], stroke[2]]).DefaultIfEmpty(float.PositiveInfinity).Max();
        float size = 0.38f * MathF.Min(height, width / halfWidth);
        if (size < LEAST_SIZE)
            return;

        var right = Vector3.Cross(up, normal);
        Color ground = plate.Paint.Color;
        var paint = new Paint(ground.r + ground.g + ground.b > 1.7f ? yard.Livery.Dark : Color.Lerp(ground, Color.white, 0.75f), 0.2f);
        foreach (float[] stroke in strokes)
        {
            Vector3 from = Place(stroke[0], stroke[1]), to = Place(stroke[2], stroke[3]);
            Vector3 tip = (to - from).normalized * (STROKE * size), side = Vector3.Cross(normal, tip);
            (from, to) = (from - tip, to + tip);
            int first = yard.Mesh.Corners.Count;
            yard.Mesh.Quad(from - side, to - side, to + side, from + side, normal, paint);
            for (int i = first; i < yard.Mesh.Corners.Count; i++)
                yard.Mesh.Corners[i] = yard.Mesh.Corners[i] with { Choice = choice };
        }

        Vector3 Place(float x, float y) => plate.Centre + normal * LIFT + (right * x + up * y) * size;
    }
}

/// <summary>One of the places of a sign; the lowest rank is the best.</summary>
public sealed record SignChoice(object Sign, int Rank);
