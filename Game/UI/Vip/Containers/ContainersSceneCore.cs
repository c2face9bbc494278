namespace Game.UI;

/// <summary>The root of the hold in which the chests stand. The window over it plays its animations and those of the chests.</summary>
public sealed class ContainersSceneCore : Form
{
    /// <summary>The one scene that the game loads: it holds all chests.</summary>
    public const string s_sceneWithAllChests = "chests";

    // Names for a hold of the two usual chests, and for one each of the others. No flow loads them.
    public const string s_sceneName = "2chests", s_sceneForEventName = "event_chests", s_sceneForSkinName = "skin_chests";

    /// <summary>In the order of <see cref="ContainerPosition"/>.</summary>
    [Serialize] private List<Form> m_models = [];

    /// <summary>The one that woke last, while its scene is loaded. Read it at each use: another one may take its place.</summary>
    public static ContainersSceneCore? Instance { get => field.Alive(); set; }

    public IReadOnlyList<Form> Models => m_models;

    public Camera? Camera { get; set; }

    // The scene's own camera is the main one, but only a moment later: it wakes after the root.
    protected override void OnAwake()
    {
        Instance = this;
        Camera = InChildren<Camera>() ?? Camera.main;
    }
}
