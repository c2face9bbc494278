// Shell: the bodies are still to come.
namespace Engine;

public interface IWindow  {
  bool Poll(InputState into);
  void Present();
  void Resize(int width, int height);
  void OpenUrl(string url);
}
