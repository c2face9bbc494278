namespace Engine;

/// <summary>
/// Puts a copy of its first child at every anchor of one kind on its mesh, scaled by the anchor's radius: a flame at each nozzle.
/// </summary>
public sealed class AtAnchors : Component
{
    [Serialize] public string kind { get; set; } = "nozzle";

    protected override void OnStart()
    {
        if (InParents<MeshRenderer>()?.sharedMesh is not { } mesh || transform.childCount == 0)
            return;

        var sample = transform.GetChild(0);
        foreach (var anchor in mesh.anchors.Where(anchor => anchor.kind == kind))
        {
            var copy = Clone(sample, transform);
            (copy.localPosition, copy.localScale) = (anchor.position, Vector3.one * anchor.radius);
        }
        Destroy(sample.obj);
    }
}
