// Shell: the bodies are still to come.
namespace Engine;

public struct SymbolQuad  {
  public ISymbol symbol;
  public int firstVertex;
}
