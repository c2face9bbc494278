namespace Game.UI;

/// <summary>
/// The button of one ability: its charge, whether it can be used, and its ship. A template leaves out what it doesn't show.
/// </summary>
public sealed partial class AbilityWidget : Form
{
    private const float ACTIVE_PASSIVE_DELAY = 0.5f;

    private static readonly Color s_chargingTint = new(150 / 255f, 150 / 255f, 150 / 255f);
    private static readonly Event s_abilityCharged = Event.Custom1;
    private static readonly Event s_abilityUsed = Event.Custom2;
    private static readonly Event s_activePassiveAbilityUsed = Event.Custom3;

    [Serialize] private Sprite m_icon = null!;
    [Serialize] private Sprite m_chargeBar = null!;
    [Serialize] private SceneObject m_glow = null!;
    [Serialize] private SceneObject? m_aim;
    [Serialize] private Sprite? m_spriteIcon;
    [Serialize] private Widget? m_backgroundFrame;
    [Serialize] private UILabel? m_name;
    [Serialize] private SceneObject? m_healthBarGroup;
    [Serialize] private UISlicedProgressBar? m_healthBar;
    [Serialize] private UISlicedProgressBar? m_shieldBar;

    /// <summary>Says that the ability is used by itself, and can't be aimed.</summary>
    [Serialize] private SceneObject? m_activePassiveIcon;
    [Serialize] private ActivePassiveTargetWidget? m_activePassiveTarget;
    [Serialize] private bool m_isSecondActiveAbility;

    /// <summary>Darkens while a destroyer's or boss's ability charges; icon and ring stand outside it and stay legible.</summary>
    [Serialize] private Widget m_dimmed = null!;

    /// <summary>A button that has this stays when its ship is lost; one without it goes.</summary>
    [Serialize] private UILabel? m_deadLabel;

    /// <summary>These take the colour of the ship's role; the first colour is for ships without one.</summary>
    [Serialize] private List<Widget> m_tinted = [];
    [Serialize] private List<Color> m_roleColors = [];

    private Unit? m_unit;
    private AbilityBase? m_ability;
    private bool m_isDead;
    private Routine? m_activePassiveUse;

    /// <summary>Whether the ability could be used at the last refresh.</summary>
    public bool IsActive { get; private set; }

    public bool IsAiming
    {
        get => m_aim?.activeSelf == true;
        set => m_aim?.SetActive(value);
    }

    /// <summary>Drops what it knows of the last battle.</summary>
    public void Forget()
    {
        m_unit = null;
        m_ability = null;
        IsActive = false;
        IsAiming = false;
        StopRoutines();
        m_activePassiveUse = null;
        m_glow.SetActive(false);
        m_dimmed.color = Color.white;
        SetDead(false);
        SampleAnimation(s_abilityUsed, SampleMethod.LastFrame, recursive: false);
    }

    /// <summary>Shows a ship with its first or second active ability.</summary>
    public void UpdateContent(Unit? unit, BattleInstance battle)
    {
        int index = m_isSecondActiveAbility ? 1 : 0;
        bool shown = unit is not null && (index == 0 || unit.ActiveAbilities.Count > index)
            && (!unit.IsDead || m_deadLabel is not null);
        obj.SetActive(shown);
        if (!shown)
            return;

        ShowAbility(unit!, AbilityType.Active, index, battle, isActivePassive: false);
        if (unit!.IsDead != m_isDead)
            SetDead(unit.IsDead);
        m_healthBarGroup?.SetActive(!unit.IsDead);
        m_healthBar?.SetValue(unit.NormalizedHealth);
        m_shieldBar?.SetValue(unit.NormalizedShield);
    }

    /// <summary>Shows any one ability of a destroyer or a boss. Some of the player's destroyer fire by themselves.</summary>
    public void UpdateContent(Unit? unit, BattleInstance battle, AbilityType type, int abilityIndex)
    {
        if (unit is null || unit.IsDead)
            return;

        obj.SetActive(unit.GetAbility(type, abilityIndex) is not null);
        if (!obj.active)
            return;

        bool isActivePassive = battle.Type == BattleType.Destroyer && unit.Side == BattleSide.Agressor
            && PlayerData.WorkingCopy?.Destroyer.IsActivePassive(abilityIndex, forUI: false) == true;
        ShowAbility(unit, type, abilityIndex, battle, isActivePassive);
        m_healthBarGroup?.SetActive(false);
        m_dimmed.color = IsActive ? Color.white : s_chargingTint;
        if (isActivePassive && IsActive)
            m_activePassiveUse ??= StartRoutine(UseActivePassive(unit, abilityIndex, battle));
    }

    public void ShowName() => m_name?.text = m_unit?.Data.Name ?? "";

    protected override void OnEnabled() => Forget();

    private IEnumerator UseActivePassive(Unit unit, int abilityIndex, BattleInstance battle)
    {
        yield return Wait.Seconds(ACTIVE_PASSIVE_DELAY);
        m_activePassiveUse = null;
        if (battle.State == BattleInstanceState.RoundActive && unit.CanUseActiveAbility(abilityIndex))
            unit.Player?.UseAbility((BattlePos)abilityIndex, withPrepare: false, 0);
    }

    private void ShowAbility(Unit unit, AbilityType type, int index, BattleInstance battle, bool isActivePassive)
    {
        AbilityBase? ability = unit.GetAbility(type, index);
        if (unit != m_unit || ability != m_ability)
            Dress(unit, ability);

        AbilityCharge? charge = unit.IsDead ? null : unit.GetCharge(type, index);
        bool usable = charge is not null && battle.Round.State == RoundState.Run
            && (type == AbilityType.Active ? unit.CanUseActiveAbility(index) : unit.CanUseAbility(type, index));
        m_chargeBar.fillAmount = 1 - (charge?.TimeLeft01 ?? 1);
        m_activePassiveIcon?.SetActive(isActivePassive || BattleCore.GetMode(battle.Type).IsAutomatic);
        m_activePassiveTarget?.UpdateContent(isActivePassive, ability?.Modifiers);
        if (usable == IsActive)
            return;

        IsActive = usable;
        m_glow.SetActive(usable && !isActivePassive);
        if (usable || !isActivePassive)
            PlayAnimation(isActivePassive ? s_activePassiveAbilityUsed : usable ? s_abilityCharged : s_abilityUsed, recursive: false);
    }

    private void Dress(Unit unit, AbilityBase? ability)
    {
        m_unit = unit;
        m_ability = ability;
        m_isDragAndDropForbidden = ability is ActiveAbility { Data: { } data } && data.Tags.Has(AbilityTags.Type.ForbidDragAndDrop);
        m_icon.ShowIcon(ability?.IData?.Icon);
        m_spriteIcon.ShowIcon(unit.Data.GetIcon(unit.Instance.SkinIndex));
        ShowName();
        m_backgroundFrame?.color = unit.Data.Faction?.Color ?? Color.white;
        foreach (Widget part in m_tinted)
            part.color = m_roleColors[(uint)unit.Data.RoleId < m_roleColors.Count ? unit.Data.RoleId : 0];
    }

    private void SetDead(bool dead)
    {
        m_isDead = dead;
        m_deadLabel?.obj.SetActive(dead);
        (Color, Saturate) = dead ? (Color.gray, 0) : (Color.white, 1);
    }
}
