namespace Engine;

/// <summary>What stands behind a handle of <see cref="GlGpu"/>.</summary>
internal abstract class GlResource : IDisposable
{
    public virtual void Update(int offset, ReadOnlySpan<byte> data) => throw new GpuException($"A {GetType().Name} takes no data.");

    public abstract void Dispose();
}
