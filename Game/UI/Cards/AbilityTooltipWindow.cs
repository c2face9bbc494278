/*
 * Fills the tooltip from Ship and ModuleType, which have to be set before OnFill runs; without a
 * ship it leaves the labels alone. The ability may be missing, and then the description and
 * cooldown are hidden while type and level still show. Health and shield appear for the Protection
 * module only.
 */
namespace Game.UI;

/// <summary>Explains one module of a ship, beside its card.</summary>
public sealed class AbilityTooltipWindow : TooltipWindowBase
{
    [Serialize] private ModuleWidgetBase m_module = null!;
    [Serialize] private UILabel m_level = null!;
    [Serialize] private UILabel m_type = null!;
    [Serialize] private UILabel m_desc = null!;
    [Serialize] private UILabel m_cooldown = null!;
    [Serialize] private UILabel m_hp = null!;
    [Serialize] private UILabel m_shield = null!;

    public IUnitInstance? Ship { get; set; }
    public ModuleType ModuleType { get; set; }

    protected override void OnFill()
    {
        if (Ship is not { } ship)
            return;

        // The level restriction is ignored so that an ability the ship can't use yet is still
        // explained. The stricter lookup further down tells whether it is locked.
        AbilityBase? ability = ship.GetAbility(ModuleType, ignoreLevelRestriction: true);
        m_module.SetContent(ship, ModuleType);
        m_type.SetTextById($"ModuleType_{ModuleType}");
        // A ship without this module shows level 1.
        m_level.SetTextById("AbilityTooltipWindow_Level", ship.GetModule(ModuleType)?.Level ?? 1);
        m_desc.text = ability is null ? "" : UIHelper.EvaluateAbilityDesc(ship, ability);
        // Found above but not by the lookup that respects the level means locked, and only
        // passives get the note.
        if (ability is not null && ModuleType == ModuleType.Passive && ship.GetAbility(ModuleType) is null)
            m_desc.text += $"\n\n{ModuleWidgetBase.LockedText}.";

        m_desc.obj.SetActive(m_desc.text.Length > 0);
        m_cooldown.obj.SetActive(ability is not null && ModuleType != ModuleType.Auto);
        m_cooldown.SetTextById("AbilityTooltipWindow_Cooldown", ability?.IData?.ChargeTime ?? 0);
        ShowParam(m_hp, ship, UnitParam.MaxHealth);
        ShowParam(m_shield, ship, UnitParam.MaxShield);
    }

    [Sample]
    private static void Active(AbilityTooltipWindow window) => Explain(window, ModuleType.Active);

    [Sample]
    private static void Protection(AbilityTooltipWindow window) => Explain(window, ModuleType.Protection);

    [Sample]
    private static void LockedPassive(AbilityTooltipWindow window)
    {
        Explain(window, ModuleType.Passive);
        // Explain has to run first, since it sets the ship whose id is read here before that ship
        // is replaced.
        window.Ship = HeroInstance.Create(window.Ship!.Id, 1);
    }

    private static void Explain(AbilityTooltipWindow window, ModuleType type)
    {
        window.Ship = SampleFleets.Ship(5);
        window.ModuleType = type;
    }

    private void ShowParam(UILabel label, IUnitInstance ship, UnitParam param)
    {
        label.obj.SetActive(ModuleType == ModuleType.Protection);
        // The cast cuts any fraction, so 1250.9 shows as 1250.
        label.SetTextById("Common_NamedValue", TextStorage.GetText($"UnitParam_{param}"), (long)ship.GetParam(param));
    }
}
