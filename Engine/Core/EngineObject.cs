using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// Base of scene objects, components and assets. Once destroyed it equals <c>null</c>, also through references that were kept;
/// its fields stay readable and its methods do nothing.
/// </summary>
public abstract class EngineObject
{
    private static int s_lastId;

    public virtual string name { get; set; } = "";

    public int id { get; } = Interlocked.Increment(ref s_lastId);

    public bool exists { get; private protected set; } = true;

    /// <summary>Marked for removal at the end of this frame, or being removed right now.</summary>
    internal bool doomed { get; set; }

    public static implicit operator bool([NotNullWhen(true)] EngineObject? target) => target is { exists: true };

    public static bool operator ==(EngineObject? a, EngineObject? b) => a is null ? !b : b is null ? !a : ReferenceEquals(a, b);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    /// <summary>
    /// Copies an object with all below it, or an asset. Given a component, copies its object and answers the component's copy.
    /// Template fields are copied; references inside the subtree follow the copy, others are shared.
    /// </summary>
    public static T Clone<T>(T original, Transform? parent = null) where T : EngineObject
    {
        if (!original)
            throw new ArgumentException($"The {typeof(T).Name} to clone is missing or destroyed.");
        return (T)Cloner.Clone(original, parent);
    }

    /// <summary>Removes the target at the end of the frame in which the scaled delay is over. Until then it exists.</summary>
    public static void Destroy(EngineObject? target, float delay = 0)
    {
        if (target)
            World.Doom(target, delay);
    }

    public static void DestroyNow(EngineObject? target)
    {
        if (target)
            target.Remove();
    }

    public sealed override bool Equals(object? other) => other is null ? !exists : ReferenceEquals(this, other);

    public sealed override int GetHashCode() => id;

    public override string ToString() => $"{name} ({GetType().Name}{(exists ? "" : ", destroyed")})";

    /// <summary>Takes the object out of the world now.</summary>
    internal virtual void Remove() => exists = false;
}
