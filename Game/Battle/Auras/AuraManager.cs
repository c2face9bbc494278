namespace Game.Battle;

/// <summary>The auras of one unit: the sources that were cast on it, and the auras of any source that cover it.</summary>
public sealed class AuraManager(Unit owner) : IDisposable
{
    private readonly List<AuraSource> m_sources = [];
    private readonly List<AuraBase> m_auras = [];
    private bool m_isNotifiedAboutSettings;

    public event Action<AuraType>? Added;
    public event Action<AuraType>? Removed;

    /// <summary>Holds the owner at 1 health from the deadly hit that began its last stand until the shield is up.</summary>
    public bool ProtectOwnerFromDying { get; set; }

    public void AddSource(AuraSource source)
    {
        m_sources.Add(source);
        source.Update();
    }

    public void UpdateAllSources() => m_sources.ForEach(source => source.Update());

    /// <summary>Ends the sources whose time is over.</summary>
    public void Tick()
    {
        for (int i = 0; i < m_sources.Count; i++)
        {
            if (!m_sources[i].IsExpired)
                continue;

            m_sources[i].Dispose();
            m_sources.RemoveAt(i--);
        }
    }

    /// <summary>A second parameter aura of the same kind from the same caster is refused.</summary>
    public void Add(AuraBase newAura)
    {
        if (newAura is ParamAura bonus && GetAurasByType<ParamAura>().Any(held => held.Caster == bonus.Caster && held.IsSameKind(bonus)))
            return;

        m_auras.Add(newAura);
        Added?.Invoke(newAura.Type);
    }

    public void Remove(AuraBase aura)
    {
        if (m_auras.Remove(aura))
            Removed?.Invoke(aura.Type);
    }

    public T? GetAuraByType<T>() where T : AuraBase => GetAurasByType<T>().FirstOrDefault();

    public IEnumerable<T> GetAurasByType<T>() where T : AuraBase => m_auras.OfType<T>();

    /// <summary>The sum of the bonuses in reach. Equal ships at the same position count once, even from opposite sides.</summary>
    public int GetParameter(AuraParam param)
    {
        float sum = 0;
        for (int i = 0; i < m_auras.Count; i++)
        {
            if (m_auras[i] is ParamAura aura && aura.Param == param && aura.IsInRadius(owner) && !HasTwinBefore(aura, i))
                sum += aura.Bonus;
        }

        return (int)(sum + 0.5f);
    }

    public void OnDodge()
    {
        foreach (AuraBase aura in m_auras)
        {
            if (aura is not OnDodgeIncreaseParam growing)
                continue;

            growing.Tick();
            owner.AttachEffect(growing.Effect);
        }
    }

    public void OnDamage(double damage)
    {
        foreach (AuraBase aura in m_auras)
        {
            if (aura is OnDamageIncreaseParam growing && growing.OnDamage(damage) && owner.HasTag(UnitTags.Type.Boss))
                BattleHost.Current.ShowEffect(owner, BattleEffect.BossRage);
        }

        foreach (AuraBase aura in m_auras)
            (aura as OnActionAdd)?.OnDamage(damage);
    }

    public void OnDeadlyDamage()
    {
        foreach (AuraBase aura in m_auras)
            (aura as OnActionAdd)?.OnDeadlyDamage();
    }

    public void OnActionApplied(AbilityAction action, Unit? actionCaster)
    {
        foreach (AuraBase aura in m_auras)
            (aura as OnActionAdd)?.OnActionApplied(action, actionCaster);
    }

    /// <summary>The aura that answers with the shield of a last stand.</summary>
    public OnActionAdd? GetInvulnerabilityAura()
    {
        OnActionAdd? found = GetAurasByType<OnActionAdd>().FirstOrDefault(aura => aura.GivesInvulnerability);
        if (found == null && GetAuraByType<OnActionAdd>() != null)
            TryNotifyAboutWrongSettings();

        return found;
    }

    /// <summary>Says once for each unit that none of its auras can answer a deadly hit.</summary>
    public void TryNotifyAboutWrongSettings()
    {
        if (m_isNotifiedAboutSettings)
            return;

        m_isNotifiedAboutSettings = true;
        KzLog.Error("Invulnerability condition is not added to additional actions!");
    }

    /// <summary>From here on the shield protects the owner, and when it falls the owner can die again.</summary>
    public void OnLastStandShieldRaised()
    {
        if (!ProtectOwnerFromDying || !owner.HasTag(UnitTags.Type.CanSurviveDeadlyDamage) || GetInvulnerabilityAura() is not { } aura)
            return;

        aura.IsInvulnerabilityAuraAdded = true;
        ProtectOwnerFromDying = false;
    }

    public void OnUnitDeath()
    {
        m_sources.ForEach(source => source.Dispose());
        m_sources.Clear();
        m_auras.Clear();
    }

    public void Dispose()
    {
        Added = null;
        Removed = null;
    }

    private bool HasTwinBefore(ParamAura aura, int index)
    {
        for (int i = 0; i < index; i++)
        {
            if (m_auras[i] is ParamAura earlier
                && earlier.IsSameKind(aura)
                && earlier.Caster.Data.Id == aura.Caster.Data.Id
                && earlier.Caster.Cell?.Position == aura.Caster.Cell?.Position
                && earlier.IsInRadius(owner))
            {
                return true;
            }
        }

        return false;
    }
}
