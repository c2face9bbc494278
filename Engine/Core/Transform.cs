namespace Engine;

public enum Space { World, Local }

/// <summary>Where an object stands: its place in the hierarchy and its pose. <c>foreach</c> walks its children.</summary>
public sealed class Transform : Component
{
    /// <summary>Stands for the children of every leaf, and stays empty.</summary>
    private static readonly List<Transform> s_none = [];

    private Transform? m_parent;
    private Vector3 m_position, m_scale = Vector3.one;
    private Quaternion m_rotation = Quaternion.identity;

    // World values are worked out when asked for. Below a stale transform all are stale.
    private bool m_stale = true;
    private int m_version;
    private Matrix m_toWorld;
    private Quaternion m_worldRotation;

    /// <summary>The number of its move in <see cref="Interpolation"/>, from 1; 0 when the last fixed step left it alone.</summary>
    internal int motion;

    /// <summary>The fixed step in which the object appeared or changed its parent: it is placed then, not moved.</summary>
    internal int placedIn;

    internal Transform()
    {
    }

    public Vector3 localPosition
    {
        get => m_position;
        set
        {
            Interpolation.NotePosition(this, value);
            m_position = value;
            MarkStale();
        }
    }

    public Quaternion localRotation
    {
        get => m_rotation;
        set
        {
            value = value.normalized;
            Interpolation.NoteRotation(this, value);
            m_rotation = value;
            MarkStale();
        }
    }

    public Vector3 localScale
    {
        get => m_scale;
        set
        {
            m_scale = value;
            MarkStale();
        }
    }

    public Vector3 position
    {
        get => toWorld.position;
        set => localPosition = m_parent?.PointToLocal(value) ?? value;
    }

    public Quaternion rotation
    {
        get => Fresh().m_worldRotation;
        set => localRotation = m_parent is null ? value : Quaternion.Inverse(m_parent.rotation) * value;
    }

    public Vector3 eulerAngles { get => rotation.eulerAngles; set => rotation = Quaternion.Euler(value); }
    public Vector3 localEulerAngles { get => m_rotation.eulerAngles; set => localRotation = Quaternion.Euler(value); }
    public Vector3 forward { get => rotation * Vector3.forward; set => rotation = Quaternion.LookRotation(value); }
    public Vector3 up { get => rotation * Vector3.up; set => rotation = Quaternion.FromTo(Vector3.up, value); }
    public Vector3 right { get => rotation * Vector3.right; set => rotation = Quaternion.FromTo(Vector3.right, value); }

    /// <summary>The scale along the own axes, as far as three numbers can tell it.</summary>
    public Vector3 worldScale => new(
        Vector3.Dot(VectorToWorld(Vector3.right), right),
        Vector3.Dot(VectorToWorld(Vector3.up), up),
        Vector3.Dot(VectorToWorld(Vector3.forward), forward));

    public Matrix toWorld => Fresh().m_toWorld;

    public Matrix toLocal => toWorld.inverse;

    /// <summary>Differs from its last reading when the world pose may have changed since.</summary>
    public int version => Fresh().m_version;

    public Transform? parent { get => m_parent; set => SetParent(value); }

    public Transform root => m_parent?.root ?? this;

    public int childCount => exists ? children.Count : 0;

    internal List<Transform> children { get; private set; } = s_none;

    private List<Transform>? siblings => m_parent?.children ?? (obj.isTemplate ? null : World.roots);

    public List<Transform>.Enumerator GetEnumerator() => children.GetEnumerator();

    public Transform GetChild(int index) => children[index];

    /// <summary>The descendant at a path of names, "hull/guns", active or not. The empty path is this transform.</summary>
    public Transform? Find(string path) => Find(path.AsSpan());

    /// <summary>Also true for the transform itself.</summary>
    public bool IsChildOf(Transform ancestor) => ReferenceEquals(this, ancestor) || (m_parent?.IsChildOf(ancestor) ?? false);

    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        parent = parent.Alive();
        if (!exists || ReferenceEquals(parent, m_parent))
            return;
        if (parent is not null && parent.IsChildOf(this))
            throw new InvalidOperationException($"\"{name}\" can't become a child of itself or of its descendant \"{parent.name}\".");

        ForgetMotion();
        Vector3 worldPosition = position;
        Quaternion worldRotation = rotation;
        Vector3 scale = worldScale;
        Transform? former = m_parent;
        Unlink();
        if (parent is not null && parent.obj.isTemplate != obj.isTemplate)
            obj.SetTemplate(parent.obj.isTemplate);
        Link(parent);
        if (keepWorld)
            TakeWorldPose(worldPosition, worldRotation, scale);

        obj.RefreshActive();
        NotifyParentChanged();
        former?.obj.Notify(Callbacks.ChildrenChanged);
        parent?.obj.Notify(Callbacks.ChildrenChanged);
    }

    /// <summary>At the parent's origin, unturned, of scale 1.</summary>
    public void Reset()
    {
        localPosition = Vector3.zero;
        localRotation = Quaternion.identity;
        localScale = Vector3.one;
    }

    public Vector3 PointToWorld(Vector3 point) => Fresh().m_toWorld.MultiplyPoint(point);
    public Vector3 PointToLocal(Vector3 point) => VectorToLocal(point - position);
    public Vector3 VectorToWorld(Vector3 v) => Fresh().m_toWorld.MultiplyVector(v);
    public Vector3 VectorToLocal(Vector3 v) => Divide(Quaternion.Inverse(m_rotation) * (m_parent?.VectorToLocal(v) ?? v), m_scale);

    /// <summary>
    /// Puts the object elsewhere without moving it: nothing is drawn on the way, and its colliders, like those below it, touch nothing
    /// there.
    /// </summary>
    public void JumpTo(Vector3 place)
    {
        ForgetMotion();
        position = place;
        using var colliders = new Borrowed<Collider>();
        obj.All(colliders.list, inactive: true);
        foreach (Collider collider in colliders.list)
            collider.lastCenter = null;
    }

    public void Translate(Vector3 delta, Space space = Space.Local) => position += space == Space.Local ? rotation * delta : delta;

    public void Rotate(Vector3 degrees, Space space = Space.Local)
    {
        if (space == Space.Local)
            localRotation *= Quaternion.Euler(degrees);
        else
            rotation = Quaternion.Euler(degrees) * rotation;
    }

    public void RotateAround(Vector3 point, Vector3 axis, float degrees)
    {
        var turn = Quaternion.AngleAxis(degrees, axis);
        position = point + turn * (position - point);
        rotation = turn * rotation;
    }

    public void LookAt(Vector3 point) => LookAt(point, Vector3.up);

    public void LookAt(Vector3 point, Vector3 up)
    {
        if ((point - position).normalized != Vector3.zero)
            rotation = Quaternion.LookRotation(point - position, up);
    }

    internal void Link(Transform? parent)
    {
        m_parent = parent;
        if (parent?.children == s_none)
            parent.children = [];
        siblings?.Add(this);
        MarkStale();
    }

    internal void Unlink()
    {
        // What was made last mostly goes first.
        if (siblings is { } list && list.LastIndexOf(this) is >= 0 and var index)
            list.RemoveAt(index);
        m_parent = null;
    }

    internal void ForgetMotion() => Interpolation.Forget(this);

    /// <summary>Sets the local pose without counting as a move.</summary>
    internal void ShowPose(Vector3 position, Quaternion rotation)
    {
        (m_position, m_rotation) = (position, rotation);
        MarkStale();
    }

    internal override void Remove() =>
        Log.Write(LogKind.Error, $"The transform of \"{name}\" can't be destroyed alone; destroy its object.");

    // A flattened axis gives 0 and not infinity, which would spread to everything below.
    private static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.x == 0 ? 0 : a.x / b.x, b.y == 0 ? 0 : a.y / b.y, b.z == 0 ? 0 : a.z / b.z);

    private void TakeWorldPose(Vector3 worldPosition, Quaternion worldRotation, Vector3 scale)
    {
        position = worldPosition;
        rotation = worldRotation;
        localScale = Vector3.one;
        localScale = Divide(scale, worldScale);
    }

    private Transform? Find(ReadOnlySpan<char> path)
    {
        if (path.IsEmpty)
            return this;
        int slash = path.IndexOf('/');
        ReadOnlySpan<char> first = slash < 0 ? path : path[..slash], rest = slash < 0 ? default : path[(slash + 1)..];
        foreach (Transform child in children)
        {
            if (first.SequenceEqual(child.name) && child.Find(rest) is { } found)
                return found;
        }

        return null;
    }

    private void NotifyParentChanged()
    {
        obj.Notify(Callbacks.ParentChanged);
        for (int i = 0; obj.active && i < children.Count; i++)
            children[i].NotifyParentChanged();
    }

    private void MarkStale()
    {
        if (m_stale)
            return;
        m_stale = true;
        foreach (Transform child in children)
            child.MarkStale();
    }

    private Transform Fresh()
    {
        if (!m_stale)
            return this;
        m_stale = false;
        m_version++;
        m_toWorld = Matrix.TRS(m_position, m_rotation, m_scale);
        m_worldRotation = m_rotation;
        if (m_parent?.Fresh() is { } above)
        {
            m_toWorld = above.m_toWorld * m_toWorld;
            m_worldRotation = above.m_worldRotation * m_rotation;
        }

        return this;
    }
}
