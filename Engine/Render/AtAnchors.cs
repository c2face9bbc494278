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

        Transform sample = transform.GetChild(0);
        foreach (MeshAnchor anchor in mesh.anchors.Where(anchor => anchor.kind == kind))
        {
            Transform copy = Clone(sample, transform);
            copy.localPosition = anchor.position;
            copy.localScale = Vector3.one * anchor.radius;
        }
        Destroy(sample.obj);
    }
}
