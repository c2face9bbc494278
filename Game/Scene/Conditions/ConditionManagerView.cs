namespace Game.Scene;

/// <summary>
/// Shows the conditions that look alike on every ship: bubbles, shells, marks, frost and flicker.
/// It counts the entries of each kind itself, since a ship may hold one from each caster, and a cleanse calls while all are still listed.
/// </summary>
public sealed partial class ConditionManagerView(ConditionManager logic) : ConditionManagerVirtualView(logic)
{
    private static readonly ConditionType[] s_rippling =
    [
        ConditionType.Invulnerability, ConditionType.TeutonicShield, ConditionType.AbsorbShield, ConditionType.DamageToHeal,
        ConditionType.HonorDamageToHeal,
    ];

    private readonly Dictionary<ConditionType, int> m_counts = [];
    private readonly HashSet<ConditionType> m_unseen = [];

    /// <summary>What was made for each look. Most are only hidden at the end, for the next time.</summary>
    private readonly Dictionary<ConditionType, SceneObject> m_effects = [];

    public bool IsVisualEffectEnabled(ConditionType type) => !m_unseen.Contains(type);

    public bool IsEngineDisabled() => Holds(ConditionType.Stun) || Holds(ConditionType.Invisibility) || Holds(ConditionType.DamageDebuff);

    /// <summary>The object that shows a kind now; null when there is none.</summary>
    public SceneObject? GetEffect(ConditionType type) => m_effects.GetValueOrDefault(GetLook(type)).Alive();

    public override void OnAdd(ConditionIn conditionIn)
    {
        ConditionType type = conditionIn.Condition.Type;
        Count(type, 1);
        if (m_logic.Owner.LiveBody is not { } view)
            return;

        if (conditionIn.Condition.NoVisualEffect)
        {
            // One that was given by another ship, and is seen, must still take its look off at the end.
            if (m_counts[type] == 1)
                m_unseen.Add(type);
        }
        else
        {
            m_unseen.Remove(type);
            Show(GetLook(type), view, conditionIn);
        }

        if (IsEngineDisabled())
        {
            view.SetEnginesActive(false);
            view.SetBoostsActive(false);
        }
    }

    public override void OnRemove(ConditionType type)
    {
        Count(type, -1);
        if (m_logic.Owner.LiveBody is not { } view)
            return;

        if (IsVisualEffectEnabled(type) && !IsSeen(GetLook(type)))
            Hide(GetLook(type), view);
        if (!IsEngineDisabled())
            view.SetEnginesActive(true);
    }

    /// <summary>Lets the bubbles ring on the side from which a shot came.</summary>
    public void OnHit(ColliderOwner other)
    {
        if (m_effects.Count == 0 || other.Type == ColliderType.NoDamage || m_logic.Owner.Body is not { } view)
            return;

        Vector3 from = other.Type == ColliderType.Rocket ? (other.transform.position - view.WorldPosition).normalized
            : -other.transform.forward;
        foreach (ConditionType type in s_rippling)
        {
            if (m_logic.Get(type) is not (null or HonorDamageToHeal { WasUnderAttack: false }))
                GetEffect(type)?.Get<FxInvulnerability>()?.Hit(from);
        }
    }

    public override void Dispose()
    {
        foreach (SceneObject effect in m_effects.Values)
            Fx.Remove(effect);
        Fx.Remove(m_capture);
        m_effects.Clear();
        m_counts.Clear();
    }

    /// <summary>The three speed buffs share one look.</summary>
    private static ConditionType GetLook(ConditionType type) =>
        type is ConditionType.AutoSpeedBuff or ConditionType.PassiveSpeedBuff ? ConditionType.ActiveSpeedBuff : type;

    private bool Holds(ConditionType type) => m_counts.GetValueOrDefault(type) > 0;

    private bool IsSeen(ConditionType look)
    {
        foreach ((ConditionType type, int count) in m_counts)
        {
            if (count > 0 && GetLook(type) == look && IsVisualEffectEnabled(type))
                return true;
        }

        return false;
    }

    private void Count(ConditionType type, int change) => m_counts[type] = Math.Max(0, m_counts.GetValueOrDefault(type) + change);
}
