using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Content that isn't part of a scene: tables, pictures, sounds.</summary>
public abstract class Asset : EngineObject
{
    // Weak, because what code has made is mostly dropped without being destroyed.
    private static readonly ConditionalWeakTable<Asset, object?> s_living = [];

    protected Asset() => s_living.Add(this, null);

    /// <summary>Its entry in the bundle; empty for what code made.</summary>
    public string path { get; internal set; } = "";

    /// <summary>About how many bytes it keeps in memory.</summary>
    protected internal virtual long byteSize => 0;

    internal static IEnumerable<Asset> living => s_living.Select(entry => entry.Key).Where(asset => asset);

    internal int holders { get; set; }

    /// <summary>After its fields are read, before the load returns.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Nobody holds it: let go of what can be made again, such as its copy on the graphics card.</summary>
    protected virtual void OnUnused() { }

    protected virtual void OnDestroy() { }

    internal void RaiseEnable() => Log.Raise(OnEnable);

    internal void RaiseUnused() => OnUnused();

    internal override void Remove()
    {
        Log.Raise(static asset => asset.OnDestroy(), this);
        base.Remove();
    }
}
