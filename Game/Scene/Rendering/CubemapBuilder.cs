namespace Game.Scene;

/// <summary>Notes how a cubemap of a scene is to be taken: from where, how large, and which objects belong in it.</summary>
public sealed class CubemapBuilder : Component
{
    public const int Layer = 23;

    [Serialize] public bool m_build;
    [Serialize] public float m_fieldOfView = 45;
    [Serialize] public TextureSize m_textureSize = TextureSize.Size256;
    [Serialize] public bool m_square;
    [Serialize] public string m_directory = "assets/scene_resources/cubemaps";
    [Serialize] public string m_fileName = "cubemap.png";
    [Serialize] public List<SceneObject> m_sceneObjects = [];

    public enum TextureSize { Size32 = 32, Size64 = 64, Size128 = 128, Size256 = 256, Size512 = 512, Size1024 = 1024 }
}
