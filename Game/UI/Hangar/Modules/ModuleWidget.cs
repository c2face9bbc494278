/*
 * Draws one module of a ship in the mode that CurrentMode names. The owner sets Ship and
 * CurrentMode and then calls UpdateContent, which draws the icon and frame, switches the two
 * panels and fills the one in use. Those properties only store, so a change is seen after the next
 * UpdateContent. Module and Ability are looked up through Ship at each read, and both are null
 * without one.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.UI;

/// <summary>The panel of one module in the ship window: its slots and rank, or its level and what the next one costs.</summary>
public sealed partial class ModuleWidget : Form
{
    [Serialize] private ModuleType m_moduleType;
    [Serialize] private UILabel m_nameLabel = null!;
    [Serialize] private Sprite m_icon = null!;
    [Serialize] private Sprite? m_frameBottom;
    [Serialize] private Sprite? m_frameTop;
    [Serialize] private SceneObject m_rankPanel = null!;
    [Serialize] private List<ModulePartWidget> m_parts = [];
    [Serialize] private SceneObject m_partsPanel = null!;
    [Serialize] private UIButton2 m_upgradeRankButton = null!;
    [Serialize] private SceneObject m_levelPanel = null!;
    [Serialize] private UILabel m_level = null!;
    [Serialize] private UILabel m_upgradeLevelPrice = null!;
    [Serialize] private UIButton2 m_upgradeLevelButton = null!;

    /// <summary>
    /// Info shows neither panel, which leaves the name, the icon and the frame.
    /// </summary>
    public enum Mode { Rank = 0, Level = 1, Info = 2 }

    public ShipWindow.CContext? Context { get; set; }
    public HeroInstance? Ship { get; set; }
    public Mode CurrentMode { get; set; }

    /// <summary>Gets the ship as it was before, and the module.</summary>
    public Action<HeroInstance, ModuleType>? OnLevelUpgrade { get; set; }

    /// <inheritdoc cref="OnLevelUpgrade"/>
    public Action<HeroInstance, ModuleType>? OnRankUpgrade { get; set; }

    [SuppressMessage("Design", "CA1044", Justification = "Two buttons hold it.")]
    public Action OnUpgradeClick
    {
        // Both buttons get the same action, which is told nothing of its sender; CurrentMode tells
        // a level from a rank.
        set
        {
            m_upgradeLevelButton.OnAction = value;
            m_upgradeRankButton.OnAction = value;
        }
    }

    public ModuleType ModuleType => m_moduleType;
    public ModuleBase? Module => Ship?.GetModule(m_moduleType);

    /// <summary>Null while the ship's level locks it.</summary>
    public AbilityBase? Ability => Ship?.GetAbility(m_moduleType);

    public IReadOnlyList<ModulePartWidget> Parts => m_parts;
    public Form UpgradeRankButton => m_upgradeRankButton;
    public Form UpgradeLevelButton => m_upgradeLevelButton;

    public void UpdateContent()
    {
        SetIcon();
        SetFrame();
        m_rankPanel.SetActive(CurrentMode == Mode.Rank);
        m_levelPanel.SetActive(CurrentMode == Mode.Level);
        // Without a module the name and the panel texts keep what they had, while the icon and the
        // panels have already changed.
        if (Module is not { } module)
            return;

        // A locked module is already called by the name that it will open with.
        m_nameLabel.text = Ship?.GetAbility(m_moduleType, ignoreLevelRestriction: true)?.IData?.Name ?? module.BaseData?.Name ?? "";
        if (CurrentMode == Mode.Level)
            SetLevelPanel(module);
        else if (CurrentMode == Mode.Rank)
            SetRankPanel(module);
    }

    protected override void OnInit() => m_upgradeLevelButton.GetEventListener().IsTappedOn = true;

    private void OnClick() => ModuleWidgetBase.Explain(Ship, m_moduleType, m_icon.transform);

    private void SetIcon()
    {
        // A null ability means locked, so the saturation has to be set before the second lookup
        // fills the variable. A locked passive thus shows its own icon in grey. Other types leave
        // the saturation alone and fall back to the module's icon.
        AbilityBase? ability = Ability;
        if (m_moduleType == ModuleType.Passive)
        {
            m_icon.saturation = ability is null ? 0 : 1;
            ability ??= Ship?.GetAbility(m_moduleType, ignoreLevelRestriction: true);
        }

        m_icon.ShowIcon(ability?.IData?.Icon ?? Module?.BaseData?.Icon);
    }

    private void SetFrame()
    {
        // Without a module, or with a rank colour that is not found, the frame stays as it was.
        if (Module is { } module && GameParamsStorage.Ships.RankColors.Get(module.RankColorId) is { } rank)
            ModuleWidgetBase.ShowFrame(m_frameBottom, m_frameTop, rank);
    }

    private void SetLevelPanel(ModuleBase module)
    {
        m_level.SetTextById("AbilityTooltipWindow_Level", module.Level);
        SetPriceAndButton(module);
    }

    private void SetPriceAndButton(ModuleBase module)
    {
        bool isPlayerAtMaximum = PlayerData.Current.Level >= GameParamsStorage.Player.MaxLevel;
        // Hidden only when module and player are both at their maximum. A module at its maximum
        // with a player below his gives false || true: the button stays, in grey, with its price.
        bool isShown = !module.IsMaxLevel || !isPlayerAtMaximum;
        m_upgradeLevelButton.obj.SetActive(isShown);
        m_upgradeLevelPrice.text = isShown ? $"{Figures.Grouped(module.GetIncreaseLevelCost())} [Symbol_Silver]" : "";

        // Still to be pressed: it then says what the level waits for.
        (m_upgradeLevelButton.Saturate, m_upgradeLevelButton.Color) = module.IsMaxLevel ? (0, Color.gray) : (1, Color.white);
    }

    private void SetRankPanel(ModuleBase module)
    {
        // Ship can't be null here, as the module was read from it.
        TutorialLogic.Current.OnSetupModuleWidget(Ship!, module);
        // The order of m_parts decides which slot each widget shows. IsValid is read last, after
        // the part has its ship, module and index; spare widgets are switched off by it.
        for (int i = 0; i < m_parts.Count; i++)
        {
            ModulePartWidget part = m_parts[i];
            part.Ship = Ship;
            part.Module = module;
            part.PartIndex = i;
            part.Type = m_moduleType;
            part.UpdateContent();
            part.obj.SetActive(part.IsValid);
        }

        // At the maximum rank both slots and button go. Below it the slots show, and the button
        // joins them once all items are equipped.
        m_partsPanel.SetActive(!module.IsMaxRank);
        m_upgradeRankButton.obj.SetActive(!module.IsMaxRank && module.AreAllItemsEquipped());
    }
}
