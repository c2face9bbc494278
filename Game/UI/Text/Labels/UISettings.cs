namespace Game.UI;

public enum UIFontTypes { Default = 0, Headers = 1 }

/// <summary>What a build does to all labels of one type, so that they cover its language.</summary>
[Serialize]
public sealed class UIFontSettings
{
    public UIFontTypes Type;

    /// <summary>Null leaves each label the face that its template chose.</summary>
    public Font? Font;

    public float FontSizeMultiplier = 1;
}

/// <summary>The font settings of this build.</summary>
public sealed class UISettings : Component
{
    private static UISettings? s_instance;

    [Serialize] private UIFontSettings[] fontSettings = [];

    public static UISettings? Instance => s_instance = s_instance.Alive() ?? Assets.BuiltIn<UISettings>("prefabs/UI/UISettings");

    /// <summary>Takes the preset from every label below an object and gives it the font of its type.</summary>
    public static void ApplyFonts(SceneObject root)
    {
        foreach (UILabel label in root.All<UILabel>(inactive: true))
        {
            label.presetId = UILabel.NO_PRESET;
            label.ApplyFontSettings(Instance?.GetFontSetting(label.FontType), force: false);
        }
    }

    public UIFontSettings? GetFontSetting(UIFontTypes type)
    {
        if (Array.Find(fontSettings, setting => setting.Type == type) is { } found)
            return found;

        KzLog.Error($"{type} font is not configured!");
        return fontSettings.FirstOrDefault();
    }
}
