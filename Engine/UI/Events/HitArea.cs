namespace Engine;

/// <summary>A collider of the interface and the panel whose clip region cuts it.</summary>
internal readonly record struct HitArea(Collider collider, PanelBatch batch)
{
    public bool Hit(Ray ray, out Vector3 point)
    {
        point = default;
        if (!collider.live)
            return false;
        if (collider is BoxCollider box)
            return HitFlat(box, ray, out point) && batch.clip.rect.Contains(point);
        bool met = collider.Raycast(ray, out RayHit hit, float.MaxValue);
        point = hit.point;
        return met && batch.clip.rect.Contains(point);
    }

    // Boxes of the interface have no thickness, and those scaled to nothing have no area either.
    private static bool HitFlat(BoxCollider box, Ray ray, out Vector3 point)
    {
        Transform place = box.transform;
        var normal = Vector3.Cross(place.VectorToWorld(Vector3.right), place.VectorToWorld(Vector3.up));
        float approach = Vector3.Dot(ray.direction, normal);
        point = approach == 0 ? default
            : ray.origin + ray.direction * (Vector3.Dot(place.PointToWorld(box.center) - ray.origin, normal) / approach);
        return approach != 0 && new Rect(box.center - box.size / 2, box.size).Contains(place.PointToLocal(point));
    }
}
