/*
 * Sends the second part through a ring of states: None, Begin, BeginToAttack, Attack, End and None
 * again. Attack starts it by moving the part from the hull to a temporary root and playing
 * "begin". After a delay the part copies the pose of an animated path object at the attacked cell,
 * then returns to its mount and plays "end". OnUpdate polls the animators and the timer to move
 * on, and the AttackState setter keeps the timer and the part's collider in step. OnDeath can
 * break the ring off in any state.
 */
namespace Game.Scene;

/// <summary>A ship with a second part that leaves the hull, rams the ship in a cell and comes back.</summary>
public sealed class ShipSpiralView : ShipView
{
    private const float PATH_HEIGHT = 10;
    /// <summary>
    /// Once "begin" has run out, Show goes back to this point just short of its end, so that the
    /// frozen animator holds that pose during the flight.
    /// </summary>
    private const float END_OF_CLIP = 0.99f;

    [Serialize] private ShipView? m_seconPartPrefab;
    [Serialize] private Transform? m_secondPartPosition;

    /// <summary>With the states "begin", "attack", "end" and "done".</summary>
    [Serialize] private AnimatorController? m_activeAbilityAnimation;
    [Serialize] private LifeTime? m_beginEffectPrefab;

    /// <summary>Carries the collider that rams.</summary>
    [Serialize] private LifeTime? m_attackEffectPrefab;
    [Serialize] private LifeTime? m_attackTrailEffectPrefab;
    [Serialize] private LifeTime? m_hitPrefab;
    [Serialize] private float m_attackDelay = 0.5f;

    private ShipView? m_secondPart;
    private Animator? m_activeAbilityAnimator;
    private Animator? m_attackAnimator;
    private LifeTime? m_beginEffect;
    private LifeTime? m_attackEffect;
    private LifeTime? m_attackTrailEffect;
    private SceneObject? m_triggerEffect;
    private SceneObject? m_tempPartRoot;
    private Cell? m_attackedCell;
    /// <summary>
    /// Added in world space to each pose of the path, so that the part meets a ship that stands
    /// away from its cell's anchor.
    /// </summary>
    private Vector3 m_targetOffset;
    private float m_stateTime;

    public enum ActiveAbilityState { None = 0, Begin = 1, BeginToAttack = 2, Attack = 3, End = 4 }

    /// <summary>
    /// Each write restarts m_stateTime, even with an unchanged value. The part's own collider is on
    /// in Attack alone.
    /// </summary>
    public ActiveAbilityState AttackState
    {
        get;
        private set
        {
            field = value;
            m_stateTime = 0;
            m_secondPart.Alive()?.Collider?.enabled = value == ActiveAbilityState.Attack;
        }
    }

    public override bool CanUseActiveAbility => base.CanUseActiveAbility && AttackState == ActiveAbilityState.None;

    /// <summary>Sends the part off. The answer lives as long as a hit may still come; null when the part cannot go.</summary>
    public SceneObject? Attack(Cell? cell, Action<Unit, ColliderOwner>? onHit)
    {
        if (AttackState != ActiveAbilityState.None || cell == null || !m_secondPart || !m_activeAbilityAnimator || !m_secondPartPosition)
            return null;

        // The ship may have burst while its ability was winding up, and a hidden part would never come back.
        if (!m_secondPart.obj.active)
            return null;

        m_attackedCell = cell;
        // BeginPath sets the offset only for a ship in a primary cell, so without this reset the
        // last target's offset would bend the new path.
        m_targetOffset = Vector3.zero;
        Show(m_activeAbilityAnimator, "begin");
        Replace(ref m_beginEffect, m_beginEffectPrefab, m_secondPartPosition);
        Replace(ref m_attackEffect, m_attackEffectPrefab, m_secondPart.Behaviour.transform);
        Replace(ref m_attackTrailEffect, m_attackTrailEffectPrefab, m_secondPart.transform);
        // Hits are reported only by an effect with a FxShipCollision. Without one the part still
        // flies, but there is no trigger object to answer with.
        if (m_attackEffect?.Get<FxShipCollision>() is { } ram)
        {
            ram.Action(Ship!, unit => OnRam(unit, ram, onHit));
            m_triggerEffect = m_triggerEffect.Alive() ?? new SceneObject("SpiralAttackTrigger");
        }

        // The root takes the mount's world pose and scale, and the part keeps its local pose under
        // it. So the part starts where it was, but no longer follows the hull.
        m_tempPartRoot = m_tempPartRoot.Alive() ?? new SceneObject("SpiralTempRoot");
        Transform root = m_tempPartRoot.transform;
        Transform mount = m_secondPartPosition;
        root.position = mount.position;
        root.rotation = mount.rotation;
        root.localScale = mount.worldScale;
        m_secondPart.transform.SetParent(root, keepWorld: false);
        AttackState = ActiveAbilityState.Begin;
        return m_triggerEffect.Alive();
    }

    public override void OnDeath()
    {
        base.OnDeath();
        m_secondPart.Alive()?.transform.AttachTo(m_secondPartPosition);
        AttackState = ActiveAbilityState.None;
        DestroyHelpers();
    }

    protected override void OnStart()
    {
        base.OnStart();
        // If no part comes of this, Attack answers null from then on and the state stays None.
        m_secondPart = DynamicSceneObject.Attach(m_secondPartPosition.Alive()?.obj, m_seconPartPrefab)?.GetCachedComponent<ShipView>();
        if (!m_secondPart)
            return;

        m_secondPart.SetEnginesActive(false);
        m_secondPart.Behaviour.Animator.Alive()?.enabled = false;

        // A hit that lights the hull up and throws it back moves nothing but its material, and would leave the part behind.
        m_secondPart.Behaviour.ShipRenderer.sharedMaterial = Behaviour.ShipRenderer.sharedMaterial;
        // Written once m_secondPart is set, so that the setter finds the part and switches its
        // collider off before the first attack.
        AttackState = ActiveAbilityState.None;
        m_activeAbilityAnimator = m_secondPart.Add<Animator>();
        m_activeAbilityAnimator.controller = m_activeAbilityAnimation;
        Behaviour.Highlight?.OnSet += type => m_secondPart.Alive()?.Behaviour.Highlight?.Set(type);
    }

    protected override void OnUpdate()
    {
        m_stateTime += Time.delta;
        switch (AttackState)
        {
            case ActiveAbilityState.Begin when IsDone(m_activeAbilityAnimator):
                Show(m_activeAbilityAnimator!, "begin", END_OF_CLIP);
                m_activeAbilityAnimator!.enabled = false;
                AttackState = ActiveAbilityState.BeginToAttack;
                break;
            // The timer starts at zero when "begin" is over. With a delay of 0.5 and frames of 0.2
            // seconds, the path begins on the third frame, at 0.6.
            case ActiveAbilityState.BeginToAttack when m_stateTime >= m_attackDelay:
                BeginPath();
                break;
            // The path is followed either here or in OnFixedStep, never in both, by the same
            // settings that give the path's animator its mode.
            case ActiveAbilityState.Attack when !CollisionSettings.IsFixedUpdate:
                FollowPath();
                break;
            case ActiveAbilityState.End when IsDone(m_activeAbilityAnimator):
                AttackState = ActiveAbilityState.None;
                break;
        }
    }

    protected override void OnFixedStep()
    {
        if (AttackState == ActiveAbilityState.Attack && CollisionSettings.IsFixedUpdate)
            FollowPath();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DestroyHelpers();
    }

    /// <summary>
    /// A missing animator counts as done, so a path object that vanishes in flight sends the part
    /// home instead of leaving it stuck in Attack.
    /// </summary>
    private static bool IsDone(Animator? animator) => !animator || animator.state.name == "done";

    private static void Show(Animator animator, string state, float time01 = 0)
    {
        animator.enabled = true;
        animator.PlayAtOnce(state, time01);
    }

    /// <summary>
    /// Removes the effect of the cast before, so that repeated casts do not pile effects up on the
    /// same parent.
    /// </summary>
    private static void Replace(ref LifeTime? effect, LifeTime? template, Transform parent)
    {
        Destroy(effect.Alive()?.obj);
        effect = BattleSettings.CreateEffect(template, parent);
    }

    private void BeginPath()
    {
        Cell cell = m_attackedCell!;
        var path =
            new SceneObject("SpiralAttackAnimation", (cell.Battlefield?.View as BattlefieldView).Alive()?.Get(cell.Side, cell.Position));
        path.transform.localPosition = Vector3.up * PATH_HEIGHT;
        // Read once as the path begins, so a target that drifts later is not followed. A local
        // position of (0, 0, 2) gives the offset (0, 0, -2) for a defender and (0, 0, 2) for the
        // other side.
        if (cell is { IsPrimary: true, Unit: Ship { View: { } target } })
            m_targetOffset = target.transform.localPosition * (cell.Side == BattleSide.Defender ? -1 : 1);

        m_attackAnimator = path.Add<Animator>();
        m_attackAnimator.controller = m_activeAbilityAnimation;
        m_attackAnimator.mode = CollisionSettings.AnimatorMode;
        Show(m_attackAnimator, "attack");
        AttackState = ActiveAbilityState.Attack;
    }

    private void FollowPath()
    {
        Transform part = m_secondPart!.transform;
        if (!IsDone(m_attackAnimator))
        {
            (part.position, part.rotation) = (m_attackAnimator!.transform.position + m_targetOffset, m_attackAnimator.transform.rotation);
            return;
        }

        part.AttachTo(m_secondPartPosition);
        Show(m_activeAbilityAnimator!, "end");
        AttackState = ActiveAbilityState.End;
        DestroyHelpers();
    }

    /// <summary>
    /// Units in other cells that the part touches on its way are ignored, as is any contact outside
    /// the Attack state.
    /// </summary>
    private void OnRam(Unit unit, ColliderOwner collision, Action<Unit, ColliderOwner>? onHit)
    {
        if (onHit == null || unit.Cell != m_attackedCell || AttackState != ActiveAbilityState.Attack)
            return;

        onHit(unit, collision);
        // Ends the object that Attack answered with, which tells its holder that the hit has come.
        Destroy(m_triggerEffect);
        if (unit.GetTransform() is { } place)
            BattleSettings.CreateEffect(m_hitPrefab, SceneFolder.GetForBattleEffects(), place.position, place.rotation, Vector3.one);
    }

    /// <summary>
    /// Call it only after the part is back on its mount, or the temporary root takes the part
    /// along. The trigger may already be gone after a hit; the fields keep their old references, so
    /// Attack asks Alive() before it uses one again.
    /// </summary>
    private void DestroyHelpers()
    {
        Destroy(m_attackAnimator.Alive()?.obj);
        Destroy(m_triggerEffect);
        Destroy(m_tempPartRoot);
    }
}
