// Shell: the blast and the shake.
namespace Game.Scene;

/// <summary>An explosion.</summary>
public sealed class FxExplosion : Component
{
    public void Explode(Action<IReadOnlyList<Collider>>? handler = null) { }
}
