namespace Game.Scene;

/// <summary>Keeps the dots of a beam evenly spaced, however far it is stretched.</summary>
public sealed class NodeDottedBeam : Component
{
    protected override void OnFrame()
    {
        Vector3 scale = transform.worldScale;
        Get<MeshRenderer>()?.material?.scale = new Vector2(1, scale.y / scale.x / 2);
    }
}
