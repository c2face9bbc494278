namespace Game.UI;

/// <summary>One module of a ship with its ability, to be read. A tap opens the ability's tooltip.</summary>
public class ModuleWidgetBase : Form
{
    [Serialize] private UILabel? m_name;
    [Serialize] private UILabel? m_desc;
    [Serialize] private UILabel? m_rank;
    [Serialize] private Sprite m_icon = null!;
    [Serialize] private Sprite? m_frameBottom;
    [Serialize] private Sprite? m_frameTop;

    /// <summary>Lies on the picture of an ability that doesn't work yet, because the ship's level is too low.</summary>
    [Serialize] private SceneObject? m_lock;

    /// <summary>Says at which level it opens.</summary>
    [Serialize] private UILabel? m_lockLabel;

    public IUnitInstance? Ship { get; set; }
    public ModuleType ModuleType { get; set; }

    protected ModuleBase? Module => Ship?.GetModule(ModuleType);

    /// <summary>Also while the ship's level still locks it.</summary>
    protected AbilityBase? Ability => Ship?.GetAbility(ModuleType, ignoreLevelRestriction: true);

    internal static string LockedText => TextStorage.GetText("ShipWindow_PassiveLocked", HeroStorage.Const.PassiveAvailableLevel);

    private bool IsLevelTooLow =>
        Ability is PassiveAbility passive && !Ship!.GetPassiveAbilities().Exists(working => working.Index == passive.Index);

    private RankColor? Rank => Module is { } module ? GameParamsStorage.Ships.RankColors.Get(module.RankColorId) : null;

    /// <summary>
    /// A unit's own picture of an ability comes before the ability's. A phantom shows those of the unit that it was cloned from.
    /// </summary>
    public static string? IconOf(IUnitInstance? ship, ModuleType type)
    {
        UnitDataBase? design = ship is HeroInstance or MobInstance ? UnitDataBase.Get(ship.OriginalId) : null;
        string? own = type switch
        {
            ModuleType.Auto => design?.AutoAbility?.Icon,
            ModuleType.Active => design?.ActiveAbility?.Icon,
            ModuleType.Protection => null,
            _ when design?.PassiveAbilities.ElementAtOrDefault(PassiveModuleIndexer.GetModuleIndex(type)) is { } id =>
                PassiveAbilityData.Get(id)?.Icon,
            _ => null,
        };
        return !string.IsNullOrEmpty(own) ? own
            : ship?.GetAbility(type, ignoreLevelRestriction: true)?.IData?.Icon ?? ship?.GetModule(type)?.BaseData?.Icon;
    }

    public virtual void SetContent(IUnitInstance ship, ModuleType moduleType)
    {
        Ship = ship;
        ModuleType = moduleType;
        SetName();
        SetDesc();
        SetIcon();
        SetFrame();
        SetRank();
    }

    protected virtual void SetDesc() =>
        m_desc?.text = Ship is { } ship && Ability is { IData: not null } ability ? UIHelper.EvaluateAbilityDesc(ship, ability) : "";

    protected virtual void SetFrame()
    {
        if (Rank is { } rank)
            ShowFrame(m_frameBottom, m_frameTop, rank);
    }

    protected virtual void SetIcon()
    {
        bool isLocked = IsLevelTooLow;
        m_icon.ShowIcon(IconOf(Ship, ModuleType));
        m_lock?.SetActive(isLocked);
        m_lockLabel?.obj.SetActive(isLocked);
        m_lockLabel?.text = LockedText;
    }

    protected virtual void SetName()
    {
        m_name?.text = Ability?.IData?.Name ?? Module?.BaseData?.Name ?? "";
        m_name?.color = Rank?.NameColor ?? m_name.color;
    }

    protected virtual void SetRank()
    {
        m_rank?.obj.SetActive(Module is not null);
        m_rank?.text = UIHelper.GetModuleRankName(Module?.Rank ?? 1);
        m_rank?.color = Rank?.NameColor ?? m_rank.color;
    }

    protected virtual void OnClick() => Explain(Ship, ModuleType, m_icon.transform);

    /// <summary>Frames a module's picture as its rank wants it.</summary>
    internal static void ShowFrame(Sprite? bottom, Sprite? top, RankColor rank)
    {
        bottom.ShowIfAny(SpriteAsset.Find(rank.FrameBottom));
        bottom?.color = rank.FrameBottomColor;
        top?.obj.SetActive(rank.FrameTop.Length > 0);
        top.ShowIfAny(SpriteAsset.Find(rank.FrameTop));
        top?.color = rank.FrameTopColor;
    }

    /// <summary>
    /// Opens the tooltip of a module beside its icon. Queued, it would wait until a pop-up that shows the card has closed.
    /// </summary>
    internal static void Explain(IUnitInstance? ship, ModuleType type, Transform icon) => new WindowTask<AbilityTooltipWindow>(tooltip =>
    {
        tooltip.Ship = ship;
        tooltip.ModuleType = type;
        tooltip.StickTo = icon;
    }).Run();
}
