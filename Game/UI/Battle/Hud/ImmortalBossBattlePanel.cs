/*
 * Follows the first unit of the defending side through its Damaged event, its aura and the round's
 * clock. OnShow subscribes and sets the figures to zero, OnAfterShow starts the two routines, and
 * the HUD calls UpdateContent in each refresh for the abilities. Damage and rage are written when
 * a hit arrives, while the slow bar and the timer run on their own intervals. OnHide stops the
 * routines and unsubscribes, so each showing has to end with it.
 */
namespace Game.UI;

/// <summary>What the HUD adds for the event boss: the damage that he has taken, his rage, his abilities and the time.</summary>
public sealed class ImmortalBossBattlePanel : Form
{
    private const string ZERO_FIELD = "0";

    [Serialize] private UILabel m_timerLabel = null!, m_bossCurrentDamage = null!, m_bossRageLevel = null!;

    /// <summary>The active and the passive one.</summary>
    [Serialize] private List<AbilityWidget> m_abilities = [];

    [Serialize] private UISlicedProgressBar m_immortalBossRageBar = null!, m_immortalBossRageBarSlow = null!;
    [Serialize] private float m_slowBarUpdateTime = 1;

    private double m_bossAuraCurrentDamage;
    private float m_bossAuraDamageForRage;
    private BattleInstance? m_battleInstance;
    private Unit? m_immortalBossUnit;
    private OnDamageIncreaseParam? m_bossAura;

    /// <summary>
    /// A threshold of 0, as after Reset, gives 0 instead of a division by zero. 250 of 1000 gives
    /// 0.25; a surplus isn't cut off, so 1200 of 1000 gives 1.2.
    /// </summary>
    private float Rage01 => m_bossAuraDamageForRage > 0 ? (float)(m_bossAuraCurrentDamage / m_bossAuraDamageForRage) : 0;

    public void OnShow(BattleInstance battle)
    {
        // Unsubscribes from a former boss first; otherwise showing the panel twice would leave a
        // second handler behind.
        Leave();
        m_battleInstance = battle;
        m_immortalBossUnit = battle.Defender.Units[0];
        m_immortalBossUnit.Damaged += OnBossDamaged;
        Reset();
        ApplyAligners();
    }

    public void OnAfterShow()
    {
        // The routines loop without end, so any that still run are stopped before new ones start.
        StopRoutines();
        StartRoutine(FollowSlowly());
        StartRoutine(ShowTime());
    }

    public void UpdateContent()
    {
        if (m_battleInstance is not { } battle)
            return;

        // Looked up again in each refresh until the boss has the aura, then kept until Leave.
        m_bossAura ??= m_immortalBossUnit?.Auras.GetAuraByType<OnDamageIncreaseParam>();
        m_abilities[0].UpdateContent(m_immortalBossUnit, battle, AbilityType.Active, 0);
        m_abilities[1].UpdateContent(m_immortalBossUnit, battle, AbilityType.Passive, 0);
    }

    public void OnHide()
    {
        StopRoutines();
        // Comes before Reset, so that no further hit can write over the zeros.
        Leave();
        Reset();
    }

    public void OnBossDamaged(Unit boss, DamageOut damage)
    {
        m_bossCurrentDamage.text = Figures.WithCommas(boss.DamageReceived + boss.ShieldDamageReceived);
        // The total above needs no aura, so it is right from the first hit; the rage waits until
        // UpdateContent has found the aura.
        if (m_bossAura is not { } aura)
            return;

        m_bossAuraCurrentDamage = aura.DamageCounter;
        m_bossAuraDamageForRage = aura.ValueCounter;
        m_bossRageLevel.text = Figures.Grouped((int)aura.AuraLevel);
        m_immortalBossRageBar.SetValue(Rage01);
        // A full bar is shown by the slow one at once, as its next step could come too late to
        // show it.
        if (Rage01 >= 1)
            m_immortalBossRageBarSlow.SetValue(1);
    }

    private void Leave()
    {
        m_immortalBossUnit?.Damaged -= OnBossDamaged;
        m_battleInstance = null;
        m_immortalBossUnit = null;
        m_bossAura = null;
    }

    private void Reset()
    {
        m_bossAuraCurrentDamage = 0;
        m_bossAuraDamageForRage = 0;
        m_bossCurrentDamage.text = ZERO_FIELD;
        m_bossRageLevel.text = ZERO_FIELD;
        m_immortalBossRageBar.SetValue(0);
        m_immortalBossRageBarSlow.SetValue(0);
    }

    private IEnumerator FollowSlowly()
    {
        while (true)
        {
            // Takes over the present value at each interval, so the slow bar trails the fast one
            // by up to m_slowBarUpdateTime seconds.
            m_immortalBossRageBarSlow.SetValue(Rage01);
            yield return Wait.Seconds(m_slowBarUpdateTime);
        }
    }

    private IEnumerator ShowTime()
    {
        while (true)
        {
            // Asked again each second, because the round can start or end while the panel is
            // shown; outside a timed round the label is hidden.
            bool isFought = m_battleInstance is { State: BattleInstanceState.RoundActive } battle
                && battle.Round.IsEnabled(RoundFeatures.Timer);
            m_timerLabel.obj.SetActive(isFought);
            if (isFought)
                m_timerLabel.text =
                    TimeFormatter.GetShortTimerString((int)(m_battleInstance!.MaxRoundDuration - m_battleInstance.Round.Duration));
            yield return Wait.Seconds(1);
        }
    }
}
