/*
 * Presents the elite pass of the current season and closes itself once the pass has been received.
 * OnShow stores the season in m_season, and UpdateContent fills the offer, the summed rewards, the
 * ship and the immediate goods from it. OnWindowUpdate then renews the time left and checks
 * whether the pass has arrived. The end of the season timer also closes the page, and OnHide
 * releases the effects and the ship model.
 */
namespace Game.UI;

/// <summary>Sells the elite pass of the season: what the purchase gives at once, and the sum of what the levels will.</summary>
public sealed class BattlePassElitePurchaseWindow
    : Window, IServerDataValidation, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    private const Source SEASON_SOURCE = Source.BattlePassSeason;

    [Serialize] private UILabel m_seasonTimeLeft = null!, m_seasonTimeLeftLabel = null!, m_stepsBonus = null!, m_owned = null!;
    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private IAPContextPurchaseWidget m_purchaseWidget = null!;
    [Serialize] private List<ItemWidget> m_items = [];
    [Serialize] private List<BattlepassRewardWidget> m_eliteRewards = [];
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private ShipModelWidget m_ship = null!;
    [Serialize] private SceneObject? m_goldFxPrefab;

    private readonly PooledEffects m_goldFx = new(PooledEffects.GOLD);
    private SecondClock m_clock;
    /// <summary>
    /// Taken at OnShow and kept while the page is open, so all of its parts describe the same
    /// season. Null if no season is running.
    /// </summary>
    private BattlepassSeason? m_season;

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    /// <summary>What the elite track pays in all; the paragon levels once.</summary>
    internal static List<SecureItemPack> SumRewards(BattlepassSeason season)
    {
        // The levels are merged and reversed before the paragon packs are appended, so these are
        // not caught by the reversal. The second merge joins items that occur in both groups.
        List<SecureItemPack> levels = ItemMerge.ById(ItemHelper.Process(ElitePacks(season.Levels)));
        levels.Reverse();
        return ItemMerge.ById([.. levels, .. ItemHelper.Process(ElitePacks(season.ParagonLevels))]);
    }

    /// <summary>The whole levels that the purchase itself is worth.</summary>
    internal static int CountSteps(BattlepassSeason season)
    {
        // Only the last experience pack counts, and without one the result is 0. The division
        // drops the remainder: 2500 experience at 1000 per level are 2 steps. A LevelExp of 0
        // gives 0 instead of a division by zero.
        int steps = season.PremiumBuyRewards.FindLast(pack => pack.Id == CurrencyStorage.Const.BattlepassExpId)?.Count ?? 0;
        return season.LevelExp == 0 ? 0 : steps / season.LevelExp;
    }

    public bool DataIsValid(out Exception? exception, out int offerId)
    {
        exception = null;
        offerId = -1;
        // An exception while the store is read is handed to the caller as invalid data instead of
        // being thrown. The offer id stays -1 in every case.
        try
        {
            return GeneralData.Current.IAPStore is not null;
        }
        catch (Exception error)
        {
            exception = error;
            return false;
        }
    }

    public void UpdateContent()
    {
        if (m_season is not { } season)
            return;

        // Looked up at each showing: a new season sells another pass.
        if (GeneralData.Current.IAPStore.GetSlotBySlotId(season.PremiumSlotId) is IAPStoreContextSlot slot)
            m_purchaseWidget.SetContent(slot);
        List<SecureItemPack> sums = SumRewards(season);
        UIHelper.InitWidgets(m_eliteRewards, sums.Count, (i, card) => card.UpdateContent(sums[i]), rename: true);
        ShowShip(season);

        // Cleared first, because each card adds an effect below and a repeated call would
        // otherwise pile them up.
        m_goldFx.Clear();
        UIHelper.InitWidgets(m_items, season.PremiumBuyRewards.Count, (i, card) =>
        {
            card.SetContent(season.PremiumBuyRewards[i]);
            m_goldFx.Add(m_goldFxPrefab, card.transform);
        });
        m_stepsBonus.SetTextById("BattlePassElitePurchaseWindow_Steps", CountSteps(season));
        ShowTimeLeft(season);
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Leave;
        m_ship.AnswerTaps();
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        // The page cannot be left by its close button while a purchase is under way.
        m_purchaseWidget.OnPurchaseStarted = () => m_closeButton.isEnabled = false;
        m_purchaseWidget.OnPurchaseFinished = () => m_closeButton.isEnabled = true;
    }

    protected override void OnShow()
    {
        m_season = BattlepassState.Data.CurrentSeason;
        // Undoes the lock of a purchase that had started but not finished when the window was last
        // hidden.
        m_closeButton.isEnabled = true;
        m_seasonTimeLeftLabel.SetTextById("BattlepassWindow_Timer");
        UpdateContent();
        m_scroll.ResetPosition();
        Listen(
            () => TimerManager.Handlers.AppendCompletedHandlerToBack(SEASON_SOURCE, OnSeasonTimerCompleted),
            () => TimerManager.Handlers.RemoveCompletedHandler(SEASON_SOURCE, OnSeasonTimerCompleted));
    }

    protected override void OnAfterShow()
    {
        // The last season may have ended under another page.
        if (m_season is null)
            Close();
    }

    protected override void OnHide()
    {
        m_goldFx.Clear();
        m_ship.DestroyModel();
    }

    protected override void OnWindowUpdate()
    {
        // The clock limits both the timer text and the check for the pass to its strikes.
        if (m_season is not { } season || !m_clock.HasStruck())
            return;

        ShowTimeLeft(season);

        // The goods come by mail, which may be opened long after this page.
        if (!OneOffGoods.IsTaken(CurrencyStorage.Const.BattlepassPremiumId))
            return;

        // The purchase is reported when the pass has been taken, not when the payment ends. Close
        // is called directly, since Leave would also report that the player turned the offer down.
        EventManager.SendBattlepassBuyPremium();
        Close();
    }

    [Sample]
    private static void Typical(BattlePassElitePurchaseWindow window) => SampleJourney.Prepare(level: 12, hasElitePass: false);

    [Sample]
    private static void OwnedShip(BattlePassElitePurchaseWindow window)
    {
        SampleJourney.Prepare(level: 12, hasElitePass: false);
        // The ticket is added only if its ship is missing, so that the collection gets no second
        // entry.
        if (BattlepassState.Data.CurrentSeason?.ShipTicket is { } ticket && !PlayerData.Current.HeroCollection.Contains(ticket.HeroId))
            PlayerData.Current.HeroCollection.Add(ticket);
    }

    private void ShowTimeLeft(BattlepassSeason season) =>
        m_seasonTimeLeft.text = TimeFormatter.GetTimerString((int)season.TimeLeft.TotalSeconds);

    /// <summary>
    /// Levels without an elite reward are dropped here, before the packs are processed and merged.
    /// </summary>
    private static IEnumerable<SecureItemPack> ElitePacks(List<BattlepassLevel> levels) =>
        levels.Select(level => level.PremiumReward).Where(reward => !reward.IsEmpty);

    /// <summary>The ship of the elite track is what most buy the pass for. Whoever has it learns what comes in its place.</summary>
    private void ShowShip(BattlepassSeason season)
    {
        HeroTicketData? ticket = season.ShipTicket;
        // Both objects are switched before the early return, so a season without a ship leaves
        // nothing visible from an earlier showing.
        m_ship.obj.SetActive(ticket?.HeroData is not null);
        m_owned.obj.SetActive(ticket is not null && PlayerData.Current.HeroCollection.Contains(ticket.HeroId));
        if (ticket is null || HeroInstance.Create(ticket.HeroId, 1) is not { } shown)
            return;

        m_ship.Present(shown);
        m_owned.SetTextById("BattlePassElitePurchaseWindow_Owned",
            ticket.Name, season.ShipLevel, HeroStorage.Const.GetBlueprintsCountForTicketForRank(ticket.Rank));
    }

    private void Leave()
    {
        EventManager.SendBattlepassCloseBuyPremiumWindow();
        Close();
    }

    private void OnSeasonTimerCompleted(CompletedTimerData data) => Leave();
}
