// Shell: drawing the overlay and showing a bare template are still to come.
namespace Engine;

public static partial class Dev
{
    public static event Action overlay { add { } remove { } }

    public static void Text(string line) { }
    public static void Text(Rect pixels, string text) { }
    public static void Box(Rect pixels, Color color) { }
    public static bool Button(string caption) => false;

    /// <summary>Shows a template alone on a canvas of its own.</summary>
    private static bool ShowBare(string name) => false;
}
