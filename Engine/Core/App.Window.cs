namespace Engine;

// The window: how it opens, and what the desktop does to it.
public static partial class App
{
    private const string USUAL_SIZE = "1280x720", ICON = "window_icon";

    private static bool s_focused = true, s_minimised;

    /// <summary>Takes in the window's events and raises those that concern the whole program.</summary>
    internal static void PollWindow()
    {
        if (!Backend.Poll())
            RequestClose();

        // On a virtual display no window has the focus, and an automated run must not pause for that.
        IWindow window = Backend.window;
        if (s_focused != window.focused && (headless || !automated))
            Log.Raise(focused, s_focused = window.focused);
        if (s_minimised != window.minimised)
            Log.Raise(paused, s_minimised = window.minimised);
    }

    private static void OpenWindow()
    {
        string size = Switches.Value("size") ?? USUAL_SIZE;
        if (size.Split('x') is not [var across, var down] || !int.TryParse(across, out int width) || !int.TryParse(down, out int height)
            || width < 1 || height < 1)
            throw new FormatException($"--size needs a width and a height like {USUAL_SIZE}, not \"{size}\"");

        if (headless)
            Backend.UseNull(width, height);
        else
            Backend.Open(char.ToUpperInvariant(product[0]) + product[1..], width, height, fits: !automated && !Switches.Has("size"));
    }

    private static void ShowIcon()
    {
        if (!headless && Assets.BuiltIn<Texture>(ICON) is { } icon)
            Backend.window.SetIcon(icon.ToPicture());
    }
}
