/*
 * Outlines an object's box collider with a green rectangle through its centre, parallel to the
 * world's XY plane, and draws nothing without a collider.
 */
namespace Game.Foundation;

/// <summary>Shows where a box collider is. Call it from a camera's <c>postRender</c>.</summary>
public static class GLDrawCollider
{
    public static void onPostRender(SceneObject target)
    {
        if (target.Get<BoxCollider>() is not { } box)
            return;

        Vector3 scale = target.transform.worldScale;
        Vector3 centre = target.transform.position + Vector3.Scale(scale, box.center);
        // Half the width: scale 2 and size 3 give 3.
        Vector3 right = Vector3.right * (scale.x * box.size.x / 2);
        Vector3 up = Vector3.up * (scale.y * box.size.y / 2);
        ReadOnlySpan<Vector3> corners = [centre - right - up, centre - right + up, centre + right + up, centre + right - up];
        // The remainder leads from the last corner back to the first.
        for (int i = 0; i < corners.Length; i++)
            Draw.Line(corners[i], corners[(i + 1) % corners.Length], Color.green);
    }
}
