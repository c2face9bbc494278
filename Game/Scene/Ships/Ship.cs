/*
 * Carries what happens to a unit over to three companions: the view, the health bar and the combat
 * text. Setting View binds ship and view to each other through InitView, which also puts the bar
 * on the model. Presentation runs through Present, which logs what it throws; PrepareAbility has
 * handling of its own, because the base step must still run when the show before it fails. Without
 * a view the ship still follows the rules, and the queries below fall back to fixed answers.
 */
namespace Game.Scene;

/// <summary>A unit with a body: whatever the rules do to it also reaches its view, its bar and its floating texts.</summary>
public class Ship : Unit
{
    private ShipCombatText? m_combatText;

    public Ship(IUnitInstance instance) : base(instance) => CreateCompanions();

    /// <summary>Bound once, when the ship is put on the battlefield. Previews give their view a ship without binding it here.</summary>
    public ShipView? View
    {
        get => field.Alive();
        set
        {
            // A second view is refused even if it is the same one; set null first to bind anew.
            // Null itself only clears the link.
            if (field && value)
                throw new ArgumentException($"{Name} already has a view");

            // Stored before InitView runs, because the bar's set-up reads the ship's View again.
            field = value;
            if (value)
                InitView(value);
        }
    }

    public ShipHpBar? HpBar { get; private set; }

    public override bool IsPlaced => base.IsPlaced && View;
    public override bool IsReadyToCast => View is { State: ShipViewState.Idle };

    private ShipBehaviour? Behaviour => View?.Behaviour.Alive();

    public override Vector3 GetWorldPosition() => View?.WorldPosition ?? Vector3.zero;

    /// <summary>
    /// Null without a living model, and also when the model lists no colliders.
    /// </summary>
    public override Collider? GetCollider() => Behaviour?.Root.Physics is [var first, ..] ? first.Collider : null;

    /// <summary>
    /// A ship without a view is not held back here: the base rule alone decides.
    /// </summary>
    public override bool CanUseActiveAbility(int abilityIndex) =>
        base.CanUseActiveAbility(abilityIndex) && (View?.CanUseActiveAbility ?? true);

    /// <summary>
    /// In a gravity field the base is not even asked, so no dodge is attempted. Without a view the
    /// pattern also passes and the base decides.
    /// </summary>
    public override bool TryDodge() => View is not { GravityField: true } && base.TryDodge();

    /// <summary>Shows a dodge without a roll.</summary>
    public void DodgeCheat() => OnDodge();

    public override bool UpdateAbilityCharge(float deltaTime, AbilityType type)
    {
        if (!base.UpdateAbilityCharge(deltaTime, type))
            return false;

        Present(static ship => ship.HpBar?.UpdateCharge());
        return true;
    }

    public override void AttachEffect(string effect) => Present(effect, static (ship, name) => ship.View?.AttachEffect(name));

    /// <summary>
    /// Has the view play its preparation and runs the base step when that calls back, or at once
    /// without a view. Only the agressor's side fades the scene's sphere. If the show fails before
    /// the callback, the error is logged, the view is sent back and the base step runs anyway, so a
    /// broken effect can't hold up the cast.
    /// </summary>
    public override void PrepareAbility(Action? onPrepare, int abilityIndex)
    {
        BattleScene? scene = Side == BattleSide.Agressor ? BattleScene.Instance : null;
        bool isPrepared = false;
        void Complete()
        {
            // Set before anything else: the catch below then lets errors from the base step
            // through and does not run that step a second time.
            isPrepared = true;
            scene.Alive()?.SphereFadeIn();
            base.PrepareAbility(onPrepare, abilityIndex);
        }

        try
        {
            scene?.SphereFadeOut();
            if (View is { } view)
                view.PrepareAbilityCast(Complete, abilityIndex);
            else
                Complete();
        }
        catch (Exception error) when (!isPrepared)
        {
            Log.Write(error);
            View?.ReturnFromAbilityCast();
            Complete();
        }
    }

    public override void StopAbilityPreparation()
    {
        Present(static ship => ship.View?.ReturnFromAbilityCast());
        base.StopAbilityPreparation();
    }

    public override void OnRoundBegin() => Present(static ship => ship.View?.OnRoundBegin());

    public override void OnRoundEnd() => Present(static ship => ship.View?.OnRoundEnd());

    public override void Dispose()
    {
        // Bar and texts go first and are set to null, so whatever the base raises while it is
        // disposed finds no companion to show it. The view is let go last.
        HpBar?.Dispose();
        m_combatText?.Dispose();
        HpBar = null;
        m_combatText = null;

        // The conditions take their effects off the hull while it is still there.
        base.Dispose();
        View?.LeaveField();
        View = null;
    }

    protected override void OnHeal(HealOut healOut)
    {
        base.OnHeal(healOut);
        Present(static ship => ship.HpBar?.UpdateHealth());
        Present(healOut, static (ship, heal) => ship.m_combatText?.OnHeal(heal));
    }

    protected override void OnRecoverShield(RecoverShieldOut recoverShieldOut)
    {
        base.OnRecoverShield(recoverShieldOut);
        Present(static ship => ship.HpBar?.UpdateShield());
        Present(recoverShieldOut, static (ship, recovery) => ship.m_combatText?.OnRecoverShield(recovery));
    }

    protected override void OnDamage(DamageOut damageOut)
    {
        base.OnDamage(damageOut);
        Present(static ship => ship.HpBar?.UpdateAll());
        Present(damageOut, static (ship, damage) => ship.m_combatText?.OnDamage(damage));
        // The jolt gets the hit's share of all the ship can take: 30 shield and 70 health out of
        // 1000 give 0.1, while the model ignores shares below 0.04. The floor of 1 prevents a
        // division by zero.
        Present(damageOut, static (ship, damage) =>
            ship.View?.Behaviour.Jolt((damage.ShieldInt + damage.HealthInt) / MathF.Max(1, ship.MaxHealth + ship.MaxShield)));
    }

    protected override void OnDeath(DamageOut damageOut)
    {
        base.OnDeath(damageOut);
        // Only hidden here; the bar goes back to its pool in Dispose.
        Present(static ship => ship.HpBar?.SetActive(false));
        Present(damageOut, static (ship, damage) => ship.m_combatText?.OnDeath(damage));
        Present(static ship => ship.View?.OnDeath());
    }

    protected override void OnDodge()
    {
        base.OnDodge();
        Present(static ship => ship.View?.DoDodgeAnimation());
        Present(static ship => ship.m_combatText?.OnDodge());
    }

    protected override void OnRecoverCharge(float value01, UnitActionCause cause) =>
        Present((value01, cause), static (ship, gain) => ship.m_combatText?.OnRecoverCharge(gain.value01, gain.cause));

    protected override void OnConditionAdded(Unit target, Unit caster, ConditionType type, UnitActionCause cause)
    {
        base.OnConditionAdded(target, caster, type, cause);
        Present((type, cause), static (ship, added) => ship.m_combatText?.OnConditionAdded(added.type, added.cause));
    }

    protected override void OnConditionUpdated(Unit unit, ConditionType type, UnitActionCause cause) =>
        Present((type, cause), static (ship, updated) => ship.m_combatText?.OnConditionUpdated(updated.type, updated.cause));

    protected override void OnPerkUsed(ConditionType conditionType) =>
        Present(conditionType, static (ship, perk) => ship.m_combatText?.OnPerkUsed(perk));

    /// <summary>
    /// Called by the constructor and again when a view is bound, so a ship that was disposed gets
    /// new companions, while existing ones are kept.
    /// </summary>
    private void CreateCompanions()
    {
        HpBar ??= new ShipHpBar(this);
        m_combatText ??= new ShipCombatText(this);
    }

    private void InitView(ShipView view)
    {
        // Comes first, so that the view knows its ship before the bar and the texts are set up on
        // it.
        view.Ship = this;
        CreateCompanions();

        // The destroyer's health has a place of its own on the screen.
        if (Player?.BattleInstance?.Type != BattleType.Destroyer || !HasTag(UnitTags.Type.Destroyer))
            Present(static ship => ship.HpBar?.Instantiate());

        Present(static ship => ship.m_combatText?.OnInitView());
    }

    /// <summary>Runs a piece of presentation. What it throws is logged: a broken effect never stops a battle.</summary>
    private void Present(Action<Ship> show) => Present(show, static (ship, call) => call(ship));

    /// <summary>
    /// The value is passed in beside the delegate, so callers can use static lambdas that capture
    /// nothing. Callers present each step in a call of its own: if the bar fails, the text and the
    /// view still get their turn.
    /// </summary>
    private void Present<T>(T what, Action<Ship, T> show)
    {
        try
        {
            show(this, what);
        }
        catch (Exception error)
        {
            Log.Write(error);
        }
    }
}
