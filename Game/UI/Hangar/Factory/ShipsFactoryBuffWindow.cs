/*
 * Shows two paid boosts for the work in one slot, each with its price and the time that would
 * remain. Open queues the window as a modal task and fills it; after that UpdateContent reads the
 * slot again on each tick and hides the window once the work is no longer in progress. Both
 * buttons go through Buy, which checks the gold, boosts, charges and then tells the opener.
 */
using State = Game.Core.HeroUpgrade.State;

namespace Game.UI;

/// <summary>Offers to halve what is left of a berth's work, or to end it at once. It closes itself when the work has ended.</summary>
public sealed class ShipsFactoryBuffWindow : Window
{
    [Serialize] private SceneObject m_speedBuffOffer = null!;
    [Serialize] private UIButton2 m_speedBuffButton = null!;
    [Serialize] private UILabel m_speedBuffTimer = null!;
    [Serialize] private UILabel m_speedBuffCost = null!;
    [Serialize] private UIButton2 m_completeBuffButton = null!;
    [Serialize] private UILabel m_completeBuffTimer = null!;
    [Serialize] private UILabel m_completeBuffCost = null!;

    private int m_upgradeSlotIndex;
    private double m_nextUpdateContentTime;
    private HeroUpgrade.Type m_upgradeType;

    /// <summary>Called after each boost.</summary>
    public Action? OnBuffApplied { get; set; }

    /// <summary>
    /// Read afresh at each use, because time and boosts change the state and the prices between two
    /// reads.
    /// </summary>
    private HeroUpgrade.SlotInfo Info => HeroUpgrade.GetSlotInfo(m_upgradeType, m_upgradeSlotIndex);

    public static void Open(HeroUpgrade.Type type, int index, Action onBuffApplied) =>
        ModalWindowManager.Instance.AddModalTask<ShipsFactoryBuffWindow>(window =>
        {
            window.SetContent(type, index);
            window.OnBuffApplied = onBuffApplied;
        });

    public void SetContent(HeroUpgrade.Type upgradeType, int upgradeSlotIndex)
    {
        m_upgradeType = upgradeType;
        m_upgradeSlotIndex = upgradeSlotIndex;
        UpdateContent();
    }

    public void UpdateContent()
    {
        HeroUpgrade.SlotInfo info = Info;
        m_nextUpdateContentTime = Time.real + HeroUpgrade.MillisecondsLeftForNextTick;
        if (info.State != State.InProgress)
        {
            Hide();
            return;
        }

        m_speedBuffCost.SetTextById("FactoryWindow_BuffCost", info.SpeedBuffCost);
        // The time that would be left after the boost: with ten minutes to go it says five. The
        // other offer therefore says zero.
        m_speedBuffTimer.SetTextById("FactoryBaffWindow_Timer", FactoryFigures.Time(info.TimeToEnd.TotalSeconds * 0.5));
        m_completeBuffCost.SetTextById("FactoryWindow_BuffCost", info.CompleteBuffCost);
        m_completeBuffTimer.SetTextById("FactoryBaffWindow_Timer", FactoryFigures.Time(0));

        // Near the end, and after a first half, all of the time costs no more than half of it.
        m_speedBuffOffer.SetActive(info.SpeedBuffCost < info.CompleteBuffCost);
    }

    protected override void OnInit()
    {
        m_speedBuffButton.OnAction = OnSpeedBuff;
        m_completeBuffButton.OnAction = OnCompleteBuff;
        OnBackgroundClick(() => TriggerInput(InputEvent.ButtonBack));
        BindInputEvent(InputEvent.ButtonBack, Hide);
    }

    protected override void OnFill() => UpdateContent();

    /// <summary>
    /// The callback belongs to one opening only, so a later one can't call a slot that is no longer
    /// concerned.
    /// </summary>
    protected override void OnAfterHide() => OnBuffApplied = null;

    protected override void OnWindowUpdate()
    {
        if (CWindowState == WindowState.Active && Time.real > m_nextUpdateContentTime)
            UpdateContent();
    }

    [Sample]
    private static void Typical(ShipsFactoryBuffWindow window)
    {
        FactorySamples.Fill();
        window.SetContent(HeroUpgrade.Type.Rank, 0);
    }

    /// <summary>
    /// The price is read here, before Buy runs the boost, since halving the time also changes what
    /// the next boost would cost.
    /// </summary>
    private void OnSpeedBuff() => Buy(Info.SpeedBuffCost, () => HeroUpgrade.SpeedBuff(m_upgradeType, m_upgradeSlotIndex));

    private void OnCompleteBuff() => Buy(Info.CompleteBuffCost, () => HeroUpgrade.CompleteBuff(m_upgradeType, m_upgradeSlotIndex));

    /// <param name="cost">As it stood before the boost, which changes it.</param>
    private void Buy(int cost, Func<bool> boost)
    {
        // The work may have ended between the last tick and the click. Then nothing is bought, and
        // the UpdateContent at the end closes the window.
        if (Info.State == State.InProgress)
        {
            if (!UIHelper.CheckPriceAndShowOffer(new ResourcePrice(CurrencyType.Gold, cost)))
            {
                Hide();
                return;
            }

            // Gold is taken only after the boost has succeeded; a refused boost costs nothing and
            // merely redraws the window.
            if (boost())
            {
                // Work that has ended closes the window, and closing forgets whom to tell.
                Action? onBuffApplied = OnBuffApplied;
                PlayerData.Current.Inventory.ReduceResource(CurrencyType.Gold, cost);
                UpdateContent();
                onBuffApplied?.Invoke();
                return;
            }
        }

        UpdateContent();
    }
}
