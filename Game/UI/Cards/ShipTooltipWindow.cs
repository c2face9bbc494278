namespace Game.UI;

/// <summary>What a ship is and what its abilities do. For a ship in battle the numbers are those of this moment.</summary>
public sealed class ShipTooltipWindow : Window
{
    [Serialize] private ShipWidget m_ship = null!;
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UILabel m_desc = null!;

    /// <summary>The description with the line below it. Ships that only enemies fly have none.</summary>
    [Serialize] private SceneObject m_descRoot = null!;
    [Serialize] private Sprite m_role = null!;
    [Serialize] private UILabel m_roleName = null!;

    /// <summary>The emblem of the ship's faction, which leads to a description of all of them.</summary>
    [Serialize] private UIButton2 m_factionButton = null!;
    [Serialize] private Sprite m_faction = null!;
    [Serialize] private UILabel m_damage = null!;
    [Serialize] private ModuleWidgetBase m_module = null!;
    [Serialize] private UILabel m_moduleDesc = null!;
    [Serialize] private ModuleWidgetBase m_passiveModule = null!;
    [Serialize] private UILabel m_passiveModuleDesc = null!;
    [Serialize] private UIButton2 m_closeButton = null!;

    /// <summary>Leads to where the ship can be had; hidden for now.</summary>
    [Serialize] private UIButton2? m_searchButton;

    public IUnitInstance? Ship { get; set; }
    public Unit? ShipInBattle { get; set; }
    public bool PlayersShip { get; set; }
    public bool ShowExp { get; set; }

    /// <summary>The player goes on to a page: whoever has opened this should make way.</summary>
    public Action? OnSearchOpened { get; set; }

    /// <summary>Not over a battle, nor where a pop-up stays open and would cover the page.</summary>
    private bool CanOpenPage => GameCore.Instance?.GameState != GameState.Battle
        && (OnSearchOpened is not null || !UICore.Instance.ActiveWindows.Any(
            other => other != this && other.m_zLayer == m_zLayer && other.CWindowState == WindowState.Active));

    protected override void OnInit()
    {
        m_closeButton.OnAction = Hide;
        BindInputEvent(InputEvent.ButtonBack, () => Hide());
        OnBackgroundClick(Hide);
        m_searchButton?.OnAction = Search;
        m_factionButton.OnAction = ExplainFactions;
    }

    protected override void OnShow() => m_searchButton?.obj.SetActive(false);

    protected override void OnFill()
    {
        Ship = ShipInBattle?.Instance ?? Ship;
        if (Ship is not { BaseData: { } design } ship)
            return;

        m_ship.ShowExp = ShowExp;
        m_ship.SetContent(ship);
        m_name.SetTextById("ShipTooltipWindow_Name", UIHelper.GetClassName(design.Class), ship.Name);
        m_desc.text = design.Desc;
        m_descRoot.SetActive(design.Desc.Length > 0);
        m_role.ShowIcon(design.Role?.Icon);
        m_roleName.text = design.Role is { Icon.Length: > 0 } role ? UIHelper.GetRoleName(role) : "";

        m_factionButton.obj.SetActive(design.Faction is not null && CanOpenPage);
        m_faction.ShowIcon(design.Faction?.Icon);
        m_faction.color = design.Faction?.Color ?? Color.white;

        ActiveAbility? active = ShipInBattle is null ? ship.GetActiveAbility() : ShipInBattle.ActiveAbility;
        float strength = ShipInBattle is { } unit ? UIHelper.EvaluateAbility(unit, active) : UIHelper.EvaluateAbility(ship, active);

        // Rounded and written as in the description below it, which names the same number.
        int damage = (int)MathF.Ceiling(strength);
        m_damage.SetTextById("ShipTooltipWindow_Damage", Figures.Grouped(damage));
        m_damage.obj.SetActive(damage > 0);
        ShowAbility(ship, active, ModuleType.Active, m_module, m_moduleDesc);
        ShowAbility(ship, ship.GetPassiveAbilities(true).FirstOrDefault(), ModuleType.Passive, m_passiveModule, m_passiveModuleDesc);
    }

    protected override void OnAfterHide()
    {
        Ship = null;
        ShipInBattle = null;
        PlayersShip = false;
        ShowExp = false;
        OnSearchOpened = null;
    }

    [Sample]
    private static void Typical(ShipTooltipWindow window) => window.Ship = SampleFleets.Ship(8);

    [Sample]
    private static void LockedPassive(ShipTooltipWindow window) => window.Ship = HeroInstance.Create(SampleFleets.Ship(8).Id, 1);

    [Sample]
    private static void Enemy(ShipTooltipWindow window) => window.Ship = MobInstance.Create(SampleFleets.Army().Units[0]);

    [Sample]
    private static void OwnShip(ShipTooltipWindow window)
    {
        window.Ship = SampleFleets.Ship(8);
        window.PlayersShip = true;
        window.ShowExp = true;
        ((HeroInstance)window.Ship).Experience = ((HeroInstance)window.Ship).ExpForNextLevel * 3 / 4;
    }

    private void Search()
    {
        OnSearchOpened?.Invoke();
        if (Ship is HeroInstance ship)
            UIHelper.OpenShipSearchShortcutMenu(ship, onStart: null, showName: false);
        Hide();
    }

    private void ExplainFactions()
    {
        HeroFaction? faction = Ship?.BaseData?.Faction;
        OnSearchOpened?.Invoke();
        Hide();
        WindowStack.Create().Push<FactionsDescriptionWindow>(window => window.Faction = faction);
    }

    private void ShowAbility(IUnitInstance ship, AbilityBase? ability, ModuleType type, ModuleWidgetBase card, UILabel description)
    {
        card.obj.SetActive(ability?.IData is not null);
        if (ability?.IData is null)
            return;

        card.SetContent(ship, type);
        description.text = ShipInBattle is { } unit ? UIHelper.EvaluateAbilityDesc(unit, ability)
            : UIHelper.EvaluateAbilityDesc(ship, ability);
    }
}
