// Shell: the bodies are still to come.
namespace Engine;

public interface ISymbol  {
  string token { get;   }
  float scale { get;   }
  int offsetX { get;   }
  int offsetY { get;   }
  int Width(int fontSize);
  int Height(int fontSize);
  int Advance(int fontSize);
}
