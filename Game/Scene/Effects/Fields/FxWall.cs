namespace Game.Scene;

/// <summary>A wall in front of its owner's side. It is a unit of its own, which shots hit instead of the ships behind it.</summary>
public sealed class FxWall : ColliderOwner
{
    private const float DISAPPEAR_FADE = 0.1f;

    [Serialize] private Animator m_animator = null!;
    [Serialize] private float m_disappearTime = 0.3f;
    [Serialize] private int m_mobId = -1;
    [Serialize] private FxExplosion? m_explosionPrefab;
    [Serialize] private FxBullet? m_bulletPrefab;

    private int m_abilityIndex;
    private bool m_destroyed;

    public int MobId => m_mobId;
    public Ship? Owner { get; private set; }
    public Wall? Unit { get; private set; }

    /// <summary>A wall with a scimitar shield lets shots through, and weakens them instead.</summary>
    public bool BlockProjectiles => Unit != null && !Unit.Conditions.Has(ConditionType.ScimitarShield);

    public bool IsHostileTo(Unit? unit) => unit != null && Owner != null && Owner.Side != unit.Side;

    public void SetLifeTime(float time) => Get<LifeTime>()?.Reset(time);

    /// <summary>Builds the wall's unit, as strong as its owner and the ability are.</summary>
    public void SetOwner(Ship owner, AbilityBase ability)
    {
        var progress = (UnitInstanceBase)owner.Instance;
        var info = new UnitInfo
        {
            Id = m_mobId,
            Level = progress.Level,
            Rank = progress.Rank,
            ModuleLevel = ability.Level,
            ModuleRank = ability.Rank,
            UpgradeLevel = progress.UpgradeLevel,
            RankUpgradeLevel = progress.RankUpgradeLevel,
            ExtraUpgradeLevel = progress.ExtraUpgradeLevel,
        };
        Unit = new Wall(MobInstance.Create(info) ?? throw new ArgumentException($"The wall {name} names no mob: {m_mobId}"), this);
        Owner = owner;
        m_abilityIndex = ability.Index;
        Unit.SetPlayer(owner.Player);
        Unit.Killed += (_, _) => DisappearAndDestroy(true);
        new Cell(null, owner.Side, owner.Cell!.Position).SetUnit(Unit);
        if (owner.Conditions.Get(ConditionType.ScimitarShield) is { } shield)
            Unit.Conditions.Add(shield.Clone(), owner, UnitActionCause.PassiveAbility);
    }

    public void DisappearAndDestroy(bool playDestroyEffect)
    {
        if (m_destroyed || !exists)
            return;

        m_destroyed = true;
        Collider.Alive()?.enabled = false;
        bool fired = Unit?.Scimitar is { DamageOnDestroy: > 0 } shield && Owner!.Player?.HasAliveUnits() != false
            && ScimitarShieldAttack(shield.DamageOnDestroy);
        if ((fired || playDestroyEffect) && Fx.Spawn(m_explosionPrefab, transform.position, transform.rotation))
            m_animator.obj.SetActive(false);
        else
            m_animator.CrossFade("disappear", DISAPPEAR_FADE);
        Destroy(obj, m_disappearTime);
    }

    /// <summary>Throws what the shield has swallowed back along the wall's axis; false when it cannot.</summary>
    public bool ScimitarShieldAttack(double damage)
    {
        if (Owner is not { PassiveAbilities.Count: > 0 }
            || Fx.Spawn(m_bulletPrefab, transform.position, transform.rotation) is not { } bullet)
            return false;

        bullet.Action(Unit!, transform.forward, (target, _, _) => Strike(target, damage), null);
        return true;
    }

    protected override void OnAwake()
    {
        Collider.Alive()?.isTrigger = false;
        Get<LifeTime>()?.IsDestroyAllowed = () =>
        {
            DisappearAndDestroy(false);
            return false;
        };
        StartRoutine(ShowAfterFirstPose(m_animator.Get<MeshRenderer>()));
    }

    private static IEnumerator ShowAfterFirstPose(MeshRenderer? mesh)
    {
        mesh?.enabled = false;
        yield return null;
        mesh.Alive()?.enabled = true;
    }

    private void Strike(Unit target, double damage)
    {
        if (!target.CanReceiveDamage)
            return;

        var request = new DamageIn(Unit, target, UnitActionCause.PassiveAbility, AbilityType.Passive, m_abilityIndex) { Damage = damage };
        request.ApplyDamageResist();
        target.Damage(request);
    }

    /// <summary>The wall as the rules see it. Its cell shares the owner's side and position, and is on no battlefield.</summary>
    public sealed class Wall(IUnitInstance instance, FxWall view) : Unit(instance)
    {
        private ScimitarShield? m_lastShield;

        public FxWall View => view;
        public override bool IsWall => true;

        /// <summary>Still known after the death that has taken all conditions away.</summary>
        internal ScimitarShield? Scimitar => IsDead ? m_lastShield : Conditions.Get<ScimitarShield>(ConditionType.ScimitarShield);

        public override Vector3 GetWorldPosition() => view ? view.transform.position : Vector3.zero;

        public override Collider? GetCollider() => view.Alive()?.Collider;

        protected override void OnConditionAdded(Unit target, Unit caster, ConditionType type, UnitActionCause cause)
        {
            base.OnConditionAdded(target, caster, type, cause);
            m_lastShield = Conditions.Get<ScimitarShield>(ConditionType.ScimitarShield);
        }
    }
}
