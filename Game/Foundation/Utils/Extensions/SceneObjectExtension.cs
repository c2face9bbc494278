namespace Game.Foundation;

/// <summary>Operations on the object that carries a component.</summary>
public static class SceneObjectExtension
{
    public static T GetOrAddComponent<T>(this Component component) where T : Component => component.GetOrAdd<T>();
}
