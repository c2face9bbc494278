namespace Game.Core;

// The player's options for sound, music and picture take effect here.
public sealed partial class GameCore
{
    public static void SetSoundEnabled(bool isEnabled)
    {
        SoundManager.Instance.Mute = !isEnabled;
        AudioSourceEx.GlobalEnabled = isEnabled;
    }

    public static void SetSoundLevel(float level01) => SoundManager.Instance.Volume = AudioSourceEx.Volume = level01;

    public static void SetMusicEnabled(bool isEnabled) => MusicManager.Mute = !isEnabled;

    /// <param name="previousLevel01">What is heard again after a silence.</param>
    public static void SetMusicLevel(float level01, float previousLevel01)
    {
        MusicManager.Volume = level01;
        MusicManager.LastVolume = previousLevel01;
    }

    private static void ApplySoundSettings()
    {
        LocalSettings settings = LocalSettings.Instance;
        SetSoundEnabled(settings.SoundIsOn);
        SetSoundLevel(settings.SoundLevel);
        SetMusicEnabled(settings.MusicIsOn);
        SetMusicLevel(settings.MusicLevel, settings.LastMusicLevel);
    }

    /// <summary>The server may switch the choice of a quality off, for platforms on which it has caused trouble.</summary>
    private static void ApplyQualitySettings()
    {
        ClientConfig config = PlayerSession.Config;
        if (OperatingSystem.IsIOS() ? config.GraphicSettingsIosEnabled : config.GraphicSettingsEnabled)
        {
            if (LocalSettings.Instance.GraphicsQuality == GraphicSettings.Mode.Undefined)
                LocalSettings.Instance.GraphicsQuality = GraphicSettingsStorage.Instance.GetAutoConfigMode();
            GraphicSettings.CurrentMode = LocalSettings.Instance.GraphicsQuality;
        }
        else
        {
            LocalSettings.Instance.GraphicsQuality = GraphicSettings.Mode.Undefined;
            GraphicSettings.Enabled = false;
        }
    }
}
