namespace Engine;

/// <summary>The space that a camera sees.</summary>
internal readonly struct Frustum(Matrix viewProjection)
{
    /// <summary>False only when the box lies wholly outside one of the six planes.</summary>
    public bool Touches(in Bounds box)
    {
        var rows = System.Numerics.Matrix4x4.Transpose(viewProjection.numeric);
        for (int side = 0; side < 6; side++)
        {
            System.Numerics.Vector4 plane = rows.W + rows[side / 2] * (side % 2 == 0 ? 1 : -1);
            var normal = new Vector3(plane.X, plane.Y, plane.Z);
            if (Vector3.Dot(normal, box.center) + Vector3.Dot(Vector3.Abs(normal), box.extents) + plane.W < 0)
                return false;
        }
        return true;
    }
}
