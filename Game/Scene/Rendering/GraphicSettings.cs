namespace Game.Scene;

/// <summary>The quality at which scenes are drawn.</summary>
public static class GraphicSettings
{
    private static Mode s_currentMode = Mode.Undefined;

    static GraphicSettings() => App.reset += () =>
    {
        s_currentMode = Mode.Undefined;
        CurrentVariant = null;
    };

    /// <summary>Saved as a number.</summary>
    public enum Mode { Undefined = -1, Low = 0, Medium = 1, High = 2 }

    public static GraphicVariant? CurrentVariant { get; private set; }

    public static Mode CurrentMode
    {
        get => s_currentMode;
        set
        {
            if (value != s_currentMode)
                SetupMode(s_currentMode = value);
        }
    }

    /// <summary>Whether a variant is applied. Switched off, it stays off until a mode is set.</summary>
    public static bool Enabled
    {
        get => CurrentVariant != null;
        set
        {
            if (!value)
                CurrentVariant = null;
            else if (Enabled)
                SetupMode(s_currentMode);
        }
    }

    /// <summary>Changes the player's choice between the lowest quality and what suits this device.</summary>
    public static void SwitchQuality()
    {
        LocalSettings settings = LocalSettings.Instance;
        Mode suitable = GraphicSettingsStorage.Instance.GetAutoConfigMode();
        settings.GraphicsQuality = settings.GraphicsQuality != Mode.Low ? Mode.Low : suitable == Mode.High ? Mode.High : Mode.Medium;
        CurrentMode = settings.GraphicsQuality;
    }

    private static void SetupMode(Mode mode)
    {
        GraphicVariant variant = GraphicSettingsStorage.Instance.Get(mode);
        KzLog.Info($"Set graphics mode: {mode} - {variant.Name}");
        CurrentVariant = mode == Mode.Undefined ? null : variant;
        Screen.antiAliasing = variant.AntiAliasing;
        RenderToTexture.SetAllSettings(variant.ResolutionScale, variant.AntiAliasing, variant.RenderTextureFilterMode);
        RenderToTexture.SetAllEnabled(variant.RenderToTextureEnabled);
    }
}
