/*
 * Shows the player's standing in the grand arena and takes him from there to a fight, to more
 * lives or to the related pages. OnShow draws what the static GrandArenaStateObserverTask already
 * holds, subscribes to changes, and then forces an update; OnRequestStart covers the window until
 * the answer is in and UpdateContent draws it. UpdateContent reads its data from the observer and
 * from the player's GrandArenaState, so it can be called again whenever either changes. Choices
 * travel the other way: a chosen enemy id or a wish for new opponents is written into that state
 * before the next window or request is started. OnHide withdraws the request for opponents and
 * stops the routines.
 */
namespace Game.UI;

/// <summary>
/// The grand arena: the player's place on the ladder with its daily reward, the lives that are left, and the opponents to choose from.
/// Each visit asks once for new ones.
/// </summary>
public sealed class GrandArenaWindow : Window
{
    [Serialize] private SceneObject m_contentPanel = null!, m_inactivePanel = null!, m_firstPlacePanel = null!, m_enemyParent = null!;
    [Serialize] private UILabel m_rank = null!, m_scores = null!, m_leagueName = null!, m_timer = null!;
    [Serialize] private UILabel m_lives = null!, m_livesPrice = null!;
    [Serialize] private UITexture m_banner = null!;
    [Serialize] private UIButton2 m_repickButton = null!, m_leaderboardButton = null!, m_storeButton = null!, m_rulesButton = null!;
    [Serialize] private UIButton2 m_historyButton = null!, m_defenseDeck = null!, m_buyLivesButton = null!;
    [Serialize] private List<GrandArenaEnemyWidget> m_enemies = [];
    [Serialize] private List<ItemWidget> m_reward = [];

    /// <summary>Kept by its opener while other pages lie over this one.</summary>
    public Context? CurrentContext { get; set; }

    /// <summary>
    /// Looked up on each use, so it follows PlayerData.Current if that is replaced, and the static
    /// click methods can use it without a window.
    /// </summary>
    private static GrandArenaState State => PlayerData.Current.GrandArenaState;

    /// <summary>Leads to the fleets for a fight against an opponent, or to more lives.</summary>
    /// <param name="onRefresh">Called when lives were bought instead.</param>
    public static void OnBattleClick(int playerId, Action? onRefresh)
    {
        // Without a life the click turns into an offer to buy some. No enemy is stored in that
        // case, so the player has to choose again after the purchase.
        if (State.Lives < 1)
        {
            OnBuyLivesClick(onRefresh);
            return;
        }

        // Stored before the deck window is pushed, because InitGrandArena is told only that this
        // is an attack and not against whom.
        State.SelectedEnemyId = playerId;
        WindowStack.Instance?.Push<DeckWindow>(window => window.InitGrandArena(isDefense: false));
    }

    /// <summary>
    /// Count, maximum and price are read at the moment of the click and handed to the task as
    /// values. The refresh runs when the task completes, whatever its outcome, since the callback
    /// ignores its argument.
    /// </summary>
    public static void OnBuyLivesClick(Action? onRefresh) => ModalWindowManager.Instance.AddModalTask(new LimitedPurchaseTask
    {
        ConfirmationLocKey = "GrandArena_PurchaseLives_Conf",
        OutOfItemLocKey = "GrandArena_PurchaseLives_OutOfStock",
        ConfirmationLocParams = [GrandArenaState.ArenaConfig.PurchaseLives],
        Count = State.LivesPurchases,
        MaxCount = State.GetMaxDailyPurchases(),
        Price = State.GetPurchasePrice(),
        PurchaseFunc = State.PurchaseLives,
        OnCompletedCallback = _ => onRefresh?.Invoke(),
    });

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        BindInputEvent(InputEvent.SelectSlot, slot =>
        {
            // While the server is asked, its answer would take the choice back, and the player out of the page with his fleets.
            if (GrandArenaStateObserverTask.IsValidData)
                OnBattleClick(m_enemies[slot].Player!.ClientId, null);
        });
        // The cards raise the same input event as a slot key would, so both ways pass the
        // IsValidData check above. The slot is the card's index in m_enemies, which is also how
        // the handler finds the player again.
        foreach ((int slot, GrandArenaEnemyWidget card) in m_enemies.Index())
            card.OnBattleClick = _ => TriggerInput(InputEvent.SelectSlot, slot);
        // The wish is noted in the state first and the update forced second, so that the request
        // finds it there.
        m_repickButton.OnAction = () =>
        {
            OnPickClick();
            GrandArenaStateObserverTask.ForceUpdate();
        };
        m_defenseDeck.OnAction = () => WindowStack.Instance?.Push<DeckWindow>(window => window.InitGrandArena(isDefense: true));
        m_leaderboardButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.GrandArena);
        m_rulesButton.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(window =>
        {
            window.CurrentMode = RulesWindow.Mode.GrandArena_Rules;
            // The id falls back to -1 when the storage has no such hint.
            window.HintId = HintStorage.Const.GrandArenaRules?.Id ?? -1;
        });
        m_historyButton.OnAction = () => WindowStack.Instance?.Push<GrandArenaHistoryWindow>();
        m_storeButton.OnAction = () =>
            WindowStack.Instance?.Push<GeneralStoreWindow>(window => window.StoreState = PlayerData.Current.GrandArenaStoreState);
        m_buyLivesButton.OnAction = () => OnBuyLivesClick(UpdateContent);
    }

    /// <summary>
    /// The old data is drawn at once, so the page isn't empty while the server is asked.
    /// RequestEnemy and the OnRequestStart listener have to be in place before ForceUpdate, or the
    /// request could start without asking for opponents and without the cover.
    /// </summary>
    protected override void OnShow()
    {
        UpdateContent();
        Listen(() => GrandArenaState.OnLivesPurchased += UpdateContent, () => GrandArenaState.OnLivesPurchased -= UpdateContent);
        GrandArenaStateObserverTask.RequestEnemy = true;
        Listen(
            () => GrandArenaStateObserverTask.OnRequestStart += OnRequestStart,
            () => GrandArenaStateObserverTask.OnRequestStart -= OnRequestStart);
        Listen(() => Inventory.OnChanged += UpdateContent, () => Inventory.OnChanged -= UpdateContent);
        // The flag lives in the opener's Context and not in the window, so coming back from a page
        // on top with the same Context keeps the opponents. With no Context at all nothing is
        // repicked here.
        if (CurrentContext is { EnemyReset: false } visit)
        {
            OnPickClick();
            visit.EnemyReset = true;
        }

        GrandArenaStateObserverTask.ForceUpdate();
        StartRoutine(CountDown());
    }

    /// <summary>
    /// RequestEnemy is static and outlives the window; left set, it would still be on for updates
    /// that run while this page is hidden. Stopping the routines ends the endless countdown and a
    /// redraw still waiting behind a spinner.
    /// </summary>
    protected override void OnHide()
    {
        GrandArenaStateObserverTask.RequestEnemy = false;
        StopRoutines();
    }

    /// <summary>
    /// Draws one of three pictures: no answer yet hides both panels, an inactive service shows its
    /// own panel, and an active one shows the content. Everything below the early return may
    /// therefore rely on info being there and active.
    /// </summary>
    public void UpdateContent()
    {
        GrandArenaInfo? info = GrandArenaStateObserverTask.ArenaInfo;
        m_contentPanel.SetActive(info is { State: ServiceState.Active });
        m_inactivePanel.SetActive(info is { State: ServiceState.Inactive });
        if (info is not { State: ServiceState.Active })
            return;

        GrandLeagueData league = GrandArenaState.ArenaConfig.GetData(info.Rank);
        m_enemyParent.SetActive(GrandArenaStateObserverTask.HasEnemy);
        // Ranks are counted from 0 in the data and from 1 on screen: rank 82 reads 83, and rank 0
        // is the first place.
        m_rank.text = Figures.Grouped(info.Rank + 1);
        m_scores.text = Figures.Grouped(info.Points);
        m_leagueName.text = league.Name.GetStringForCurrentLanguage();
        m_banner.textureName = $"grandarena/grandarena_{league.Icon}";

        UIHelper.GetRewardByRank(GrandArenaState.ArenaConfig.rewards, info.Rank, out ArenaLeagueReward? reward, out _);
        // A rank without a reward gives an empty list, so InitWidgets is asked for zero cards and
        // no reward is shown.
        List<SecureItemPack> items = reward?.items ?? [];
        UIHelper.InitWidgets(m_reward, items.Count, (i, card) => card.SetContent(items[i].Id, items[i].Count), rename: true);

        m_lives.SetTextById("GrandArenaWindow_Lives", State.Lives);
        // The lives label and the buy button take turns: at 1 life or more the label shows, at 0
        // the button does. The price is written in both cases, so it is right as soon as the
        // button appears.
        m_lives.obj.SetActive(State.Lives > 0);
        m_buyLivesButton.obj.SetActive(State.Lives < 1);
        m_livesPrice.text = Figures.Text($"{State.GetPurchasePrice().Count} [Symbol_Gold]");
        ShowEnemies(info);
    }

    /// <summary>Those on offer, the best one first.</summary>
    internal static List<PlayerLeaderboardInfo> GetEnemies() =>
        [.. (GrandArenaStateObserverTask.ArenaInfo?.Enemies ?? []).OfType<PlayerLeaderboardInfo>().OrderBy(enemy => enemy.Rank)];

    [Sample]
    private static void Typical(GrandArenaWindow window)
    {
        SampleModes.GrandArena();
        GrandArenaInfo info = GrandArenaStateObserverTask.ArenaInfo!;
        // Reads 83 on screen. The sample opponents stand at 58, 63, 68, 73 and 78, all of them
        // above the player.
        info.Rank = 82;
        info.Enemies = SampleEnemies();
        info.NextReward = TimeManager.CurrentTimeGMT0 + 20_000;
    }

    [Sample]
    private static void NoLives(GrandArenaWindow window)
    {
        // Typical goes first because it puts the arena data in place; the samples built on it then
        // change a single value.
        Typical(window);
        State.Lives = 0;
    }

    [Sample]
    private static void FirstPlace(GrandArenaWindow window)
    {
        Typical(window);
        // The opponents set by Typical stay in the data, which shows that ShowEnemies leaves them
        // out at rank 0.
        GrandArenaStateObserverTask.ArenaInfo!.Rank = 0;
    }

    [Sample]
    private static void Inactive(GrandArenaWindow window) => SampleModes.Show(new GrandArenaInfo());

    /// <summary>Five opponents of different leagues, each with three fleets.</summary>
    /// <param name="best">The place of the first one, counted from 0.</param>
    internal static List<PlayerLeaderboardInfo> SampleEnemies(int best = 58) =>
    [
        .. new[] { "Maddock Reeve", "Ossel", "Tuppence Vane", "Brack", "Halcyon Reed" }.Select((name, i) =>
            new PlayerLeaderboardInfo(SampleFleets.Opponent(), rank: best + 5 * i, scores: 261 - 14 * i, scoresDelta: 21 - 4 * i)
            {
                ClientId = 50 + i,
                Name = name,
                AvatarData = Avatars.Pick(AvatarStorage.Instance.Items, playerId: 3 + 4 * i),
                Decks = [SampleFleets.Deck(4 + i), SampleFleets.Deck(8 + i), SampleFleets.Deck(12 + i)],
            }),
    ];

    /// <summary>
    /// The holder of the first place has nobody above him, so he gets the panel in place of
    /// opponents.
    /// </summary>
    private void ShowEnemies(GrandArenaInfo info)
    {
        m_firstPlacePanel.SetActive(info.Rank == 0);
        // GetEnemies drops null entries and sorts by rank ascending, so slot 0 holds the best
        // placed opponent.
        List<PlayerLeaderboardInfo> enemies = info.Rank == 0 ? [] : GetEnemies();
        foreach ((int slot, GrandArenaEnemyWidget card) in m_enemies.Index())
        {
            // Cards without an opponent are hidden and keep their old content. Opponents beyond
            // the last card aren't shown: five of them on three cards would lose the two with the
            // worst ranks.
            card.obj.SetActive(slot < enemies.Count);
            if (slot < enemies.Count)
                card.SetContent(enemies[slot]);
        }
    }

    /// <summary>Asks for other opponents, unless a fight is still to be told.</summary>
    private void OnPickClick()
    {
        // Result holds a single value, so writing Repick over the outcome of a fight would lose
        // it. A second click while Repick still stands changes nothing.
        if (State.Result == GrandArenaState.ResultType.None)
            State.Result = GrandArenaState.ResultType.Repick;
    }

    /// <summary>
    /// Reacts to each request the observer announces while the window listens, not just to those
    /// forced from here. The redraw is a routine of this window, so OnHide can cancel it.
    /// </summary>
    private void OnRequestStart(GrandArenaInfoUpdateRequest request) =>
        StartRoutine(PollCover.Behind(this, request, UpdateContent, GrandArenaStateObserverTask.IsAwaited));

    private IEnumerator CountDown()
    {
        var second = Wait.RealSeconds(1);
        while (true)
        {
            // Read anew each second, since an answer may have replaced the object meanwhile.
            // Before the first answer the label is left as it is.
            if (GrandArenaStateObserverTask.ArenaInfo is { } info)
            {
                // Once the time of the reward has passed the label stays at zero and doesn't count
                // into the negative, until new data brings a later time.
                int left = Math.Max(info.NextReward - TimeManager.CurrentTimeGMT0, 0);
                m_timer.SetTextById("GrandArenaWindow_Timer", TimeFormatter.GetTimerString(left));
            }

            yield return second;
        }
    }

    /// <summary>What one visit remembers.</summary>
    public sealed class Context
    {
        /// <summary>New opponents have been asked for.</summary>
        public bool EnemyReset { get; set; }
    }
}
