namespace Engine;

/// <summary>How wide one line of wrapped text is, and how its alignment moves its items.</summary>
internal readonly struct LineMetrics
{
    // A line much shorter than the rectangle ends a paragraph; spreading it would tear it apart.
    private const float LEAST_JUSTIFIED = 0.65f;

    /// <summary>Measures the line that begins after the cursor.</summary>
    public LineMetrics(TextSetup setup, TextCursor cursor)
    {
        cursor.colors = null;
        int blanks = 0;
        float inked = 0;
        bool more;
        while ((more = cursor.Next()) && !cursor.isLineFeed)
        {
            width = cursor.right;
            if (cursor.isBlank)
                blanks++;
            else
                inked = width;
        }
        if (more)
            width = inked;

        float room = setup.width >= TextSetup.UNBOUNDED ? 0 : setup.width - width;
        indent = setup.alignment switch { TextAlign.Center => room / 2, TextAlign.Right => room, _ => 0 };
        if (setup.alignment == TextAlign.Justified && more && blanks > 0 && width >= LEAST_JUSTIFIED * setup.width)
            blankStretch = room / blanks;
    }

    public float width { get; }
    public float indent { get; }
    public float blankStretch { get; }
}
