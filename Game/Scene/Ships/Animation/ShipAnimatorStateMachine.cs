/*
 * Turns state changes of a ship's animator into callbacks. Entering the middle charge state
 * reports that the charge idles; leaving the begin, middle or end state of an ability reports that
 * phase as complete. Each callback is a plain property, so assigning a handler replaces the one
 * before.
 */
namespace Game.Scene;

/// <summary>
/// Tells a ship how far its animator is with a charge or an ability, and names the parameters that the controller must have.
/// </summary>
public sealed class ShipAnimatorStateMachine : StateBehaviour
{
    public const string SHIP_CLASS = "ShipClass";
    public const string CHARGE_STATE = "ChargeState";
    public const string CHARGE_SPEED = "chargeSpeedMultiplier";
    public const string CHARGE_START = "chargeStart";
    public const string RANDOM_VALUE = "RandomValue";
    public const string STUN = "Stun";
    public const string STUN_TRIGGER = "StunTrigger";
    public const string DODGE = "dodge";
    public const string MELEE_DAMAGE = "meleeDamageTrigger";
    public const string IdleMove = "idleMove";

    public Action? OnChargeIdleStart { get; set; }
    public Action? OnAbilityBeginComplete { get; set; }
    public Action? OnAbilityMiddleComplete { get; set; }
    public Action? OnAbilityEndComplete { get; set; }

    public override void OnEnter(Animator animator, StateInfo state)
    {
        if (state.name == ChargeAnimationSet.STATE_NAME_MIDDLE)
            OnChargeIdleStart?.Invoke();
    }

    /// <summary>
    /// Nothing here checks that a clip has played out, so leaving a state early completes its phase
    /// too. Other states and unset callbacks give null, and nothing is called.
    /// </summary>
    public override void OnExit(Animator animator, StateInfo state) => (state.name switch
    {
        AbilityAnimationSet.STATE_NAME_BEGIN => OnAbilityBeginComplete,
        AbilityAnimationSet.STATE_NAME_MIDDLE => OnAbilityMiddleComplete,
        AbilityAnimationSet.STATE_NAME_END => OnAbilityEndComplete,
        _ => null,
    })?.Invoke();
}
