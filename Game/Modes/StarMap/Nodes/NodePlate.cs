namespace Game.Modes;

/// <summary>
/// What is written at a node. Its object stands among the windows, under all of them, where the node is seen: so it is as large and as
/// sharp as they are, however far away the node is. Outside the picture it is switched off.
/// </summary>
public sealed class NodePlate : Component
{
    /// <summary>How far beyond the picture's edge a node's plate still reaches into it, as a share of the picture.</summary>
    private const float MARGIN = 0.15f;

    [Serialize] private SceneObject m_content = null!;

    protected override void OnLateFrame()
    {
        if (Camera.main is not { } camera || transform.parent is not { } anchor)
            return;

        Vector3 place = camera.WorldToViewport(anchor.position);
        bool isSeen = place is { x: > -MARGIN and < 1 + MARGIN, y: > -MARGIN and < 1 + MARGIN, z: > 0 };
        if (m_content.activeSelf != isSeen)
            m_content.SetActive(isSeen);
        if (!isSeen)
            return;

        Vector2 canvas = UiRoot.canvasSize;
        transform.position = new Vector3((place.x - 0.5f) * canvas.x, (place.y - 0.5f) * canvas.y, 0);
        transform.rotation = Quaternion.identity;
        transform.localScale = Vector3.one / anchor.worldScale.x;
    }
}
