namespace Engine;

/// <summary>Content that isn't part of a scene: tables, pictures, sounds.</summary>
public abstract class Asset : EngineObject
{
    /// <summary>Its entry in the bundle; empty for what code made.</summary>
    public string path { get; internal set; } = "";

    /// <summary>About how many bytes it keeps in memory.</summary>
    protected internal virtual long byteSize => 0;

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
