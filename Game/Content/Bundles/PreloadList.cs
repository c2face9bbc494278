namespace Game.Content;

/// <summary>On a template: what else should be pre-warmed with it, such as the effects that it will spawn.</summary>
public sealed class PreloadList : Component
{
    [Serialize] private List<EngineObject> m_list = [];

    public IReadOnlyList<EngineObject> List => m_list;
}
