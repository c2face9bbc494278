namespace Game.Scene;

/// <summary>Adds a scene to the open one when a template's event asks for it.</summary>
public sealed class SceneLoader : Component
{
    [Serialize] private string m_name = "";

    public void Load() => Scenes.Open(m_name, additive: true);
}
