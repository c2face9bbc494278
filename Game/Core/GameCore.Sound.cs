/*
 * Pushes the stored sound and music options into the managers that play them. InitGameTask runs
 * ApplySoundSettings late in the start, while the public setters change one value at once and
 * leave LocalSettings untouched.
 */
namespace Game.Core;

// The player's options for sound and music reach their players here.
public sealed partial class GameCore
{
    public static void SetSoundEnabled(bool isEnabled) => (SoundManager.Instance.Mute, AudioSourceEx.GlobalEnabled) = (!isEnabled, isEnabled);

    /// <summary>
    /// Assigns from right to left, so both volumes receive the same level01.
    /// </summary>
    public static void SetSoundLevel(float level01) => SoundManager.Instance.Volume = AudioSourceEx.Volume = level01;

    public static void SetMusicEnabled(bool isEnabled) => MusicManager.Mute = !isEnabled;

    private static void ApplySoundSettings()
    {
        var settings = LocalSettings.Instance;
        SetSoundEnabled(settings.SoundIsOn);
        SetSoundLevel(settings.SoundLevel);
        SetMusicEnabled(settings.MusicIsOn);
        (MusicManager.Volume, MusicManager.LastVolume) = (settings.MusicLevel, settings.LastMusicLevel);
    }
}
