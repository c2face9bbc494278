// Shell: playing.
namespace Game.Scene;

/// <summary>Plays the game's sounds.</summary>
public sealed class SoundManager
{
    public static SoundManager Instance { get; } = new();

    public void PlaySoundOneShot(SoundType type)
    {
    }
}
