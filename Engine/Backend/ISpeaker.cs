// Shell: the bodies are still to come.
namespace Engine;

public interface ISpeaker  {
  bool Open(int rate, Action<float[]> fill);
  void Close();
}
