/*
 * Keeps the settings in a dictionary of strings that the first access fills from the file. Changes
 * stay in memory and raise a flag; Save writes the whole dictionary, but only when the flag is
 * set. Numbers pass through the string overloads in the invariant culture, so they read the same
 * under any system language.
 */
using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>Small settings by key, in one file of the profile. They are written by <see cref="Save"/> and when the game ends.</summary>
public static class Prefs
{
    private static Dictionary<string, string>? s_values;
    private static bool s_changed;

    private static string file => Path.Combine(App.savePath, "prefs.json");

    private static Dictionary<string, string> values => s_values ??= Read();

    public static bool Has(string key) => values.ContainsKey(key);

    public static string Get(string key, string fallback) => values.GetValueOrDefault(key, fallback);

    /// <summary>
    /// A missing key and text that is no int both give the fallback.
    /// </summary>
    public static int Get(string key, int fallback) =>
        int.TryParse(Get(key, ""), CultureInfo.InvariantCulture, out int number) ? number : fallback;

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, string value)
    {
        // Compared before the value is replaced; an equal one leaves the flag as it was and spares
        // Save the file.
        s_changed |= values.GetValueOrDefault(key) != value;
        values[key] = value;
    }

    public static void Delete(string key) => s_changed |= values.Remove(key);

    public static void Save()
    {
        if (!s_changed)
            return;
        try
        {
            SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(values));
            // Reached only after the write: when that fails, the flag stays up and the next Save
            // tries again.
            s_changed = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Write(LogKind.Error, $"The settings can't be saved: {error.Message}");
        }
    }

    /// <summary>Also has the serializer look at the type, which takes it longer than any file: a first start saves at once.</summary>
    internal static void ReadAhead() => JsonSerializer.SerializeToUtf8Bytes(values);

    internal static void Forget()
    {
        // Unsaved changes are dropped; the next access reads the file again.
        s_values = null;
        s_changed = false;
    }

    private static Dictionary<string, string> Read()
    {
        try
        {
            return (File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)) : null) ?? [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Write(LogKind.Warning, $"The settings can't be read and start afresh: {error.Message}");
            return [];
        }
    }
}
