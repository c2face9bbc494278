/*
 * Filters a ship's combat events and hands them to the spawner as words or numbers. Words go
 * straight to the spawner, while damage, heals and shield gains pass through a table of sums,
 * except for the last blow. A number is pushed at once if the spawner's queue and the table are
 * both empty; otherwise it is added to its slot. The spawner calls back every frame before it
 * releases a text, and once its queue has run dry the sums are pushed and cleared.
 */
namespace Game.Scene;

/// <summary>
/// Turns what happens to a ship into texts. While texts wait, further numbers of one kind and cause are summed instead of
/// queued.
/// </summary>
public sealed class ShipCombatText(Ship owner) : IDisposable
{
    /// <summary>
    /// Sizes the table of sums, so Default must stay the highest cause, as Shield must stay the
    /// last kind; a higher value would index past the end.
    /// </summary>
    private const int CAUSES = (int)UnitActionCause.Default + 1;
    private const int KINDS = (int)Kind.Shield + 1;

    /// <summary>
    /// Conditions that get no text when added or updated. TemplarPerk is among them because its
    /// text comes when the perk is used.
    /// </summary>
    private static readonly ConditionType[] s_noCombatTextConditions =
    [
        ConditionType.None, ConditionType.All, ConditionType.NyxDebuff, ConditionType.VoidRay, ConditionType.Stealing,
        ConditionType.StealingTrigger, ConditionType.PhoenixPerk, ConditionType.TemplarPerk, ConditionType.ObjectNY18NoDebuff,
        ConditionType.ZealotNoDebuff, ConditionType.ZealotNoEnergyDebuff, ConditionType.IgnoreZealot, ConditionType.ScimitarShield,
    ];

    /// <summary>By cause, and within a cause by kind: the order in which they are shown.</summary>
    private readonly long[] m_sums = new long[CAUSES * KINDS];

    private Ship? m_owner = owner;

    private enum Kind { Damage, CritDamage, Heal, Shield }

    /// <summary>Whether plain hits of auto attacks show their numbers too.</summary>
    public static bool AutoAttack { get; set; }

    /// <summary>
    /// TemplarPerk is appended by hand: the filter drops it, yet OnPerkUsed needs its key.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys =>
        Enum.GetValues<ConditionType>().Where(IsAnnounced).Append(ConditionType.TemplarPerk).Select(GetKey);

    private static CombatTextSettings2 Config => BattleSettings.Instance.CombatText;
    private CombatTextSpawner? Spawner => m_owner.Body?.CombatText.Alive();

    public static bool IsAnnounced(ConditionType type) => Array.IndexOf(s_noCombatTextConditions, type) < 0;

    public static string GetKey(ConditionType type) => $"Condition_{type}";

    /// <summary>
    /// Needs the ship's body and its spawner to exist, or nothing is hooked up. Without the
    /// callback the first sum would never be flushed, and every later number would join it unseen.
    /// </summary>
    public void OnInitView() => Spawner?.OnUpdateEvent = OnUpdate;

    public void OnDamage(DamageOut damageOut)
    {
        // With AutoAttack off, this drops just those hits that are both automatic and not
        // critical.
        if (AutoAttack || damageOut.In.Crit || damageOut.In.Cause != UnitActionCause.AutoAbility)
            Offer(GetKind(damageOut), damageOut.In.Cause, damageOut.ShieldInt + damageOut.HealthInt);
    }

    /// <summary>The last blow is always shown, and never summed.</summary>
    public void OnDeath(DamageOut damageOut) => Push(GetKind(damageOut), damageOut.In.Cause, damageOut.ShieldInt + damageOut.HealthInt);

    public void OnHeal(HealOut healOut) => Offer(Kind.Heal, healOut.In.Cause, healOut.ValueInt);

    public void OnRecoverShield(RecoverShieldOut recoverShieldOut)
    {
        if (recoverShieldOut.In.Cause != UnitActionCause.RoundEnd)
            Offer(Kind.Shield, recoverShieldOut.In.Cause, recoverShieldOut.ValueInt);
    }

    public void OnDodge() => Push(Config.Dodge, TextStorage.GetText("CombatText_Dodge"));

    public void OnRecoverCharge(float value01, UnitActionCause cause)
    {
        if (cause != UnitActionCause.RoundEnd)
            Push(Config.Recharge, TextStorage.GetText("CombatText_Charge", Figures.Percent(value01)));
    }

    public void OnConditionAdded(ConditionType type, UnitActionCause cause) => PushConditionText(type);

    public void OnConditionUpdated(ConditionType type, UnitActionCause cause) => PushConditionText(type);

    public void OnPerkUsed(ConditionType type)
    {
        // Pushed directly, since PushConditionText would reject this type as unannounced.
        if (type == ConditionType.TemplarPerk)
            Push(GetConditionText(type), TextStorage.GetText(GetKey(type)));
    }

    public void Dispose() => m_owner = null;

    private static Kind GetKind(DamageOut damageOut) => damageOut.In.Crit ? Kind.CritDamage : Kind.Damage;

    private static CombatTextConfig GetConditionText(ConditionType type) =>
        ConditionHelper.IsBuff(type) ? Config.Buff : ConditionHelper.IsDebuff(type) ? Config.Debuff : Config.Default;

    private void PushConditionText(ConditionType type)
    {
        ConditionBase? condition = m_owner?.Conditions.Get(type);
        // Past this check the condition is known to exist, which the custom text below relies on.
        if (!Spawner || !IsAnnounced(type) || condition is null or { NoCombatText: true } or KrisVirus { UseDebuff: false })
            return;

        Push(GetConditionText(type),
            TextStorage.GetText(condition.UseCustomCombatText ? $"Condition_{condition.CustomCombatText}" : GetKey(type)));
    }

    private void Offer(Kind kind, UnitActionCause cause, long value)
    {
        if (Spawner is not { } spawner || value < 1)
            return;

        // The second test keeps numbers in order: the queue may have emptied after this frame's
        // callback, and a new number must not overtake sums that still wait for the next one.
        if (spawner.GetTimeToPlayAll() > 0 || m_sums.AsSpan().ContainsAnyExcept(0))
            m_sums[(int)cause * KINDS + (int)kind] += value;
        else
            Push(kind, cause, value);
    }

    private void OnUpdate()
    {
        if (Spawner?.GetTimeToPlayAll() > 0)
            return;

        // Undoes the index made in Offer. With 4 kinds, cause 2 and Heal (2) give slot 10, and 10
        // % 4 = 2, 10 / 4 = 2. Empty slots are skipped by Push, which does not go through Offer,
        // so nothing is summed again.
        for (int i = 0; i < m_sums.Length; i++)
            Push((Kind)(i % KINDS), (UnitActionCause)(i / KINDS), m_sums[i]);
        Array.Clear(m_sums);
    }

    private void Push(Kind kind, UnitActionCause cause, long value)
    {
        // Sums may still wait when the ship is gone.
        if (value < 1 || m_owner is not { } ship || Spawner is not { } spawner)
            return;

        CombatTextConfig config = kind switch
        {
            Kind.Heal => Config.Heal,
            Kind.Shield => Config.Shield,
            _ => Config.GetDamage(cause, kind == Kind.CritDamage),
        };
        // Passed on as a function, not as finished text, because the spawner may add a later small
        // number to the one on show.
        Func<long, string> write = kind switch
        {
            Kind.Heal or Kind.Shield => static value => "+" + Figures.Grouped(value),
            Kind.CritDamage => static value => TextStorage.GetText("CombatText_Crit", value),
            _ => static value => "-" + Figures.Grouped(value),
        };
        // The part of the ship's full health and shield: 250 on a ship with 4000 and 1000 is 0.05.
        // The floor of 1 prevents a division by zero.
        float share = value / MathF.Max(1, ship.MaxHealth + ship.MaxShield);
        spawner.Push(config, new CombatNumber(value, share, write), Config.GetVector(ship.Side));
    }

    private void Push(CombatTextConfig config, string text) => Spawner?.Push(config, text, Config.GetVector(m_owner!.Side));
}
