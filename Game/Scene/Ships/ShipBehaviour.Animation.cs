/*
 * Takes a ship from idling through a charge to its ability and back, with the animator's
 * CHARGE_STATE parameter as the shared state. InitBehaviour must come first: it puts in the ship's
 * clips and connects the state machine's callbacks. StartCharge then shows the effect and calls
 * back when the charge idles; CompleteCharge either ends everything or marks the charge as
 * released, and the callbacks of the ability's three clips finish the rest. Idle moves and
 * reactions play only while no charge is under way.
 */
namespace Game.Scene;

// Drives the ship's animator: idle moves, reactions, and the charge before an active ability with its effect and sound.
public sealed partial class ShipBehaviour
{
    private const int MIN_IDLE_COOLDOWN = 10;
    private const int MAX_IDLE_COOLDOWN = 19;
    private const int MOVE_VARIANTS = 4;

    /// <summary>
    /// One sequence serves all ships, so they draw different cooldowns, variants and starting
    /// points from it.
    /// </summary>
    private static readonly SeededRandom s_random = new(nameof(ShipBehaviour));

    [Serialize] private Animator? m_animator;

    private Ship? m_ship;
    private ShipView? m_view;
    private ShipAnimatorStateMachine? m_stateMachine;
    private FxAbilityCharge? m_currentChargeEffect;
    private float m_idleAnimTimer;
    private float m_idleAnimCooldown;

    /// <summary>Seconds of the clip that begins a charge; 0 when the ship charges at once.</summary>
    private float m_chargeLength;

    /// <summary>
    /// Charging lasts from StartCharge to CompleteCharge. Released follows only for an animated
    /// ability and lasts until its end clip is over.
    /// </summary>
    private enum Charge { None = 0, Charging = 1, Released = 2 }

    public Animator? Animator => m_animator;

    /// <summary>Its animator runs and reports back.</summary>
    public bool IsAnimated => m_stateMachine != null && m_animator && m_animator.ready;

    /// <summary>
    /// Kept in the animator and not in a field: without an animator it reads as None and a written
    /// value is lost.
    /// </summary>
    private Charge ChargeState
    {
        get => (Charge)(m_animator.Alive()?.GetInt(ShipAnimatorStateMachine.CHARGE_STATE) ?? 0);
        set => m_animator.Alive()?.Set(ShipAnimatorStateMachine.CHARGE_STATE, (int)value);
    }

    /// <summary>Once the view is bound and the animator has the battle's controller.</summary>
    public void InitBehaviour(Ship ship)
    {
        m_ship = ship;
        // A preview's ship has no view bound to it, so the view is then looked up among the
        // parents.
        m_view = ship.View ?? InParents<ShipView>();
        // Leaving here or below keeps m_stateMachine null, so IsAnimated stays false and
        // StartCharge calls back at once.
        if (!m_animator || !m_animator.controller)
            return;

        // Goes first because it may exchange the controller; the binding, the parameter and the
        // state machine below must belong to the new one.
        OverrideClips(m_animator, ship);
        m_animator.BindAhead();
        m_animator.mode = CollisionSettings.AnimatorMode;
        m_animator.Set(ShipAnimatorStateMachine.SHIP_CLASS, (int)ship.Data.Class);
        m_stateMachine = m_animator.Behaviour<ShipAnimatorStateMachine>();
        if (m_stateMachine == null)
            return;

        m_stateMachine.OnAbilityBeginComplete = OnAbilityBeginComplete;
        m_stateMachine.OnAbilityMiddleComplete = OnAbilityMiddleComplete;
        m_stateMachine.OnAbilityEndComplete = OnAbilityEndComplete;

        // Or the whole fleet would bob in step.
        m_animator.PlayAtOnce(IdleAnimationSet.STATE_NAME_DEFAULT_IDLE, s_random.NextSingle());
    }

    /// <summary>Calls back when the charge clip has played, or at once where there is none.</summary>
    public void StartCharge(Transform? parent, int abilityIndex, Action? onCharge)
    {
        AbilityChargeSettings? settings = m_ship?.Data.AbilityChargeSettings.FirstOrDefault(entry => entry.AbilityIndex == abilityIndex);
        ShowChargeEffect(parent, settings);
        if (!IsAnimated)
            KzLog.Warning($"{transform.parent?.name} has no battle animator and charges at once");

        ChargeState = Charge.Charging;
        // The state is already Charging here, so even a ship that calls back at once needs
        // CompleteCharge before it can idle again.
        if (!IsAnimated || m_chargeLength == 0 || m_ship!.HasTag(UnitTags.Type.NoChargeAnim))
        {
            onCharge?.Invoke();
            return;
        }

        // The charge plays at full speed while the player's aiming slows everything else.
        bool isUnscaled = m_view && m_view.IsSteeredByHand;
        // The ship's data may ask for another duration, and the clip's speed is fitted to it: a
        // clip of 2 s that shall last 4 s plays at 2 / 4 = 0.5. Without such a wish the speed is
        // 1, before the factor for unscaled time.
        float seconds = m_ship.Data.ChargeAbilityLength > 0 ? m_ship.Data.ChargeAbilityLength : m_chargeLength;
        m_animator!.mode = isUnscaled ? UpdateMode.Unscaled : CollisionSettings.AnimatorMode;
        m_animator.Set(ShipAnimatorStateMachine.CHARGE_SPEED, m_chargeLength / seconds * (isUnscaled ? TimeScaleManager.ScaleRatio : 1));
        m_animator.Trigger(ShipAnimatorStateMachine.CHARGE_START);
        ChangeOnChargeCallback(onCharge);
    }

    /// <summary>
    /// There is room for one callback: a new one replaces the last, and null removes it. Without a
    /// state machine it is dropped.
    /// </summary>
    public void ChangeOnChargeCallback(Action? onCharge) => m_stateMachine?.OnChargeIdleStart = onCharge;

    public void CompleteCharge(bool canceled)
    {
        // Removed first, so a charge that is broken off can't call back later.
        ChangeOnChargeCallback(null);
        if (m_animator)
        {
            m_animator.mode = CollisionSettings.AnimatorMode;
            // Takes back a trigger that the animator has not used yet, which would else start a
            // charge after this one has ended.
            m_animator.Trigger(ShipAnimatorStateMachine.CHARGE_START, false);
        }

        // An animated ability keeps the effect until its first clip is over.
        bool isReleased = !canceled && m_view && m_view.AnimatedAbility;
        ChargeState = isReleased ? Charge.Released : Charge.None;
        if (!isReleased)
            StopChargeEffect();
    }

    public void Dodge() => PlayMove(ShipAnimatorStateMachine.DODGE);

    public void ReactToMeleeDamage() => PlayMove(ShipAnimatorStateMachine.MELEE_DAMAGE);

    /// <summary>
    /// Ending a stun also clears the trigger, so one still waiting can't stun the ship again.
    /// </summary>
    public void SetStun(bool isStunned)
    {
        m_animator.Alive()?.Set(ShipAnimatorStateMachine.STUN, isStunned);
        m_animator.Alive()?.Trigger(ShipAnimatorStateMachine.STUN_TRIGGER, isStunned);
    }

    public void PlayAnimation(string? state)
    {
        if (!string.IsNullOrEmpty(state))
            m_animator.Alive()?.Play(state);
    }

    public void ResetIdleCooldown()
    {
        m_idleAnimTimer = 0;
        // The upper bound is exclusive, hence the 1: cooldowns run from 10 to 19 whole seconds.
        m_idleAnimCooldown = s_random.Next(MIN_IDLE_COOLDOWN, MAX_IDLE_COOLDOWN + 1);
    }

    private static string Either(string? own, string usual) => string.IsNullOrEmpty(own) ? usual : own;

    /// <summary>
    /// Puts the ship's own clips into a new controller built on the present one. A state without a
    /// loaded clip keeps the one it had, and a ship without any set keeps its controller.
    /// </summary>
    private void OverrideClips(Animator animator, Ship ship)
    {
        // The ship's own charge set wins; otherwise its class provides one.
        ChargeAnimationSet? charge = ship.Data.ChargeAnimationSet ?? HeroStorage.Const.GetAnimationSetByClass(ship.Data.Class);
        IdleAnimationSet? idle = ship.Data.IdleAnimationSet;
        AbilityAnimationSet? ability = ship.ActiveAbility?.Data?.AnimationSet;
        if (charge == null && idle == null && ability == null)
            return;

        var controller = new AnimatorController(animator.controller!) { name = "ac_ship_battle_override" };
        AnimationClip? Replace(string state, string? clipName) =>
            DataLoader.LoadShipAnimation(clipName) is { } clip ? controller[state] = clip : null;

        // Taken from the replacing clip alone. If none is loaded the length is 0 and the ship
        // charges at once, even where the controller has a clip in that state.
        m_chargeLength = Replace(ChargeAnimationSet.STATE_NAME_BEGIN, charge?.Begin)?.length ?? 0;
        Replace(ChargeAnimationSet.STATE_NAME_MIDDLE, charge?.Middle);
        Replace(ChargeAnimationSet.STATE_NAME_END, charge?.End);
        Replace(AbilityAnimationSet.STATE_NAME_BEGIN, ability?.Begin);
        Replace(AbilityAnimationSet.STATE_NAME_MIDDLE, ability?.Middle);
        Replace(AbilityAnimationSet.STATE_NAME_END, ability?.End);
        Replace(IdleAnimationSet.STATE_NAME_DEFAULT_IDLE, idle?.DefaultIdle);
        Replace(IdleAnimationSet.STATE_NAME_IDLE1, idle?.Idle1);
        Replace(IdleAnimationSet.STATE_NAME_IDLE2, idle?.Idle2);
        Replace(IdleAnimationSet.STATE_NAME_IDLE3, idle?.Idle3);
        Replace(IdleAnimationSet.STATE_NAME_IDLE4, idle?.Idle4);
        animator.controller = controller;
    }

    private void ShowChargeEffect(Transform? parent, AbilityChargeSettings? settings)
    {
        // An effect left over from an earlier charge goes at once, so two never burn together.
        Destroy(m_currentChargeEffect.Alive()?.obj);
        if (m_ship?.Data is not { } data)
            return;

        // The entry for this ability comes before the ship's general effect; an empty name counts
        // as none. The sound below is chosen in the same way.
        FxAbilityCharge? template =
            DataLoader.LoadAbilityEffect(Either(settings?.ChargeAbilityEffect, data.ChargeAbilityEffect))?.Get<FxAbilityCharge>();
        m_currentChargeEffect = BattleSettings.CreateEffect(template, parent);
        if (!m_currentChargeEffect)
            return;

        if (BattleObjects.InstantiateSound<ChargeSound>(Either(settings?.ChargeSoundEffect, data.ChargeSoundEffect)) is { } sound)
        {
            sound.OnState(ChargeSound.ChargeState.Start);
            m_currentChargeEffect.ChargeSound = sound;
            Follow.Attach(sound.obj, m_currentChargeEffect.transform);
        }
    }

    /// <summary>
    /// Also forgets the effect, so a second call does nothing.
    /// </summary>
    private void StopChargeEffect()
    {
        m_currentChargeEffect.Alive()?.StopCharge();
        m_currentChargeEffect = null;
    }

    /// <summary>
    /// Called each frame. The timer stands still during a charge and goes on from the same value
    /// afterwards, so a charge delays the next idle move without restarting the wait.
    /// </summary>
    private void UpdateIdle()
    {
        if (!m_animator || !m_animator.controller || ChargeState != Charge.None)
            return;

        m_idleAnimTimer += Time.delta;
        if (m_idleAnimTimer <= m_idleAnimCooldown)
            return;

        PlayMove(ShipAnimatorStateMachine.IdleMove);
        ResetIdleCooldown();
    }

    private void PlayMove(string trigger)
    {
        if (!m_animator || ChargeState != Charge.None)
            return;

        // Set before the trigger, so the animator has the new variant, 1 to 4, when it takes the
        // move.
        m_animator.Set(ShipAnimatorStateMachine.RANDOM_VALUE, s_random.Next(1, MOVE_VARIANTS + 1));
        m_animator.Trigger(trigger);
    }

    private void OnAbilityBeginComplete()
    {
        m_view.Alive()?.OnAbilityBeginAnimationComplete();
        // Ends the effect that CompleteCharge left burning for an animated ability.
        StopChargeEffect();
    }

    private void OnAbilityMiddleComplete()
    {
        // A ship that has not left its place may be drifting or moving up, and must not jump.
        if (!m_view || (!m_view.MoveEffect && KzTween.IsPlaying(m_view.transform, KzTween.Type.MoveTo)))
            return;

        // The old movement must stop before the view is sent back to its row, or the two would
        // pull at the same position.
        KzTween.Stop(m_view.transform, KzTween.Type.MoveTo);
        m_view.transform.localRotation = Quaternion.identity;
        m_view.ReturnToRow();
    }

    private void OnAbilityEndComplete()
    {
        m_view.Alive()?.OnAbilityEndAnimationComplete();
        // Only a released charge is cleared. If the view has begun a new one in the call above,
        // its Charging state must survive.
        if (ChargeState == Charge.Released)
            ChargeState = Charge.None;
    }
}
