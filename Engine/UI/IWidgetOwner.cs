// Shell: the bodies are still to come.
namespace Engine;

public interface IWidgetOwner  {
  Color color { get; set; }
  Color finalColor { get;   }
  float finalSaturation { get;   }
}
