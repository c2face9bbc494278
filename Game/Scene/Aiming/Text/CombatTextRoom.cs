namespace Game.Scene;

/// <summary>
/// Finds the place of a new text: a word stands on its ship's health bar, a number behind it. Where that is taken, it moves to where
/// it hides least: no other text, no bar, nothing of the HUD, and if it can no hull.
/// All lengths are in heights of the picture, from the middle of its lower edge.
/// </summary>
public static class CombatTextRoom
{
    /// <summary>What the HUD leaves free, but for the plate of the wave and the pause button.</summary>
    private const float BOTTOM = 0.16f, TOP = 0.985f, SIDE = 0.025f;

    private const float PLATE_WIDTH = 0.3f, PLATE_HEIGHT = 0.125f, BUTTON_SIZE = 0.135f;

    private const float HULL_HEIGHT = 0.1f;
    private const float WORD_GAP = 0.004f, NUMBER_GAP = 0.01f;
    private const float COLUMN = 0.035f, ROW = 0.012f;
    private const int COLUMNS = 5, ROWS_BELOW = 18, ROWS_ABOVE = 14;

    // How far a text would rather move than cover such a thing, or leave the picture, with its whole area.
    private const float TEXT_COST = 3, BAR_COST = 2, HULL_COST = 0.12f, DECKS_COST = 0.4f, OUTSIDE_COST = 4;

    private static readonly List<CombatText> s_texts = [];
    private static readonly List<(Rect Area, float Cost)> s_taken = [];

    static CombatTextRoom() => App.reset += s_texts.Clear;

    /// <summary>The rectangle in the picture of a thing that faces the camera, from its middle and size in the world.</summary>
    public static Rect Project(Camera camera, Vector3 middle, Vector2 size)
    {
        Vector3 seen = camera.WorldToViewport(middle);
        size /= ViewHeight(camera, middle);
        return new Rect(new Vector2((seen.x - 0.5f) * camera.aspect, seen.y) - size / 2, size);
    }

    /// <summary>Moves a text that is about to rise along <paramref name="way"/> to a free place, which later texts then avoid.</summary>
    public static void Place(CombatText text, Vector3 way, Camera camera)
    {
        s_texts.RemoveAll(static other => !other || !other.IsShowing);
        s_texts.Remove(text);
        float viewHeight = ViewHeight(camera, text.transform.position);
        float rise = Vector3.Dot(way, camera.transform.up) / viewHeight;
        Survey(camera, rise);

        Rect area = text.GetArea(camera);
        Vector2 home = text.Owner.Alive()?.Ship?.HpBar is { } hpBar && hpBar.GetArea(camera) is { } bar
            ? GetHome(bar, area.size, text.IsWord, hpBar.GetDecks(camera)?.yMax) - area.min : Vector2.zero;
        Vector2 shift = home + FindShift(new Rect(area.min + home, area.size), camera.aspect, rise);
        text.transform.position += camera.transform.rotation * shift * viewHeight;
        s_texts.Add(text);
    }

    private static Vector2 GetHome(Rect bar, Vector2 size, bool isWord, float? decks) => isWord
        ? new(bar.center.x - size.x / 2, bar.yMax + WORD_GAP)
        : new(bar.xMax + NUMBER_GAP, MathF.Max(bar.yMin, decks ?? bar.yMin));

    private static float ViewHeight(Camera camera, Vector3 point) =>
        2 * Vector3.Dot(point - camera.transform.position,
            camera.transform.forward) * MathF.Tan(float.DegreesToRadians(camera.fieldOfView) / 2);

    /// <summary>All texts rise at one speed and keep their distance. A bar stands still, and so bars the places below it too.</summary>
    private static void Survey(Camera camera, float rise)
    {
        s_taken.Clear();
        s_taken.Add((Rect.MinMax(-PLATE_WIDTH / 2, 1 - PLATE_HEIGHT - rise, PLATE_WIDTH / 2, 1), OUTSIDE_COST));
        s_taken.Add((Rect.MinMax(camera.aspect / 2 - BUTTON_SIZE, 1 - BUTTON_SIZE - rise, camera.aspect / 2, 1), OUTSIDE_COST));
        foreach (CombatText text in s_texts)
            s_taken.Add((text.GetArea(camera), TEXT_COST));

        for (int i = 0; i < UI_HpBar.Shown.Count; i++)
        {
            Rect bar = UI_HpBar.Shown[i].GetArea(camera);
            s_taken.Add((Rect.MinMax(bar.xMin, bar.yMin - rise, bar.xMax, bar.yMax), BAR_COST));
            s_taken.Add((Rect.MinMax(bar.xMin, bar.yMin - HULL_HEIGHT, bar.xMax, bar.yMin), HULL_COST));
            if (UI_HpBar.Shown[i].GetDecks(camera) is { } decks)
                s_taken.Add((decks, DECKS_COST));
        }
    }

    private static Vector2 FindShift(Rect wish, float aspect, float rise)
    {
        var free = Rect.MinMax(SIDE - aspect / 2, BOTTOM, aspect / 2 - SIDE, TOP - rise);
        (Vector2 Shift, float Cost) best = (Vector2.zero, float.MaxValue);
        for (int row = -ROWS_BELOW; row <= ROWS_ABOVE; row++)
        {
            for (int column = -COLUMNS; column <= COLUMNS; column++)
            {
                var shift = new Vector2(column * COLUMN, row * ROW);
                var area = new Rect(wish.min + shift, wish.size);
                float cost = shift.length + OUTSIDE_COST * (1 - CoveredShare(area, free));
                for (int i = 0; i < s_taken.Count && cost < best.Cost; i++)
                    cost += s_taken[i].Cost * CoveredShare(area, s_taken[i].Area);

                if (cost < best.Cost)
                    best = (shift, cost);
            }
        }

        return best.Shift;
    }

    private static float CoveredShare(Rect area, Rect other) => !area.Overlaps(other) ? 0 :
        (MathF.Min(area.xMax, other.xMax) - MathF.Max(area.xMin, other.xMin)) / area.width *
        (MathF.Min(area.yMax, other.yMax) - MathF.Max(area.yMin, other.yMin)) / area.height;
}
