namespace Game.Battle;

// Abilities, their charges, and what keeps a unit from using them.
public abstract partial class Unit
{
    /// <summary>From this level on a ship may use active abilities that follow the rules of passive ones.</summary>
    private const int RESTRICTED_ABILITY_LEVEL = 8;

    private static readonly AbilityType[] s_ownAbilityTypes = [AbilityType.Auto, AbilityType.Active, AbilityType.Passive];

    // All three are indexed by AbilityType, then by the ability's place in its list.
    private readonly Snapshot<AbilityBase>[] m_abilities = new Snapshot<AbilityBase>[s_ownAbilityTypes.Length];
    private readonly Snapshot<AbilityCharge>[] m_charges = new Snapshot<AbilityCharge>[s_ownAbilityTypes.Length];
    private readonly int[][] m_useNumbers = new int[s_ownAbilityTypes.Length][];

    public Snapshot<AutoAbility> AutoAbilities { get; private set; } = [];
    public Snapshot<ActiveAbility> ActiveAbilities { get; private set; } = [];
    public Snapshot<PassiveAbility> PassiveAbilities { get; private set; } = [];
    public AutoAbility? AutoAbility => AutoAbilities.Count > 0 ? AutoAbilities[0] : null;
    public ActiveAbility? ActiveAbility => ActiveAbilities.Count > 0 ? ActiveAbilities[0] : null;

    /// <summary>The cooldowns of abilities that auras lend to this unit.</summary>
    public List<AbilityCharge> AdditionalCharges { get; set; } = [];

    /// <summary>Alive, and neither stunned nor silenced.</summary>
    public bool IsActive => !IsDead && !HasAny(ConditionType.Stun, ConditionType.Silence);

    /// <summary>An active ability is being prepared or about to begin.</summary>
    public bool IsCasting =>
        GetCharges(AbilityType.Active).Any(charge => charge.State is AbilityChargeState.Preparing or AbilityChargeState.Activated);

    public bool CanUsePassiveAbility => !Conditions.IsPassiveBlocked();

    /// <summary>Reads the abilities from the instance anew, with empty charges. An id without a record gives no ability.</summary>
    public void FetchAbilities(bool ignoreLevelRestriction)
    {
        AutoAbilities = new(Instance.GetAutoAbilities().Where(ability => ability.IsValid));
        ActiveAbilities = new(Instance.GetActiveAbilities().Where(ability => ability.IsValid));
        PassiveAbilities = new(Instance.GetPassiveAbilities(ignoreLevelRestriction).Where(ability => ability.IsValid));

        ScaleInfo? scale = Instance.PowerScaleInfo;
        SetAbilities(AbilityType.Auto, AutoAbilities, scale?.AutoAbilityCooldownCoefficient ?? 1);
        SetAbilities(AbilityType.Active, ActiveAbilities, scale?.ActiveAbilityCooldownCoefficient ?? 1);
        SetAbilities(AbilityType.Passive, PassiveAbilities, scale?.PassiveAbilityCooldownCoefficient ?? 1);
    }

    public int GetAbilityCount(AbilityType type) => type == AbilityType.Additional ? 0 : GetCharges(type).Count;

    public AbilityBase? GetAbility(AbilityType type, int index) => HasAbility(type, index) ? m_abilities[(int)type][index] : null;

    public AbilityBase? GetAbility(IAbilityData? abilityData) =>
        m_abilities.SelectMany(list => list).FirstOrDefault(ability => ability.Id == abilityData?.Id);

    public Snapshot<AbilityCharge> GetCharges(AbilityType type) =>
        IsOwnType(type) ? m_charges[(int)type] : throw BattleErrors.UnknownCase(type);

    /// <summary>Null when the unit has no ability of this type.</summary>
    public AbilityCharge? GetCharge(AbilityType type, int index) => GetCharges(type) is { Count: > 0 } charges ? charges[index] : null;

    public AbilityCharge? GetCharge(AbilityBase ability) => GetCharge(ability.Type, GetSlot(ability));

    public int GetAbilityUseNumber(AbilityType type, int index) => HasAbility(type, index) ? m_useNumbers[(int)type][index] : 0;

    public int GetAbilityUseNumber(AbilityBase ability) => GetAbilityUseNumber(ability.Type, GetSlot(ability));

    public bool HasPassiveAbilityOfType(UnitEventType eventType) => PassiveAbilities.Any(ability => ability.Data!.EventType == eventType);

    public bool CanUseAbility(AbilityType type, int index) => type switch
    {
        AbilityType.Auto => CanUseAutoAbility(index),
        AbilityType.Active => CanUseActiveAbility(index),
        AbilityType.Passive => CanUsePassiveAbility,
        _ => false,
    };

    public bool CanUseAutoAbility(int index) =>
        IsCharged(AbilityType.Auto, index)
        && !IsDead
        && !IsStunned(index)
        && !HasAny(ConditionType.Invisibility, ConditionType.EnergyField, ConditionType.Phoenix);

    public virtual bool CanUseActiveAbility(int abilityIndex)
    {
        if (!IsCharged(AbilityType.Active, abilityIndex) || IsDead || IsStunned(abilityIndex))
            return false;

        if (HasAny(ConditionType.Silence, ConditionType.Capture, ConditionType.Phoenix))
            return false;

        ActiveAbility ability = ActiveAbilities[abilityIndex];
        if (Conditions.Has(ConditionType.StunActiveAbility) && !ability.HasTag(AbilityTags.Type.PassiveChargeRules))
            return false;

        return !ability.HasTag(AbilityTags.Type.PassiveAbilityRestrictions) || (Level >= RESTRICTED_ABILITY_LEVEL && CanUsePassiveAbility);
    }

    /// <summary>Advances the charges of one type by a step; false for a dead unit.</summary>
    public virtual bool UpdateAbilityCharge(float deltaTime, AbilityType type)
    {
        if (IsDead)
            return false;

        long microseconds = (long)MathF.Floor(deltaTime * 1_000_000f);
        if (type == AbilityType.Additional)
        {
            // Backwards, because a charge that fills takes itself out of the list.
            for (int i = AdditionalCharges.Count - 1; i >= 0; i--)
                AdditionalCharges[i].Update(microseconds);
        }
        else if (IsOwnType(type))
        {
            Snapshot<AbilityCharge> charges = m_charges[(int)type];
            StunEnergy? drain = type == AbilityType.Active ? Conditions.Get<StunEnergy>(ConditionType.StunEnergy) : null;
            for (int i = 0; i < charges.Count; i++)
            {
                if (drain == null || charges[i].HasPassiveRules || !drain.CheckStun(i))
                    charges[i].Update(microseconds);
            }
        }

        return true;
    }

    public void AddChargeTime01(AbilityType type, float value01)
    {
        foreach (AbilityCharge charge in GetCharges(type))
            charge.AddTime01(value01);
    }

    /// <summary>Adds a fraction of a full charge to every active ability.</summary>
    public void RecoverCharge(float value01, UnitActionCause cause)
    {
        s_log.Info($"{Name} recovers {value01 * 100}% of charge. Cause: {cause}");
        AddChargeTime01(AbilityType.Active, value01);
        OnRecoverCharge(value01, cause);
    }

    public void RecoverChargeSec(float value, UnitActionCause cause)
    {
        s_log.Info($"{Name} recovers {value} seconds of charge. Cause: {cause}");
        foreach (AbilityCharge charge in GetCharges(AbilityType.Active))
        {
            if (charge.HasPassiveRules || value <= 0 || charge.Time <= 0)
                continue;

            float value01 = value / charge.Time;
            charge.AddTime01(value01);
            OnRecoverCharge(value01, cause);
        }
    }

    /// <summary>Calls back when the ship is ready to cast; a ship in the scene plays its preparation first.</summary>
    public virtual void PrepareAbility(Action? onPrepare, int abilityIndex) => onPrepare?.Invoke();

    public virtual void StopAbilityPreparation() => Refund(AbilityType.Active, AbilityChargeState.Preparing);

    public virtual void BeforeUseAbility(AbilityBase ability) => GetGrizzlyBuff(ability.Type)?.TryUseCharge();

    public int GetActionSequenceExtraRepeat(AbilityType abilityType, int sequenceIndex) =>
        Math.Max(0, GetGrizzlyBuff(abilityType)?.GetExtraRepeat(sequenceIndex) ?? 0);

    /// <summary>An ability has begun to run.</summary>
    public virtual void OnUseAbility(AbilityBase usedAbility)
    {
        AbilityType type = usedAbility.Type;
        if (type == AbilityType.Active && CanReceiveDamage && Conditions.Get<Punishment>(ConditionType.Punishment) is { } punishment)
        {
            DamageIn damage = punishment.GetDamage(this);
            damage.ApplyDamageResist();
            Damage(damage);
        }

        GetCurrentStats().Of(type)?.UseCount += 1;
        int slot = GetSlot(usedAbility);
        if (HasAbility(type, slot))
            m_useNumbers[(int)type][slot]++;
    }

    public virtual void OnAddCharge(float charge) { }

    /// <summary>Gives back the charges of uses that the end of a round has cut off.</summary>
    internal void RefundActivatedCharges()
    {
        foreach (AbilityType type in s_ownAbilityTypes)
            Refund(type, AbilityChargeState.Activated);

        // A copy, because a charge that fills takes itself out of the list.
        foreach (AbilityCharge charge in AdditionalCharges.FindAll(charge => charge.State == AbilityChargeState.Activated))
            charge.State = AbilityChargeState.Available;
    }

    /// <summary>Arms the ship with another gun, for trying one out.</summary>
    internal void ReplaceAutoAbility(AutoAbility ability)
    {
        AutoAbilities = [ability];
        SetAbilities(AbilityType.Auto, AutoAbilities, 1);
    }

    internal void ResetPassiveCharges()
    {
        for (int i = 0; i < PassiveAbilities.Count; i++)
        {
            if (PassiveAbilities[i].Data!.ResetCharges)
                GetCharges(AbilityType.Passive)[i].ResetCharges();
        }
    }

    internal void CopyChargesFrom(Unit source)
    {
        foreach (AbilityType type in s_ownAbilityTypes)
        {
            foreach ((AbilityCharge own, AbilityCharge other) in GetCharges(type).Zip(source.GetCharges(type)))
                own.AddTime01(other.Progress01);
        }
    }

    protected virtual void OnRecoverCharge(float value01, UnitActionCause cause) { }

    protected virtual void OnChargeStateChanged(AbilityChargeState oldState, AbilityCharge charge) { }

    private static bool IsOwnType(AbilityType type) => type is >= AbilityType.Auto and <= AbilityType.Passive;

    private void SetAbilities(AbilityType type, IEnumerable<AbilityBase> abilities, double cooldownScale)
    {
        Snapshot<AbilityBase> list = m_abilities[(int)type] = new(abilities);
        m_useNumbers[(int)type] = new int[list.Count];
        m_charges[(int)type] = new(list.Select(ability => ability.IData!).Select(data => new AbilityCharge(
            this,
            type,
            (data as AbilityData)?.Tags,
            data.FirstChargeTime,
            (float)(cooldownScale * data.ChargeTime),
            (data as PassiveAbilityData)?.MaxCharges ?? 0,
            OnChargeStateChanged)));
    }

    /// <summary>The place in the unit's list. It differs from the ability's own index when one before it is still locked.</summary>
    private int GetSlot(AbilityBase ability) => m_abilities[(int)ability.Type].IndexOf(ability) is >= 0 and var slot ? slot : ability.Index;

    private bool HasAbility(AbilityType type, int index) => IsOwnType(type) && (uint)index < m_charges[(int)type].Count;

    private bool IsCharged(AbilityType type, int index) =>
        HasAbility(type, index) && m_charges[(int)type][index].State == AbilityChargeState.Available;

    private bool IsStunned(int abilityIndex) => Conditions.Get<Stun>(ConditionType.Stun)?.CheckStun(abilityIndex) == true;

    private bool HasAny(params ReadOnlySpan<ConditionType> types)
    {
        foreach (ConditionType type in types)
        {
            if (Conditions.Has(type))
                return true;
        }

        return false;
    }

    private GrizzlyBuff? GetGrizzlyBuff(AbilityType type) =>
        type == AbilityType.Active ? Conditions.Get<GrizzlyBuff>(ConditionType.GrizzlyBuff) : null;

    private void Refund(AbilityType type, AbilityChargeState state)
    {
        foreach (AbilityCharge charge in GetCharges(type))
        {
            if (charge.State == state)
                charge.State = AbilityChargeState.Available;
        }
    }

    /// <summary>A stun on one slot of a destroyer leaves the preparation of its other slots alone.</summary>
    private void InterruptPreparation()
    {
        Snapshot<AbilityCharge> charges = GetCharges(AbilityType.Active);
        for (int i = 0; i < charges.Count; i++)
        {
            if (charges[i].State == AbilityChargeState.Preparing && (!Conditions.Has(ConditionType.Stun) || IsStunned(i)))
            {
                StopAbilityPreparation();
                return;
            }
        }
    }
}
