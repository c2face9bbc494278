/*
 * Briefs the player on a mine before attacking it, and holds helpers that the resource window
 * shares. MineId has to be set before showing; State looks the mine up by it on each use, so a
 * mine that has gone is noticed. OnShow fills the page and listens for removals, and OnBattle
 * checks the mine once more before it opens the deck. ShowRules and OfferBuff also serve
 * MineResourceWindow.
 */
namespace Game.UI;

/// <summary>Who holds a mine, and what it would yield.</summary>
public sealed class MineBriefingWindow : BriefingPage, IStatusPanelButtonsHideBehaviour
{
    /// <summary>Not the episode's port: many of its ships have the port's colours, and would be lost before it.</summary>
    public const string PLACE = "backdrops/mine";

    [Serialize] private UIButton2 m_closeButton = null!, m_rulesButton = null!, m_battleButton = null!;
    [Serialize] private ItemWidget m_item = null!;
    [Serialize] private EncounterFleetWidget m_enemy = null!;
    [Serialize] private MineBuffWidget m_buffWidget = null!;
    [Serialize] private AutoRecordSwitch m_autoRecordButton = null!;

    /// <summary>The episode whose mine it is.</summary>
    public int MineId { get; set; } = -1;

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    protected override string? Place => PLACE;

    private MineState? State => PlayerData.Current.Mines.GetState(MineId);

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        m_rulesButton.OnAction = ShowRules;
        // The button raises the same input event that is bound to OnBattle, so a click and the key
        // take one path.
        m_battleButton.OnAction = () => TriggerInput(InputEvent.Next);
        BindInputEvent(InputEvent.Next, OnBattle);
        m_buffWidget.OnBuy = () => OfferBuff(ArenaBuffWindow.Mode.Mine_Army, State, UpdateBuffs);
    }

    protected override void OnShow()
    {
        base.OnShow();
        if (State is { MineData: { } data } mine)
            Fill(mine, data);
        // Listen gets the subscription together with its removal; both have to name the same
        // handler, or the static event would keep this window.
        Listen(() => MineStates.OnStateRemoved += OnRemoved, () => MineStates.OnStateRemoved -= OnRemoved);
    }

    protected override void OnAfterShow()
    {
        // A missing mine leaves the page unfilled in OnShow, and the window closes only here, once
        // it has been shown.
        if (State is null)
            Close();
    }

    /// <summary>Gives the player the first episode's mine, or its enemy. On some days the calendar has opened that mine already.</summary>
    internal static MineState AddSample(bool isOwned)
    {
        const int EPISODE = 1001;
        GameplayEvent opener = GameplayEventHelper.GetMineEvent(EPISODE) ?? Open(EPISODE);
        int config = GeneralData.Current.Mines.GetConfigByEpisodeNumber(EpisodeData.Get(EPISODE)!.GetNumber())?.Id ?? 0;
        var mine = new MineState(EPISODE, config, opener.ServerId)
        {
            Owned = isOwned, Enemy = SampleFleets.Opponent(), ResourceValue = 81.7,
        };
        // Any mine of the same episode goes first, so a lookup by episode can find only the
        // sample.
        PlayerData.Current.Mines.List.RemoveAll(known => known.EpisodeId == EPISODE);
        PlayerData.Current.Mines.List.Add(mine);
        return mine;
    }

    /// <summary>
    /// The mode tells which buff is sold: the army buff from this window, the rate buff from
    /// MineResourceWindow. The callback lets the caller redraw its own figures after a purchase.
    /// </summary>
    internal static void OfferBuff(ArenaBuffWindow.Mode mode, MineState? mine, Action onPurchased) =>
        ModalWindowManager.Instance.AddModalTask<ArenaBuffWindow>(window =>
        {
            window.CurrentMode = mode;
            window.MineState = mine;
            window.OnPurchased = onPurchased;
        });

    internal static void ShowRules() => WindowStack.Instance?.Push<RulesWindow>(window =>
    {
        window.CurrentMode = RulesWindow.Mode.Rules;
        window.HintId = HintStorage.Const.MineRules?.Id ?? -1;
    });

    [Sample] private static void Typical(MineBriefingWindow window) => window.MineId = AddSample(isOwned: false).EpisodeId;

    private static GameplayEvent Open(int episodeId)
    {
        GameplayEvent opener = SampleEvents.Run(EventActivity.Campaign + EpisodeData.Get(episodeId)!.GetNumber());
        opener.Type = EventType.Mine;
        return opener;
    }

    private void Fill(MineState mine, Mine data)
    {
        // The cast cuts the fraction off, so a rate of 12.8 is shown as 12.
        m_item.SetContent(data.ItemId, (int)mine.GetRateWithBuff());
        m_enemy.SetContent(mine.Enemy, EnemySide.Of(mine.Enemy?.Deck));
        UpdateBuffs();
        m_autoRecordButton.UpdateContent();
    }

    private void UpdateBuffs()
    {
        // Also runs as the purchase callback, by which time the mine may be gone; then the old
        // figures stay.
        if (State is { MineData: { } data } mine)
            m_buffWidget.SetContent(data.ArmyBuff, mine.ArmyBuff);
    }

    private void OnBattle()
    {
        // The mine may have become invalid while the page was open, so it is checked at the click.
        if (State is not { IsValid: true } mine)
            return;

        // Set before the push, so that it is already in place if the push hides this window.
        m_eventOnHide = Event.Custom1;
        WindowStack.Instance?.Push<DeckWindow>(window => window.InitMine(mine));
    }

    private void OnRemoved(int episodeId)
    {
        // The event reports removals of other mines too, which do not concern this page.
        if (episodeId == MineId)
            Close();
    }
}
