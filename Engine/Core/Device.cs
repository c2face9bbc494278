/*
 * Answers questions about the computer from the runtime and hands the clipboard through to the
 * window backend; only the id is kept, in Prefs, so that it outlasts a run.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The machine that the game runs on.</summary>
public static class Device
{
    private const string ID_KEY = "device_id";

    /// <summary>Drawn once per profile; it tells nothing about the machine.</summary>
    public static string id
    {
        get
        {
            // Saved at once, so that a run that ends abruptly doesn't leave the next one to draw
            // another id. Later reads find the key and skip this.
            if (!Prefs.Has(ID_KEY))
            {
                Prefs.Set(ID_KEY, Guid.NewGuid().ToString("N"));
                Prefs.Save();
            }

            return Prefs.Get(ID_KEY, "");
        }
    }

    public static string model => $"Desktop {RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores";

    public static string name => Environment.MachineName;

    public static string os => RuntimeInformation.OSDescription;

    /// <summary>Two letters: "en", "de".</summary>
    public static string language =>
        CultureInfo.InstalledUICulture is { Name.Length: > 0 } culture ? culture.TwoLetterISOLanguageName : "en";

    public static string clipboard
    {
        get => Backend.window.clipboard;
        set => Backend.window.clipboard = value;
    }
}
