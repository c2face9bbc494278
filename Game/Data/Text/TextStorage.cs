// Shell: the texts are still to come.

namespace Game.Data;

/// <summary>The texts of the current language.</summary>
public static class TextStorage
{
    public static string GetText(string? key, params object?[]? args) => $"[{key}]";
}
