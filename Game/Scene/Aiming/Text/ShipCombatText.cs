// Shell: the texts.
namespace Game.Scene;

/// <summary>Turns what happens to a ship into floating texts.</summary>
public sealed class ShipCombatText(Ship owner) : IDisposable
{
    public Ship Owner => owner;

    public void OnInitView() { }

    public void OnDamage(DamageOut damageOut) { }

    public void OnDeath(DamageOut damageOut) { }

    public void OnHeal(HealOut healOut) { }

    public void OnRecoverShield(RecoverShieldOut recoverShieldOut) { }

    public void OnDodge() { }

    public void OnRecoverCharge(float value01, UnitActionCause cause) { }

    public void OnConditionAdded(ConditionType type, UnitActionCause cause) { }

    public void OnConditionUpdated(ConditionType type, UnitActionCause cause) { }

    public void OnPerkUsed(ConditionType type) { }

    public void Dispose() { }
}
