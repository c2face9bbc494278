// Shell: the band.
namespace Game.Scene;

/// <summary>A visible link between two places.</summary>
public sealed class FxLink : Component
{
    public void Action(Unit instigator, Transform? origin, Transform? target) { }

    public void DestroyEffect() => Destroy(obj);
}
