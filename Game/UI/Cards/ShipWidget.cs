namespace Game.UI;

/// <summary>The card of one ship. A template takes the parts it wants; a tap opens the ship's tooltip.</summary>
public class ShipWidget : Form
{
    // The bar's slanted ends would hide the first and last of a plain share.
    private const float EXP_START = 0.08f, EXP_LENGTH = 0.93f;

    [Serialize] private UILabel? m_name;
    [Serialize] private Sprite? m_sprite;
    [Serialize] private UILabel? m_level;
    [Serialize] private Sprite? m_role;
    [Serialize] private UILabel? m_roleName;
    [Serialize] private Sprite? m_faction;
    [Serialize] private ShipRankWidget? m_rank;
    [Serialize] private ShipModuleRankWidget? m_moduleRank;
    [Serialize] private UILabel? m_expLabel;
    [Serialize] private UISlicedProgressBar? m_expBar;
    [Serialize] private UILabel? m_upgradeLevel;
    [Serialize] private UILabel? m_power;
    [Serialize] private Sprite? m_tierIcon;
    [Serialize] private SceneObject? m_favouriteMark;
    [Serialize] private Widget? m_destroyerUpgradeLevel;

    /// <summary>One for each fifth of the way to the highest level, and one for that.</summary>
    [Serialize] private List<Color> m_destroyerUpgradeRarityColors = [];

    /// <summary>Shows name and level of a ship that wears a skin, in place of the usual ones and their frame.</summary>
    [Serialize] private ShipWidgetSkin? m_skinGold;
    [Serialize] private SceneObject? m_normalSkinFrame;

    // Both take the colours of the ship's rank.
    [Serialize] private List<Widget> m_frames = [];
    [Serialize] private List<Widget> m_grounds = [];

    [Serialize] private bool m_handleHold = true;

    /// <summary>A tap shows the ship as a model.</summary>
    [Serialize] private bool m_show3dShipOnClick;

    private readonly HoldWatch m_hold = new();

    public IUnitInstance? Ship { get; set; }
    public Sprite? Icon => m_sprite;

    /// <summary>The one in use: a skin has its own.</summary>
    public UILabel? NameLabel => m_name is not null && ShowsSkin ? m_skinGold!.Name : m_name;

    /// <inheritdoc cref="NameLabel"/>
    public UILabel? LevelLabel => m_level is not null && ShowsSkin ? m_skinGold!.Level : m_level;

    [Serialize] public bool ShowName { get; set; } = true;

    [Serialize]
    public bool ShowExp
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            SetExp();
        }
    } = true;

    /// <summary>A tap was taken, whatever it has opened.</summary>
    public Action? OnTooltipOpen { get; set; }

    /// <summary>The tooltip leads on to a search: whoever shows this card should make way.</summary>
    public Action? OnSearchOpen { get; set; }

    internal UILabel? UpgradeLevelLabel => m_upgradeLevel;

    /// <summary>The colour of a card that shows no hero ship.</summary>
    protected virtual int DefaultRankColorId => 0;

    private static bool IsContainerState =>
        GameCore.Instance?.GameState is GameState.Containers or GameState.EventContainers or GameState.SkinContainers;

    private bool ShowsSkin => Ship is { SkinIndex: not 0 } && m_skinGold is not null;

    // In the first, only skins are judged by their looks; the other two sell nothing else.
    private bool HidesRank => GameCore.Instance?.GameState switch
    {
        GameState.Containers => Ship is { SkinIndex: not 0 },
        GameState.EventContainers or GameState.SkinContainers => true,
        _ => false,
    };

    public static bool CanShowTooltip() => !TutorialLogic.Current.IsStarted(TutorialType.FirstChest);

    public virtual void SetContent(IUnitInstance? ship)
    {
        Ship = ship;
        UpdateContent();
    }

    public virtual void UpdateContent()
    {
        if (Ship is not { BaseData: { } design } ship)
            return;

        SetSkin();
        SetName();
        LevelLabel?.text = Figures.Grouped(ship.Level);
        m_sprite.ShowIcon(design.GetIcon(ship.SkinIndex));
        m_role.ShowIcon(design.Role?.Icon);
        m_roleName?.text = design.Role is { Icon.Length: > 0 } role ? UIHelper.GetRoleName(role) : "";
        m_faction.ShowIcon(design.Faction?.Icon);
        m_faction?.color = design.Faction?.Color ?? Color.white;
        m_tierIcon.ShowIcon(design.Tier?.Icon);
        m_tierIcon?.color = design.Tier?.Color ?? Color.white;
        SetRank(isShown: true);
        SetExp();
        SetUpgradeLevel();
        SetFavourite();
        SetDestroyerUpgradeLevel();
        m_power?.text = Figures.Grouped(Figures.Whole(ship.Power));
        SetRankColor(ship is HeroInstance hero ? hero.RankColorId : DefaultRankColorId);
    }

    protected void SetName() => NameLabel?.text = Ship?.Name ?? "";

    /// <param name="isShown">False hides the stars and the modules' marks, as for a ship that is still to be built.</param>
    protected void SetRank(bool isShown)
    {
        m_rank?.obj.SetActive(isShown && !HidesRank);
        m_moduleRank?.obj.SetActive(isShown);
        if (!isShown || Ship is not { } ship)
            return;

        m_rank?.SetRank(ship);
        m_moduleRank?.SetContent(ship);
    }

    protected void SetExp()
    {
        HeroInstance? hero = ShowExp ? Ship as HeroInstance : null;
        m_expLabel?.obj.SetActive(hero is not null);
        m_expBar?.obj.SetActive(hero is not null);
        if (hero is null)
            return;

        float share = Figures.Share(hero.Experience, hero.ExpForNextLevel);
        m_expLabel?.text = Figures.Text($"{Figures.Percent(share)}%");
        m_expBar?.SetValue(EXP_START + EXP_LENGTH * share);
    }

    protected void SetUpgradeLevel()
    {
        int level = (Ship as HeroInstance)?.UpgradeLevel ?? 1;
        m_upgradeLevel?.obj.SetActive(level != 1);
        m_upgradeLevel?.text = Figures.Grouped(level);
    }

    protected void SetFavourite() => m_favouriteMark?.SetActive(
        Ship is { } ship && PlayerData.WorkingCopy is { } player && player.FavouriteShips.Contains(ship.Id)
            && player.HeroCollection.Contains(ship.Id));

    protected virtual void SetDestroyerUpgradeLevel()
    {
        int level = (Ship as HeroInstance)?.DestroyerUpgradeLevel ?? 0;
        m_destroyerUpgradeLevel?.obj.SetActive(level > 0);
        if (level > 0 && m_destroyerUpgradeRarityColors is { Count: > 0 } colors)
            m_destroyerUpgradeLevel?.color = colors[Math.Min(FifthsOf(level), colors.Count - 1)];
    }

    protected override void OnUpdate()
    {
        if (m_handleHold && m_hold.BecameHold())
            OnHold();
    }

    protected override void OnDisabled() => m_hold.Forget();

    protected void OnPress(bool pressed) => m_hold.Press(pressed);

    protected virtual void OnHold()
    {
    }

    protected virtual void OnClick()
    {
        if (!CanShowTooltip())
            return;

        if (Ship is { } ship)
            Explain(ship);
        OnTooltipOpen?.Invoke();
    }

    /// <summary>Where the escort's level stands, for the colour of its mark.</summary>
    protected virtual int FifthsOf(int level) =>
        level * 5 / Math.Max(GameParamsStorage.Destroyer.DestroyerShipsUpgradeData.MaxLevel, 1);

    private void SetSkin()
    {
        bool showsSkin = ShowsSkin;
        m_name?.obj.SetActive(ShowName && !showsSkin);
        m_level?.obj.SetActive(!showsSkin);
        m_normalSkinFrame?.SetActive(!showsSkin);
        m_skinGold?.obj.SetActive(showsSkin);
        m_skinGold?.Name?.obj.SetActive(ShowName && m_name is not null);
        m_skinGold?.Level?.obj.SetActive(m_level is not null);
    }

    private void Explain(IUnitInstance ship)
    {
        var hero = ship as HeroInstance;
        if (m_show3dShipOnClick)
            Unless<ShipCollectedWindow>(() => ShipCollectedWindow.ShowShipPreview(hero, isInFleet: true));
        else if (IsContainerState && ship.SkinIndex != 0)
            ShipSkinWindow.ShowShipPreview(hero, showGoTo: true);
        else if (IsContainerState && hero is not null)
            Unless<ShipCollectedWindow>(
                () => ShipCollectedWindow.ShowShipAsTooltip(PlayerData.WorkingCopy?.HeroCollection.TryGet(hero.Id) ?? hero));
        else
            new WindowTask<ShipTooltipWindow>(tooltip =>
            {
                tooltip.Ship = ship;
                tooltip.ShowExp = ShowExp;
                tooltip.OnSearchOpened = OnSearchOpen;
            }).Run();
    }

    /// <summary>A card of a window doesn't open that window again.</summary>
    private static void Unless<TWindow>(Action open) where TWindow : Window
    {
        if (!UICore.Instance.WindowIsActive<TWindow>())
            open();
    }

    private void SetRankColor(int id)
    {
        RankColorContainer colors = GameParamsStorage.Ships.RankColors;
        if ((colors.Get(id) ?? colors.Get(colors.GetRankColorIdByRank(1))) is not { } rank)
            return;

        foreach (Widget frame in m_frames)
            frame.color = rank.FrameBottomColor;
        foreach (Widget ground in m_grounds)
            ground.color = rank.ShipFrameColor;
    }
}
