/*
 * Sells steps of the Journey and stays open after a purchase so that the player can buy again.
 * UpdateContent reads the current season, its offer and the resulting level, and runs again after
 * each reported purchase. While a purchase is under way both ways out are locked through
 * SetCloseEnabled. The page closes when the season's timer completes, or right after showing if no
 * season is left.
 */
namespace Game.UI;

/// <summary>Sells steps of the Journey, as often as the player likes.</summary>
public sealed class BattlePassExpPurchaseWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    private const Source SEASON_SOURCE = Source.BattlePassSeason;

    [Serialize] private UIButton2 m_cancelButton = null!;
    [Serialize] private IAPContextPurchaseWidget m_purchaseWidget = null!;
    [Serialize] private UILabel? m_count;
    [Serialize] private UILabel m_LevelPrediction = null!;

    /// <summary>A text that the count is put into.</summary>
    [Serialize] private string m_countLocKey = "";

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    public void UpdateContent()
    {
        if (BattlepassState.Data.CurrentSeason is not { } season)
            return;

        if (GeneralData.Current.IAPStore.GetSlotBySlotId(season.ExpSlotId) is IAPStoreContextSlot slot)
            m_purchaseWidget.SetContent(slot);
        // The count comes from the slot's state, which is created if missing; any gap on the way
        // to the item gives 0.
        int count = IAPStoreState.Instance.GetContextState(season.ExpSlotId, createIfDoesntExist: true)?.SlotData?.Item?.Count ?? 0;
        SetCount(count);
        // Shows the present level beside the one that the offered count leads to, so it must be
        // renewed after each purchase.
        m_LevelPrediction.SetTextById("BattlePassElitePurchaseWindow_Prediction",
            BattlepassState.Instance.Level, BattlepassState.Instance.GetLevelAfter(count));
    }

    protected override void OnInit()
    {
        m_cancelButton.OnAction = Leave;
        BindInputEvent(InputEvent.ButtonBack, m_cancelButton);
        OnBackgroundClick(Leave);
        m_purchaseWidget.OnPurchaseStarted = () => SetCloseEnabled(false);
        m_purchaseWidget.OnPurchaseFinished = () => SetCloseEnabled(true);
    }

    protected override void OnShow()
    {
        // Clears a lock left by a purchase that had not finished when the window was last hidden.
        SetCloseEnabled(true);
        Listen(() => ItemsPurchaseContext.OnPurchaseSuccess += OnPurchaseEvent,
            () => ItemsPurchaseContext.OnPurchaseSuccess -= OnPurchaseEvent);
        Listen(
            () => TimerManager.Handlers.AppendCompletedHandlerToBack(SEASON_SOURCE, OnSeasonTimerCompleted),
            () => TimerManager.Handlers.RemoveCompletedHandler(SEASON_SOURCE, OnSeasonTimerCompleted));
    }

    protected override void OnFill() => UpdateContent();

    protected override void OnAfterShow()
    {
        // The last season may have ended under another page.
        if (BattlepassState.Data.CurrentSeason is null)
            Close();
    }

    [Sample]
    private static void Typical(BattlePassExpPurchaseWindow window) => SampleJourney.Prepare(level: 12, hasElitePass: false);

    private void SetCount(int count)
    {
        string text = Figures.Wide(count);
        // Without a label nothing is assigned and the right side is not evaluated. An empty key
        // shows the bare number.
        m_count?.text = m_countLocKey.Length == 0 ? text : TextStorage.GetText(m_countLocKey, text);
    }

    /// <summary>
    /// Button and background both lead to Leave, so they have to be locked together.
    /// </summary>
    private void SetCloseEnabled(bool canClose)
    {
        m_cancelButton.isEnabled = canClose;
        BackgroundCollider?.SetActive(canClose);
    }

    private void OnPurchaseEvent()
    {
        UpdateContent();
        EventManager.SendBattlepassBuyLevels();
    }

    private void Leave()
    {
        EventManager.SendBattlepassCloseBuyExpWindow();
        Close();
    }

    /// <summary>
    /// Calls Close and not Leave, so the end of the season is not reported as the player closing
    /// the offer.
    /// </summary>
    private void OnSeasonTimerCompleted(CompletedTimerData data) => Close();
}
