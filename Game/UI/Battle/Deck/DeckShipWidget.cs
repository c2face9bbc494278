namespace Game.UI;

/// <summary>
/// A ship's card in the deck window, with the mode's lock and bars and the mark of being chosen. Held, it opens the tooltip.
/// </summary>
public class DeckShipWidget : Form
{
    private const float CARRIED_ALPHA = 0.35f;

    [Serialize] private ShipWidgetPlayer m_shipWidget = null!;
    [Serialize] private SceneObject m_face = null!;
    [Serialize] private SceneObject? m_statsParent;
    [Serialize] private UISlicedProgressBar? m_health;
    [Serialize] private UISlicedProgressBar? m_shield;
    [Serialize] private UISlicedProgressBar? m_charge;
    [Serialize] private UIButton2? m_repairButton;
    [Serialize] private UIButton2? m_upgradeButton;
    [Serialize] private SceneObject? m_mark;
    [Serialize] private UILabel? m_textLock;
    [Serialize] private SceneObject? m_defaultLock;

    private readonly HoldWatch m_hold = new();
    private int m_lockParam;

    public enum LockType { NotLocked = 0, Default = 1, Dead = 2, OtherDeck = 3, CanRepair = 4 }

    public HeroInstance? Ship { get; set; }

    /// <summary>Whether the ship is in the deck that is being edited.</summary>
    public bool IsSelected { get; set; }

    public bool ShowStats { get; set; }
    public ShipState State { get; set; } = ShipState.Fresh;
    public LockType Lock { get; private set; }

    /// <summary>Its place in the deck; -1 in the strip.</summary>
    public int Index { get; set; } = -1;

    public Action? OnRepairClick { get; set; }
    public bool IsDeckWidget => Index >= 0;
    public bool HasLock => Lock != LockType.NotLocked;
    public bool CanFight => !HasLock && State.Health01 > 0;

    /// <summary>While its picture follows the pointer, a deck card is gone from its place and one of the strip is pale.</summary>
    public bool IsCarried
    {
        set => Alpha = !value ? 1 : IsDeckWidget ? 0 : CARRIED_ALPHA;
    }

    /// <summary>A card that is scrolled far away keeps its room, but has nothing to be walked through each frame.</summary>
    public bool IsInSight
    {
        set => m_face.SetActive(value);
    }

    public void SetLock(LockType type, int param = 0)
    {
        Lock = type;
        m_lockParam = param;
    }

    public virtual void SetContent(HeroInstance? ship)
    {
        m_shipWidget.Ship = Ship = ship;
        UpdateContent();
    }

    public virtual void UpdateContent()
    {
        if (Ship is null)
            return;

        m_shipWidget.UpdateContent();
        (m_shipWidget.Color, m_shipWidget.Saturate) = HasLock ? (Color.gray, 0.5f) : IsSelected ? (Color.gray, 0.75f) : (Color.white, 1);
        m_mark?.SetActive(IsSelected);
        m_defaultLock?.SetActive(Lock == LockType.Default);
        m_repairButton?.obj.SetActive(Lock == LockType.CanRepair);
        m_textLock?.transform.parent!.obj.SetActive(Lock is LockType.Dead or LockType.OtherDeck);
        if (Lock is LockType.Dead or LockType.OtherDeck)
            m_textLock?.text = Lock == LockType.Dead
                ? TextStorage.GetText("DeckWindow_dead")
                : TextStorage.GetText("DeckWindow_usedInOtherDeck", m_lockParam);

        m_statsParent?.SetActive(ShowStats);
        if (ShowStats && m_health is not null && m_shield is not null)
        {
            UIHelper.SetHealthAndShield(Ship, State.Health01, State.Shield01, m_health, m_shield);
            m_charge?.SetValue(State.Health01 > 0 ? State.Charge01 : 0);
        }
    }

    /// <summary>Opens the ship in the hangar, from where closing it leads back here.</summary>
    public void Upgrade()
    {
        if (Ship is not { } ship || InParents<DeckWindow>()?.AllShips is not { } ships || GameCore.Instance?.GameState is not { } state)
            return;

        var context = new ShipWindow.CContext([.. ships], ship, state == GameState.Hangar ? GameState.None : state);
        var task = new WindowTask<ShipWindow>(window => window.Context = context);
        if (state == GameState.Hangar)
        {
            WindowStack.Instance?.Push(task);
        }
        else if (state is GameState.Lobby or GameState.Campaign_EpisodeMap or GameState.CrusadeMap)
        {
            WindowStack.SaveWindowStack(GameState.Hangar, [task], withIgnore: true);
            GameStateTransitionTask.Start(GameState.Hangar);
        }
    }

    protected override void OnAwake()
    {
        m_repairButton?.OnAction = () => OnRepairClick?.Invoke();
        m_upgradeButton?.OnAction = Upgrade;
    }

    protected override void OnUpdate()
    {
        if (m_hold.BecameHold())
            m_shipWidget.ShowTooltip();
    }

    protected override void OnDisabled() => m_hold.Forget();

    protected void OnPress(bool pressed) => m_hold.Press(pressed);
}
