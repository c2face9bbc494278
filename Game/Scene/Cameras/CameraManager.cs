// Shell: the cameras.
namespace Game.Scene;

/// <summary>Switches the cameras of the game's scenes.</summary>
public static class CameraManager
{
    public enum CameraType { Battle }

    public static void SetActive(CameraType type, bool active) { }
}
