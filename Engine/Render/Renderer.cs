namespace Engine;

/// <summary>Something in the scene that cameras draw with its materials.</summary>
public abstract class Renderer : Component
{
    // Handlers may switch renderers on and off while the list is walked, so it is only compacted between frames.
    private static readonly List<Renderer> s_listed = [];

    private Material?[] m_materials = [null];
    private List<Material>? m_copies, m_assigned;
    private bool m_listed, m_seen;

    /// <summary>Raised for each camera that is about to draw it.</summary>
    public event Action? willRender;

    public event Action<bool>? visibleChanged;

    /// <summary>The first material as it is; changing its values changes all that share it.</summary>
    [Serialize]
    public Material? sharedMaterial
    {
        get => m_materials.Length > 0 ? m_materials[0] : null;
        set
        {
            if (m_materials.Length > 0)
                m_materials[0] = value;
            else
                m_materials = [value];
        }
    }

    /// <summary>One for each part of the mesh; further ones draw the last part again.</summary>
    [Serialize]
    public Material?[] sharedMaterials
    {
        get => m_materials;
        set
        {
            if (value.Length != m_materials.Length)
                m_materials = new Material?[value.Length];
            value.CopyTo(m_materials, 0);
        }
    }

    /// <summary>
    /// The first material as a private copy, made at the first reading. One made in code and assigned here counts as private.
    /// </summary>
    public Material? material
    {
        get => m_materials.Length > 0 ? Own(0) : null;
        set => sharedMaterial = Adopt(value);
    }

    public Material?[] materials
    {
        get => [.. Enumerable.Range(0, m_materials.Length).Select(Own)];
        set => sharedMaterials = Array.ConvertAll(value, Adopt);
    }

    /// <summary>In the world.</summary>
    public abstract Bounds bounds { get; }

    /// <summary>Whether a camera drew it in the last frame.</summary>
    public bool visible { get; private set; }

    /// <summary>What draws where no material is set.</summary>
    private protected abstract Material defaultMaterial { get; }

    /// <summary>
    /// What draws that part. A destroyed material still does: a clone may share the private copy of an original that has gone.
    /// </summary>
    public Material MaterialAt(int index) => (index < m_materials.Length ? m_materials[index] : null) ?? defaultMaterial;

    internal static void CollectAll(Camera camera, in Frustum frustum, DrawList into)
    {
        for (int i = 0; i < s_listed.Count; i++)
        {
            Renderer renderer = s_listed[i];
            if (!renderer.live || !camera.Sees(renderer.obj.layer) || !renderer.Shows(frustum))
                continue;

            renderer.m_seen = true;
            Log.Raise(renderer.willRender);
            renderer.Collect(into);
        }
    }

    internal static void SettleVisibility()
    {
        for (int i = 0; i < s_listed.Count; i++)
        {
            Renderer renderer = s_listed[i];
            bool changed = renderer.visible != renderer.m_seen;
            renderer.visible = renderer.m_seen;
            renderer.m_seen = false;
            if (changed && renderer.exists)
                Log.Raise(renderer.visibleChanged, renderer.visible);
        }
        s_listed.RemoveAll(static renderer => !(renderer.m_listed = renderer.live || renderer.visible));
    }

    protected override void OnEnable()
    {
        if (!m_listed)
            s_listed.Add(this);
        m_listed = true;
    }

    protected override void OnDestroy() => m_copies?.ForEach(DestroyNow);

    private protected abstract bool Shows(in Frustum frustum);

    private protected abstract void Collect(DrawList into);

    private Material? Adopt(Material? value)
    {
        if (value is not null && value.path == "" && !IsOwn(value))
            (m_assigned ??= []).Add(value);
        return value;
    }

    private bool IsOwn(Material? candidate)
    {
        return Holds(m_copies) || Holds(m_assigned);

        bool Holds(List<Material>? list)
        {
            for (int i = 0; i < list?.Count; i++)
            {
                if (ReferenceEquals(list[i], candidate))
                    return true;
            }
            return false;
        }
    }

    private Material Own(int index)
    {
        Material present = MaterialAt(index);
        if (IsOwn(present) || !exists)
            return present;

        var copy = new Material(present);
        (m_copies ??= []).Add(copy);
        return m_materials[index] = copy;
    }
}
