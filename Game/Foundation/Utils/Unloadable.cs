namespace Game.Foundation;

/// <summary>Keeps its object across scene changes.</summary>
public sealed class Unloadable : Component
{
    /// <summary>A new root object that lives as long as the application, for routines to run on.</summary>
    public static Unloadable CreateHost(string name) => new SceneObject(name).Add<Unloadable>();

    protected override void OnWake() => obj.keep = true;
}
