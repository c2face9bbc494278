namespace Engine;

/// <summary>
/// A shape for rays and contacts. Where one of two is a trigger, both objects are sent <c>OnContactBegin(Collider)</c> and
/// <c>OnContactEnd(Collider)</c>.
/// </summary>
public abstract class Collider : Component
{
    private protected Collider()
    {
    }

    [Serialize] public bool isTrigger { get; set; }

    public virtual Bounds bounds => solid.bounds;

    internal abstract Solid solid { get; }

    /// <summary>The colliders that it is in contact with.</summary>
    internal List<Collider> touching { get; } = [];

    /// <summary>Where its centre was after the last step; null until it has seen one.</summary>
    internal Vector3? lastCenter { get; set; }

    private protected virtual bool raysOnly => InParents<IRaysOnly>(inactive: true) is not null;

    /// <summary>The nearest point of the shape; the point itself when it lies inside.</summary>
    public Vector3 ClosestPoint(Vector3 point) => solid.Nearest(point);

    /// <summary>A ray that starts inside doesn't hit.</summary>
    public virtual bool Raycast(Ray ray, out RayHit hit, float distance)
    {
        Solid shape = solid;
        hit = default;

        // Begin and end close to the shape: a ray from far away would lose its precision in the sweep.
        float middle = Vector3.Dot(shape.center - ray.origin, ray.direction), reach = shape.half.length + shape.radius + 1;
        float from = MathF.Max(0, middle - reach), length = MathF.Min(distance, middle + reach) - from;
        Solid tip = shape.isBox ? shape with { half = Vector3.zero, center = ray.GetPoint(from) } : Solid.Round(ray.GetPoint(from), 0);
        if (length <= 0 || !Sweep.FirstTouch(tip, ray.direction * length, shape, out float share, out Vector3 point) || share == 0)
            return false;

        Vector3 outside = shape.isBox ? point - ray.direction * 0.01f : point;
        hit = new RayHit { collider = this, point = point, normal = (outside - shape.NearestCore(outside)).normalized,
            distance = from + length * share };
        return true;
    }

    protected override void OnEnable()
    {
        lastCenter = null;
        Physics.Add(this);
        if (!raysOnly)
            ContactWorld.Add(this);
    }

    protected override void OnDisable()
    {
        Physics.Remove(this);
        ContactWorld.Remove(this);
    }

    protected override void OnParentChanged()
    {
        if (live && raysOnly)
            ContactWorld.Remove(this);
    }
}

/// <summary>Colliders on and below a component with this interface are hit areas: they take part in rays, never in contacts.</summary>
public interface IRaysOnly;
