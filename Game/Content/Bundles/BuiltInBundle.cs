namespace Game.Content;

/// <summary>
/// The bundle that is open from the first picture on. All that could tell the player of a damaged file lies in it: the kit, the start
/// texts, the message box. So its own damage is told in words from here, in the engine's font.
/// </summary>
public static class BuiltInBundle
{
    private const int TEXT_SIZE = 36, MARGIN = 200;

    private static readonly Dictionary<Language, string> s_texts = new()
    {
        [Language.English] = "The file {0} is missing or damaged. Put it back or install the game again.",
        [Language.German] = "Die Datei {0} fehlt oder ist beschädigt. Stelle sie wieder her oder installiere das Spiel neu.",
        [Language.French] = "Le fichier {0} est absent ou endommagé. Restaurez-le ou réinstallez le jeu.",
        [Language.Polish] = "Brakuje pliku {0} lub jest on uszkodzony. Przywróć go albo zainstaluj grę ponownie.",
        [Language.Russian] = "Файл {0} отсутствует или повреждён. Верните его или переустановите игру.",
        [Language.Ukrainian] = "Файл {0} відсутній або пошкоджений. Поверніть його або перевстановіть гру.",
    };

    private static Task<bool>? s_isWhole;

    /// <summary>Begins to read the file on a worker, while the window opens.</summary>
    public static void ReadAhead() => s_isWhole = Task.Run(() => Path.Combine(App.bundlePath, Assets.BUILT_IN_FILE) is var file
        && File.Exists(file) && !SideFile.IsDamaged(file));

    /// <summary>False when the game can't go on. The player is told, and may close the window.</summary>
    public static bool Require()
    {
        // A run without a window reads little of the file, and doesn't wait for all of it to be checked.
        if (s_isWhole?.Result ?? Assets.builtIn != null)
            return true;

        Language language = LocalSettings.Instance.CurrentLanguage;
        string text = string.Format(s_texts.GetValueOrDefault(language, s_texts[Language.English]), Assets.BUILT_IN_FILE);
        Console.Error.WriteLine(text);
        if (App.automated)
            App.Quit(1);
        else
            Show(text);
        return false;
    }

    private static void Show(string text)
    {
        Canvas canvas = new SceneObject(nameof(BuiltInBundle)).Add<Canvas>();
        canvas.overlay = true;
        CanvasText label = new SceneObject("text", canvas.transform).Add<CanvasText>();
        (label.horizontalExtent, label.verticalExtent) = (Extent.Stretch(MARGIN), Extent.Stretch());
        label.text = text;
        label.fontSize = TEXT_SIZE;
        label.alignment = TextAlign.Center;
        App.closing += () =>
        {
            App.Quit(1);
            return true;
        };
    }
}
