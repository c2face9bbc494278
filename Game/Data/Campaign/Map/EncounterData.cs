namespace Game.Data;

/// <summary>A portal into one of several small scenes.</summary>
public sealed class EncounterData : SpaceEntitySpecificData
{
    [Member(1)] private List<EncounterSceneConfig> m_sceneNames = [];

    public EncounterSceneConfig? RandomSceneConfig
    {
        get
        {
            if (m_sceneNames.Count > 0)
                return m_sceneNames[RandomStatic.Next(m_sceneNames.Count)];

            KzLog.Error("An encounter lists no scene");
            return null;
        }
    }
}

/// <summary>One scene of an encounter.</summary>
public sealed class EncounterSceneConfig
{
    [Member(1)] private string m_sceneName = "";

    public string SceneName => m_sceneName;
}
