// Shell: the bodies are still to come.
namespace Engine;

public abstract class EngineObject  {
  public string name { get => default!; set {} }
  public int id => default!;
  public bool exists => default!;
  public static T Clone<T>(T original, Transform? parent = null) where T : EngineObject => default!;
  public static void Destroy(EngineObject? target, float delay = 0) { }
  public static void DestroyNow(EngineObject? target) { }
  public static bool operator ==(EngineObject? a, EngineObject? b) => ReferenceEquals(a, b);   // to come: a destroyed object equals null
  public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);
  public static implicit operator bool([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] EngineObject? o) => o is not null;
  public override bool Equals(object? o) => ReferenceEquals(this, o);
  public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
}
