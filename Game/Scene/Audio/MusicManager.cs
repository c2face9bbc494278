// Shell: playing.
namespace Game.Scene;

/// <summary>Plays the music.</summary>
public static class MusicManager
{
    public static void Play(MusicType type) { }

    public static void Stop() { }
}
