// Shell: what each quality changes.
namespace Game.Scene;

/// <summary>The quality of the picture.</summary>
public static class GraphicSettings
{
    public enum Mode { Undefined = -1, Low = 0, Medium = 1, High = 2 }
}
