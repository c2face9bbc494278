// Shell: the stages of the effect.
namespace Game.Scene;

/// <summary>The glow with which a ship gathers itself for an ability.</summary>
public sealed class FxAbilityCharge : Component
{
    public ChargeSound? ChargeSound { get; set; }

    public void StopCharge() => Destroy(obj);
}
