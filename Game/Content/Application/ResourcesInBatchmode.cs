namespace Game.Content;

/// <summary>Loads a built-in resource. Their paths have no extension, so one that is given is ignored.</summary>
public static class ResourcesInBatchmode
{
    public static EngineObject? Load(string pathInResources, Type type, string? extension = null) =>
        Assets.BuiltIn<EngineObject>(pathInResources) switch
        {
            var asset when type.IsInstanceOfType(asset) => asset,
            SceneObject template => template.Get(type),
            _ => null,
        };

    public static T? Load<T>(string pathInResources, string? extension = null) where T : EngineObject =>
        Load(pathInResources, typeof(T), extension) as T;
}
