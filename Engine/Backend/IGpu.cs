// Shell: the bodies are still to come.
namespace Engine;

public interface IGpu  {
  int Create(GpuKind kind, in GpuDesc desc, ReadOnlySpan<byte> data);
  void Update(int handle, int offset, ReadOnlySpan<byte> data);
  void Free(int handle);
  void Begin(int target, Rect viewport, ClearMode clear, Color color);
  void Draw(in DrawItem item);
  Picture32 Read(int target);
}
