/*
 * Draws one slot of a track and reacts to taps on it. OnUpdate polls the slot's state and calls
 * UpdateContent when it differs from the one last drawn, or on each tick while work runs. The
 * context button collects a finished ship or opens the boosts, while a tap on the slot itself
 * opens the ship's page, the choice of a ship or the VIP offer. Index and UpgradeType must be set
 * before the first update, as the lookups go by them.
 */
using State = Game.Core.HeroUpgrade.State;

namespace Game.UI;

/// <summary>
/// A berth of the factory: free, working on a ship, done with it, or locked. While the server's time is unknown it shows nothing.
/// </summary>
public sealed class ShipsFactorySlot : Form
{
    [Serialize] private SceneObject m_shipRoot = null!;
    [Serialize] private FactoryShipWidget m_ship = null!;
    [Serialize] private UISlicedProgressBar m_upgradeProgressBar = null!;
    [Serialize] private UILabel m_upgradeTimer = null!;
    [Serialize] private UILabel m_contextLabel = null!;
    [Serialize] private SceneObject m_fxOnComplete = null!;
    [Serialize] private SceneObject m_emptyRoot = null!;
    [Serialize] private SceneObject m_addIcon = null!;
    [Serialize] private SceneObject m_vipRestriction = null!;
    [Serialize] private UILabel m_vipLabel = null!;
    [Serialize] private SceneObject m_noShips = null!;
    [Serialize] private UIButton2 m_contextButton = null!;

    /// <summary>Shines once the ship has been collected.</summary>
    [Serialize] private SceneObject m_fxOnCompleteClick = null!;

    private double m_nextUpdateContentTime;
    /// <summary>
    /// The state that was last drawn. OnUpdate compares it with the present one, so UpdateContent
    /// has to store it at each drawing.
    /// </summary>
    private State m_lastUpdateState = State.Invalid;

    /// <summary>Which slot of its kind it shows.</summary>
    public int Index { get; set; }

    public HeroUpgrade.Type UpgradeType { get; set; }

    private State CurrentState => HeroUpgrade.GetState(UpgradeType, Index);

    public void UpdateContent()
    {
        HeroUpgrade.SlotInfo info = HeroUpgrade.GetSlotInfo(UpgradeType, Index);
        m_nextUpdateContentTime = Time.real + HeroUpgrade.MillisecondsLeftForNextTick;
        m_lastUpdateState = info.State;
        bool hasShip = info.State is State.InProgress or State.Complete;
        bool isFree = info.State == State.Empty;
        // A free slot counts as available only if some ship could be put to work on this track;
        // otherwise the note about missing ships takes the place of the add icon.
        bool isAvailable = isFree
            && (UpgradeType == HeroUpgrade.Type.Rank ? UIHelper.IsRankUpgradeAvailable() : UIHelper.IsLevelUpgradeAvailable());
        m_shipRoot.SetActive(hasShip);
        m_emptyRoot.SetActive(!hasShip);
        m_addIcon.SetActive(isAvailable);
        m_noShips.SetActive(isFree && !isAvailable);
        m_vipRestriction.SetActive(info.State == State.Locked);
        m_vipLabel.SetTextById("FactoryWindow_VipRequired", info.RequiredVipLevel);
        // The rest concerns the ship, and a slot that is free, locked or unknown has none to look
        // up.
        if (!hasShip)
            return;

        m_upgradeTimer.obj.SetActive(info.State == State.InProgress);
        m_upgradeTimer.text = FactoryFigures.Time(info.TimeToEnd.TotalSeconds);
        m_upgradeProgressBar.SetValue(FactoryFigures.BarOf(info.Progress));
        m_contextLabel.SetTextById(info.State == State.Complete ? "Button_Complete" : "Button_SpeedUp");
        m_fxOnComplete.SetActive(info.State == State.Complete);
        m_ship.SetContent(PlayerData.Current.HeroCollection.TryGet(info.HeroId));
    }

    protected override void OnInit() => m_contextButton.OnAction = OnContextButtonClick;

    /// <summary>
    /// Forgets what was drawn, so that the next OnUpdate draws the slot anew as soon as its state
    /// is known, even if nothing changed while it was disabled.
    /// </summary>
    protected override void OnEnabled()
    {
        m_nextUpdateContentTime = 0;
        m_lastUpdateState = State.Invalid;
        m_fxOnCompleteClick.SetActive(false);
    }

    protected override void OnUpdate()
    {
        State state = CurrentState;
        // Only running work changes with time alone; the other states are redrawn just when they
        // are entered.
        if (state != m_lastUpdateState || (state == State.InProgress && Time.real > m_nextUpdateContentTime))
            UpdateContent();
    }

    private void OnContextButtonClick()
    {
        switch (CurrentState)
        {
            // End is part of the condition: if it refuses, no case matches, and nothing is saved
            // or celebrated.
            case State.Complete when HeroUpgrade.End(UpgradeType, Index):
                DataSync.LocalSaveAll();
                UpdateContent();
                m_fxOnCompleteClick.SetActive(true);
                break;
            case State.InProgress:
                // UpdateContent is handed over so that the shorter time shows at once after a
                // boost, not at the next tick.
                ShipsFactoryBuffWindow.Open(UpgradeType, Index, UpdateContent);
                break;
        }
    }

    private void OnClick()
    {
        if (IsLocked)
            return;

        // By the time that a page above closes, the slot may hold another ship or none.
        HeroUpgrade.Type type = UpgradeType;
        int index = Index;
        HeroUpgrade.SlotInfo info = HeroUpgrade.GetSlotInfo(type, index);
        switch (info.State)
        {
            case State.InProgress or State.Complete:
                ShipsFactoryUpgradeWindow.Open(type, info.HeroId, index);
                break;
            case State.Locked:
                ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
                {
                    dialog.MessageKey = "ShipsFactorySlot_IncreaseVip";
                    dialog.OnAcceptClick = VIPStore.Open;
                    dialog.AcceptText = TextStorage.GetText("PurchaseConf_IncreaseVip", info.RequiredVipLevel);
                });
                break;
            // A second tap while the fleet is already on top must not push it twice.
            case State.Empty when WindowStack.Instance?.Peek?.WindowType != typeof(ShipsFactoryFleetWindow):
                FleetWindow.ResetScroll = true;
                WindowStack.Instance?.Push<ShipsFactoryFleetWindow>(fleet =>
                {
                    fleet.UpgradeType = type;
                    // The fleet gives back only the ship's id; track and slot come from the copies
                    // taken at the tap.
                    fleet.OnShipSelected = heroId => ShipsFactoryUpgradeWindow.Open(type, heroId, index);
                });
                break;
        }
    }
}
