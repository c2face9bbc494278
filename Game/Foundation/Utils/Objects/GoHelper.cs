namespace Game.Foundation;

/// <summary>Object operations that do nothing for a missing object.</summary>
public static class GoHelper
{
    /// <summary>Destroys the component's whole object, at the end of the frame.</summary>
    public static void DestroyInstance(Component? component) => DestroyInstance(component.Alive()?.obj);

    public static void DestroyInstance(SceneObject? target) => EngineObject.Destroy(target);

    public static void ResetLocalTransform(Transform? transform) => transform.Alive()?.Reset();
}
