namespace Engine;

/// <summary>How large a window opens for which nobody has asked a size.</summary>
internal static class UsualSize
{
    /// <summary>Room for the window's title and the desktop's own bar, which grow with everything else.</summary>
    private const int BARS = 100;

    /// <param name="scaling">By how much the desktop enlarges what it shows, since its screen is dense.</param>
    public static (int Width, int Height) Fit((int Width, int Height) window, (int Width, int Height) desktop, float scaling)
    {
        float bars = BARS * scaling;
        float room = MathF.Min((desktop.Width - bars) / window.Width, (desktop.Height - bars) / window.Height);
        float factor = MathF.Min(scaling, room);
        return factor > 0 ? ((int)MathF.Round(window.Width * factor), (int)MathF.Round(window.Height * factor)) : window;
    }
}
