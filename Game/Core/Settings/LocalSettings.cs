// Shell: all other options, and the file that keeps them, are still to come.
namespace Game.Core;

/// <summary>The options of this device.</summary>
public sealed class LocalSettings
{
    public static LocalSettings Instance { get; } = new();

    public Language CurrentLanguage
    {
        get => (Language)Prefs.Get(nameof(CurrentLanguage), (int)Language.English);
        set => Prefs.Set(nameof(CurrentLanguage), (int)value);
    }

    public FpsValue Fps
    {
        get => (FpsValue)Prefs.Get(nameof(Fps), (int)FpsValue.Sixty);
        set => Prefs.Set(nameof(Fps), (int)value);
    }

    public int CdnIndex
    {
        get => Prefs.Get(nameof(CdnIndex), 0);
        set => Prefs.Set(nameof(CdnIndex), value);
    }

    public void Save() => Prefs.Save();
}
