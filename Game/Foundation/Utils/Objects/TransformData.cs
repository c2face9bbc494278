/*
 * Carries a placement from one transform to another: Get takes it in and Set applies it, and both
 * do nothing for a missing transform.
 */
namespace Game.Foundation;

/// <summary>Remembers an object's world position, world rotation and local scale.</summary>
public sealed class TransformData
{
    public Vector3 Position { get; private set; }

    public Quaternion Rotation { get; private set; } = Quaternion.identity;

    public Vector3 Scale { get; private set; } = Vector3.one;

    /// <summary>
    /// Uses the initial values: position and rotation are cleared, but scale becomes one.
    /// </summary>
    public static void SetZero(Transform? target) => new TransformData().Set(target);

    public void Get(Transform? source)
    {
        if (source)
        {
            Position = source.position;
            Rotation = source.rotation;
            Scale = source.localScale;
        }
    }

    public void Set(Transform? target)
    {
        if (target)
        {
            target.position = Position;
            target.rotation = Rotation;
            target.localScale = Scale;
        }
    }
}
