namespace Game.UI;

/// <summary>One module of a ship with its ability, to be read. A tap opens the ability's tooltip.</summary>
public class ModuleWidgetBase : Form
{
    [Serialize] private UILabel? m_name;
    [Serialize] private UILabel? m_desc;
    [Serialize] private UILabel? m_rank;
    [Serialize] private Sprite m_icon = null!;
    [Serialize] private Widget? m_frameBottom;
    [Serialize] private Widget? m_frameTop;

    public IUnitInstance? Ship { get; private set; }
    public ModuleType ModuleType { get; private set; }

    /// <summary>Shows the ability also while the ship's level still locks it.</summary>
    public virtual void SetContent(IUnitInstance ship, ModuleType moduleType)
    {
        (Ship, ModuleType) = (ship, moduleType);
        ModuleBase? module = ship.GetModule(moduleType);
        AbilityBase? ability = ship.GetAbility(moduleType, ignoreLevelRestriction: true);
        m_name?.text = ability?.IData?.Name ?? module?.BaseData?.Name ?? "";
        m_desc?.text = ability?.IData is null ? "" : UIHelper.EvaluateAbilityDesc(ship, ability);
        m_icon.ShowIcon(ability?.IData?.Icon ?? module?.BaseData?.Icon);
        if (module is null || GameParamsStorage.Ships.RankColors.Get(module.RankColorId) is not { } rank)
            return;

        m_name?.color = rank.NameColor;
        m_rank?.color = rank.NameColor;
        m_rank?.text = UIHelper.GetModuleRankName(module.Rank);
        m_frameBottom?.color = rank.FrameBottomColor;
        m_frameTop?.color = rank.FrameTopColor;
    }

    protected virtual void OnClick() => ModalWindowManager.Instance.AddModalTask<AbilityTooltipWindow>(
        tooltip => (tooltip.Ship, tooltip.ModuleType, tooltip.StickTo) = (Ship, ModuleType, m_icon.transform));
}
