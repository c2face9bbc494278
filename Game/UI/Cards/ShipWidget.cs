// Shell: skins, tiers, module pips, experience, upgrade levels and the previews of the container screens.
namespace Game.UI;

/// <summary>The card of one ship. A template takes the parts it wants; a tap opens the ship's tooltip.</summary>
public class ShipWidget : Form
{
    [Serialize] private UILabel? m_name;
    [Serialize] private Sprite? m_sprite;
    [Serialize] private UILabel? m_level;
    [Serialize] private Sprite? m_role;
    [Serialize] private Sprite? m_faction;
    [Serialize] private ShipRankWidget? m_rank;
    [Serialize] private UILabel? m_power;
    [Serialize] private SceneObject? m_favouriteMark;

    // Both take the colours of the ship's rank.
    [Serialize] private List<Widget> m_frames = [];
    [Serialize] private List<Widget> m_grounds = [];
    [Serialize] private bool m_handleHold = true;

    private readonly HoldWatch m_hold = new();

    public IUnitInstance? Ship { get; set; }
    public Sprite? Icon => m_sprite;
    public UILabel? NameLabel => m_name;
    public UILabel? LevelLabel => m_level;
    [Serialize] public bool ShowName { get; set; } = true;
    [Serialize] public bool ShowExp { get; set; } = true;
    public Action? OnTooltipOpen { get; set; }

    /// <summary>The colour of a card that shows no hero ship.</summary>
    protected virtual int DefaultRankColorId => 0;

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

        m_name?.obj.SetActive(ShowName);
        m_name?.text = ship.Name;
        m_level?.text = Figures.Plain(ship.Level);
        m_power?.text = Figures.Grouped(Figures.Rounded(ship.Power));
        m_rank?.SetRank(ship);
        m_faction?.obj.SetActive(design.Faction is not null);
        m_faction?.color = design.Faction?.Color ?? Color.white;
        m_favouriteMark?.SetActive(PlayerData.WorkingCopy is { } player && player.FavouriteShips.Contains(ship.Id)
            && player.HeroCollection.Contains(ship.Id));
        m_sprite.ShowIcon(design.GetIcon(ship.SkinIndex));
        m_role.ShowIcon(design.Role?.Icon);
        SetRankColor(ship is HeroInstance hero ? hero.RankColorId : DefaultRankColorId);
    }

    protected override void OnUpdate()
    {
        if (m_handleHold && m_hold.BecameHold())
            OnHold();
    }

    protected override void OnDisabled() => m_hold.Forget();

    protected void OnPress(bool pressed) => m_hold.Press(pressed);

    protected virtual void OnHold() => OnClick();

    protected virtual void OnClick()
    {
        if (!CanShowTooltip())
            return;

        if (Ship is { } ship)
            new WindowTask<ShipTooltipWindow>(tooltip => (tooltip.Ship, tooltip.ShowExp) = (ship, ShowExp)).Run();
        OnTooltipOpen?.Invoke();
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
