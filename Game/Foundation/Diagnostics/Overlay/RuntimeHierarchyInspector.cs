namespace Game.Foundation;

/// <summary>The root of the hierarchy inspector's overlay.</summary>
public sealed class RuntimeHierarchyInspector : Component
{
    public void OnCloseClick() => Destroy(obj);
}
