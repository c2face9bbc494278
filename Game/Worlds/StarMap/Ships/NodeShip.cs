namespace Game.Worlds;

/// <summary>Holds a ship's model at a node. Clips move the object between the two, so that any model can take the place.</summary>
public sealed class NodeShip : Component
{
    private const string s_animationTransformName = "Animation";

    [Serialize] private Transform? m_animationTransform;
    [Serialize] private SceneObject? m_shipInstance;

    public Transform CachedTransform => transform;

    /// <summary>Shows the ship of that name in place of the present one; an empty name leaves none.</summary>
    public void CreateInstance(string name)
    {
        Destroy(m_shipInstance);
        m_shipInstance = null;
        ValidateHierarchy();
        if (name != "" && DataLoader.LoadUnit(name) is { } template)
            m_shipInstance = Clone(template);
        ValidateTransforms();
    }

    public void ValidateHierarchy()
    {
        if (!m_animationTransform)
            m_animationTransform = new SceneObject(s_animationTransformName, transform).transform;

        m_animationTransform.name = s_animationTransformName;
        m_animationTransform.SetParent(transform, keepWorld: false);
        ValidateTransforms();
    }

    public void ValidateTransforms()
    {
        transform.localScale = Vector3.one * transform.localScale.x;
        m_animationTransform!.Reset();
        if (m_shipInstance.Alive()?.transform is not { } ship)
            return;

        ship.SetParent(m_animationTransform, keepWorld: false);
        ship.Reset();
    }

    protected override void OnEnable() => ValidateHierarchy();
}
