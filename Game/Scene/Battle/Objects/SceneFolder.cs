namespace Game.Scene;

/// <summary>Named objects under which things made at run time are kept together. They end with their scene.</summary>
public static class SceneFolder
{
    public const string BATTLE_EFFECTS = "BattleEffects";

    private static readonly Dictionary<string, Transform> s_folders = [];

    public static Transform GetForBattleEffects() => Get(BATTLE_EFFECTS);

    public static Transform Get(string name, int layer = 0) =>
        s_folders.GetValueOrDefault(name).Alive() ?? (s_folders[name] = new SceneObject(name) { layer = layer }.transform);

    /// <summary>Destroys a folder with all that is in it. It is forgotten at once, so what is made later in the frame survives.</summary>
    public static void Destroy(string name)
    {
        if (s_folders.Remove(name, out Transform? folder))
            EngineObject.Destroy(folder.Alive()?.obj);
    }
}
