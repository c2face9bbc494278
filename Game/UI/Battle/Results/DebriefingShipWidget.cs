namespace Game.UI;

/// <summary>
/// One of the player's ships in a result: plain, with the experience it gained, or with the health it keeps for the next battle.
/// </summary>
public class DebriefingShipWidget : Form
{
    private const float REGEN_DELAY = 1;
    private const float REGEN_PAUSE = 0.3f;

    /// <summary>An empty experience bar still shows its tip, and a full one leaves room for the next level.</summary>
    private const float BAR_START = 0.08f, BAR_RANGE = 0.83f;

    [Serialize] private ShipWidgetPlayer m_shipWidget = null!;
    [Serialize] private UILabel m_levelLabel = null!;
    [Serialize] private UISlicedProgressBar m_expBar = null!;
    [Serialize] private UILabel m_expDelta = null!;
    [Serialize] private float m_expFillDuration = 1;
    [Serialize] private SceneObject m_statsParent = null!;
    [Serialize] private UISlicedProgressBar m_health = null!;
    [Serialize] private UISlicedProgressBar m_shield = null!;
    [Serialize] private UISlicedProgressBar m_charge = null!;

    /// <summary>Stands where the bars would, when there are none.</summary>
    [Serialize] private SceneObject? m_plainParent;

    /// <summary>
    /// Shown without health, which only the crusade fill gives: on the cards of a boss result it marks every ship as spent.
    /// </summary>
    [Serialize] private SceneObject? m_deadLabel;
    [Serialize] private int m_hpRegenTextStyle = 1326938615, m_shieldRegenTextStyle = 1972436670, m_chargeRegenTextStyle = 174313591;

    private Unit? m_battleShip;
    private int m_shownLevel;

    public HeroInstance? CastedShip => m_shipWidget.Ship as HeroInstance;
    public HeroInstance? Ship { get; set; }
    public HeroInstance? ShipBeforeBattle { get; set; }
    [Serialize] public bool ShowExp { get; set; }
    public bool ShowStats { get; private set; }
    public float Health01 { get; private set; }
    public float Shield01 { get; private set; }
    public float Charge01 { get; private set; }
    public Action? OnDeadShipTooltip { get; set; }

    public void SetContent(HeroInstance ship)
    {
        Ship = ship;
        m_shipWidget.Ship = ship;
        ShowStats = false;
        UpdateContent();
    }

    /// <summary>Without a copy from before the battle nothing is played.</summary>
    public void SetContent(HeroInstance ship, HeroInstance? shipBeforeBattle, float delay)
    {
        ShipBeforeBattle = shipBeforeBattle;
        SetContent(ship);
        PlayUpgrade(null, delay, 1);
    }

    public void SetContent_Crusade(Unit unit, float health01, float shield01, float charge01)
    {
        m_battleShip = unit;
        m_shipWidget.Ship = DebriefingWindow.OwnShipOf(unit) ?? unit.Instance;
        ShowStats = true;
        ShipBeforeBattle = CastedShip;
        Health01 = health01;
        Shield01 = shield01;
        Charge01 = charge01;
        UpdateContent();
    }

    public void UpdateContent()
    {
        StopRoutines();
        m_shipWidget.UpdateContent();
        m_shownLevel = -1;
        ShowProgress(m_shipWidget.Ship?.Level ?? 1, CastedShip?.Experience01 ?? 0);
        m_expDelta.text = "";
        m_expBar.obj.SetActive(ShowExp && !ShowStats);
        m_statsParent.SetActive(ShowStats);
        m_plainParent?.SetActive(!ShowExp && !ShowStats);
        m_deadLabel?.SetActive(Health01 == 0);
        (m_shipWidget.Color, m_shipWidget.Saturate) = ShowStats && Health01 <= 0 ? (Color.gray, 0.5f) : (Color.white, 1);
        if (!ShowStats || CastedShip is null)
            return;

        UIHelper.SetHealthAndShield(CastedShip!, Health01, Shield01, m_health, m_shield);
        ShowCharge(Charge01);
    }

    public void PlayUpgrade(Action? onLevelUp, float delay, float durationCoeff)
    {
        StopRoutines();
        if (ShipBeforeBattle is not { } before || CastedShip is not { } after)
            return;

        var gain = ExperienceGain.Of(before, after);
        if (m_shownLevel != before.Level)
            onLevelUp?.Invoke();
        m_expDelta.text = ShowExp ? TextStorage.GetText("Common_ExperienceGain", gain.Amount) : "";
        StartRoutine(gain.Play(this, ShowProgress, delay * durationCoeff, m_expFillDuration * durationCoeff, durationCoeff, onLevelUp));
    }

    /// <summary>Shows at once what <see cref="PlayUpgrade"/> would lead to.</summary>
    public void EndGrowth()
    {
        StopRoutines();
        if (CastedShip is { } ship)
            ShowProgress(ship.Level, ship.Experience01);
    }

    /// <summary>Fills the bars from where the battle left them up to what the crusade has saved.</summary>
    public void PlayCrusadeRegen(bool withDelay)
    {
        StopRoutines();
        if (m_battleShip is { } unit && CastedShip is { } ship
            && CrusadeService.Instance?.GetCurrentInstance()?.GetPlayerUnit(ship.Id) is { } saved)
            StartRoutine(Regenerate(unit, saved, withDelay ? REGEN_DELAY : 0));
    }

    protected virtual void OnClick()
    {
        EventManager.SendNewPlayerAction("debriefing_ship_click");
        if (m_deadLabel is { active: true })
            OnDeadShipTooltip?.Invoke();
    }

    private void ShowProgress(int level, float share)
    {
        if (level != m_shownLevel)
            m_levelLabel.SetTextById("Debriefing_ShipLevel", m_shownLevel = level);
        m_expBar.SetValue(share * BAR_RANGE + BAR_START);
    }

    private void ShowCharge(float charge01) =>
        m_charge.SetValue(GameplayEvents.HasEventsWithActivity(EventActivity.CrusadeNoCharge) ? 0 : charge01);

    private IEnumerator Regenerate(Unit unit, UnitInfo saved, float delay)
    {
        yield return Wait.RealSeconds(delay);
        yield return Regain(unit.NormalizedHealth, saved.Health01, m_hpRegenTextStyle,
            health => UIHelper.SetHealthAndShield(CastedShip!, health, unit.NormalizedShield, m_health, m_shield));
        yield return Regain(unit.NormalizedShield, saved.Shield01, m_shieldRegenTextStyle, m_shield.SetValue);
        yield return Regain(unit.GetCharge(AbilityType.Active, 0)?.Progress01 ?? 0, saved.Charge, m_chargeRegenTextStyle, ShowCharge);
    }

    private IEnumerator Regain(float from, float to, int textStyle, Action<float> show)
    {
        // Less than a percent is nothing to tell, and a crusade that keeps no charge has saved less than the battle left.
        int gain = Figures.Percent(to - from);
        if (gain < 1)
            yield break;

        m_expDelta.presetId = textStyle;
        m_expDelta.text = Figures.Text($"+{gain}%");
        PlayAnimation(ExperienceGain.UpgradeEvent);
        yield return Wait.RealSeconds(REGEN_PAUSE);
        yield return ExperienceGain.Fill(from, to, m_expFillDuration, show);
        yield return Wait.RealSeconds(REGEN_PAUSE);
    }
}
