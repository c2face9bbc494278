/*
 * Runs the page from opening to battle. Init stores the rules, OnShow dresses the window for them
 * and UpdateContent draws the tabs, strip, enemy and deck. From then on Watch compares the rules
 * once a second, redraws when they change and leaves when the mode is over. The battle button
 * leads through OnBattle, which may ask questions, to GoOn, which steps to the next deck, closes
 * the editor or calls StartBattle. OnHide drops the rules, so each opening needs a new Init call.
 */
namespace Game.UI;

/// <summary>
/// The choice of the fleet before a battle of any mode, and the editor of the defence decks. Its opener makes one <c>Init…</c> call
/// while it is about to show, which gives it the mode's <see cref="DeckRules"/>. Every edit goes straight into the player's record.
/// </summary>
public sealed partial class DeckWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    private static readonly Event s_eventTransition = Event.Get("DeckWindow_Transition");
    private static readonly Event s_eventWindowButtonGlow = Event.Custom17;

    [Serialize] private UILabel m_title = null!;
    [Serialize, GameTag(Tag_UIForm.DeckWindow_BattleButton)] private UIButton2 m_battleButton = null!;
    [Serialize] private SceneObject m_battleIcon = null!;
    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private UIButton2 m_fleet = null!;
    [Serialize] private UILabel m_arenaTimer = null!;

    /// <summary>Covers the ships of the lobby's stage, which would be lost behind the cards.</summary>
    [Serialize] private UITexture m_space = null!;

    /// <summary>Blurs any other background, whose ships would look as if they had been chosen.</summary>
    [Serialize] private SceneObject m_veil = null!;

    /// <summary>Says that the clan war's defence is locked.</summary>
    [Serialize] private SceneObject m_clanWarWindow = null!;

    /// <summary>How a live event changes this battle.</summary>
    [Serialize] private UILabel m_eventNote = null!;

    /// <summary>Keeps the buttons at the top away from the clan's supply, which stands there during a war.</summary>
    [Serialize] private SceneObject m_supplyRoom = null!;

    /// <summary>
    /// Null outside the time between Init and OnHide. Callbacks that may come late check it before
    /// they act.
    /// </summary>
    private DeckRules? m_rules;
    /// <summary>
    /// True from a successful start until the next show. It blocks a second press of the button and
    /// keeps Watch from redrawing the page.
    /// </summary>
    private bool m_isStarting;

    /// <summary>
    /// None is the answer while the window has no rules. The mode is also the key under which
    /// LocalSettings keeps whether a deck is sorted.
    /// </summary>
    public enum Mode
    {
        None = 0,
        Campaign_Mission = 1,
        Mine = 2,
        Pirates = 3,
        Crusade = 4,
        Arena = 5,
        Challenge = 6,
        Titan = 7,
        Dreadnought = 8,
        GrandArena_Attack = 9,
        GrandArena_Defense = 10,
        Clan_Boss = 11,
        ClanWar = 12,
        ClanWar_Def = 13,
        ImmortalEventBoss = 14,
        PlayerProfileDefenseSet = 15,
        PlayerProfileDefenseBattle = 16,
    }

    public Mode CurrentMode => m_rules?.Mode ?? Mode.None;
    /// <summary>
    /// Null in all modes but a campaign mission.
    /// </summary>
    public MissionData? Mission => (m_rules as MissionDeck)?.Mission;
    public override UILocation AttachedLocation => UILocation.DeckBuilding;
    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    private DeckRules Rules =>
        m_rules ?? throw new InvalidOperationException("The deck window has no mode: its opener must make an Init call");
    /// <summary>
    /// The battle button steps through the decks one by one, and only on the last does it start or
    /// finish.
    /// </summary>
    private bool IsLastDeck => m_selectedDeckIndex >= Rules.DeckCount - 1;

    public void InitCampaign_Mission(MissionData mission, MissionDifficulty diff) => Init(new MissionDeck(mission, diff));
    public void InitMine(MineState mine) => Init(new MineDeck(mine));
    public void InitPirate(PirateState state) => Init(new PirateDeck(state));
    public void InitCrusade(CrusadeBase crusade) => Init(new CrusadeDeck(crusade));
    public void InitArena(ArenaState arena) => Init(new ArenaDeck(arena));
    public void InitChallenge(ChallengeData challenge, ChallengeDifficulty difficulty) => Init(new ChallengeDeck(challenge, difficulty));
    public void InitTitan(TitanState titan) => Init(new TitanDeck(titan));
    public void InitDreadnought(DreadnoughtState dreadnought) => Init(new DreadnoughtDeck(dreadnought));
    public void InitGrandArena(bool isDefense) => Init(isDefense ? new GrandArenaDefenseDeck() : new GrandArenaAttackDeck());
    public void InitClanBoss(ClanBossState clanBoss) => Init(new ClanBossDeck(clanBoss));
    /// <summary>
    /// Takes the war as it stands in the player's data at the moment of the call.
    /// </summary>
    public void InitClanWar() => Init(new ClanWarDeck(PlayerData.Current.ClanWar));
    public void InitClanWarDef() => Init(new ClanWarDefenseDeck(PlayerData.Current.ClanWar));
    public void InitImmortalBoss(ImmortalEventBossState immortalBoss) => Init(new ImmortalBossDeck(immortalBoss));
    public void InitPlayerProfileDefenseSet() => Init(new ProfileDefenseDeck());
    public void InitPlayerProfilerDefenseBattle() => Init(new ProfileBattleDeck(PlayerData.Current.ProfileBattleState));

    /// <summary>
    /// A second call before the window has hidden is logged as an error, yet the new rules still
    /// replace the old ones.
    /// </summary>
    public void Init(DeckRules rules)
    {
        if (m_rules is not null)
            KzLog.Error($"Invalid mode {CurrentMode}");
        m_rules = rules;
    }

    public void UpdateContent()
    {
        // Comes first because it may change the number of decks, on which the lines below rely.
        Rules.UpdateDecks();
        // With two decks left, a selected index of 2 becomes 1. The mode must have at least one
        // deck, since Math.Clamp throws when its upper bound is below the lower.
        m_selectedDeckIndex = Math.Clamp(m_selectedDeckIndex, 0, Rules.DeckCount - 1);
        m_clanWarWindow.SetActive(!ChangeDeckAllowed);
        // If several live events change this battle, only the first that is found is described.
        GameplayEvent? change = GameplayEvents.GetEvents(EventTimeState.Now).Find(e => e.HasAnyOfActivity(Rules.Changes));
        m_eventNote.obj.SetActive(change != null);
        m_eventNote.text = change?.Description.GetStringForCurrentLanguage() ?? "";
        ShowDeckTabs();
        // This also scrolls the strip back to its start, which is why single edits go through
        // OnDeckChanged instead.
        SetFleetShips();
        SetupEnemies();
        SetDeckShips();
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("deck_window_back");
            // Pirates and the dreadnought keep the Hide event, for which OnHide also resets the
            // background. The other modes leave with an animation of their own.
            m_eventOnHide = CurrentMode is Mode.Pirates or Mode.Dreadnought ? Event.Hide : Event.Custom1;
            Close();
        };
        m_fleet.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("deck_fleet");
            FleetWindow.Enter();
        };
        // The button triggers the same input that is bound below, so both ways to start share one
        // handler.
        m_battleButton.OnAction = () => TriggerInput(InputEvent.Next);
        BindInputEvent(InputEvent.Next, OnBattle);
        BindInputEvent(InputEvent.ButtonBack, OnBack);
        InitCards();
        InitDeckTabs();
        InitEnemies();
    }

    /// <summary>
    /// Reads Rules from the start and throws if no Init call was made. The selected deck is not set
    /// to 0 here: StartBattle and OnBackPressed do that, and otherwise the last choice remains and
    /// UpdateContent clamps it.
    /// </summary>
    protected override void OnShow()
    {
        bool inArenaLesson =
            TutorialLogic.Current.IsStarted(TutorialType.ArenaMode) || TutorialLogic.Current.IsStarted(TutorialType.GrandArenaMode);
        m_closeButton.obj.SetActive(!inArenaLesson);
        m_fleet.obj.SetActive(!inArenaLesson);
        m_supplyRoom.SetActive(CurrentMode is Mode.ClanWar or Mode.ClanWar_Def);
        m_fleetFilter.SetAllFiltersActive(!TutorialLogic.Current.IsAnyInProgress(), Rules.CanSort);
        // If the background can't be shown, the window comes in with another event.
        m_eventOnShow = LobbyBackgroundWindow.TryAndShow(Rules.Background, Rules.Place) ? Event.Show : Event.Custom4;
        m_eventOnHide = Event.Hide;
        // The cover is used only for the lobby's normal background without a place. The veil takes
        // all other cases, so exactly one of the two is active.
        m_space.obj.SetActive(Rules is { Place: null, Background: LobbyBackgroundWindow.Mode.Normal });
        m_veil.SetActive(!m_space.obj.activeSelf);
        m_enemyArmyIndex = 0;
        m_isStarting = false;
        m_fxShipLocked.obj.SetActive(false);
        m_bannedShips.obj.SetActive(false);
        m_title.SetTextById(Rules.IsDefense ? "DeckWindow_defenseTitle" : "DeckWindow_title");
        m_arenaTimer.obj.SetActive(CurrentMode == Mode.Arena);
        UpdateContent();
        if (Rules is CrusadeDeck { Crusade: var crusade })
            BanShips(crusade);
        // The |= only ever raises the request, so one made elsewhere is not lost when another mode
        // opens.
        ArenaStateObserverTask.RequestEnemy |= CurrentMode == Mode.Arena;
        StartRoutine(Watch());
    }

    /// <summary>
    /// Remembers the enemy and the deck in view, and returns an action that puts them back. It
    /// redraws only if one of them has changed, and UpdateContent clamps the deck in case there are
    /// fewer by then.
    /// </summary>
    protected override Action GetChoice()
    {
        int enemy = m_enemyArmyIndex;
        int deck = m_selectedDeckIndex;
        return () =>
        {
            if ((enemy, deck) == (m_enemyArmyIndex, m_selectedDeckIndex))
                return;

            m_enemyArmyIndex = enemy;
            m_selectedDeckIndex = deck;
            UpdateContent();
        };
    }

    protected override void OnAfterShow()
    {
        PlayAnimation(s_eventWindowButtonGlow);
        if (CurrentMode == Mode.GrandArena_Attack && GrandArenaAttackDeck.Opponent is { } opponent)
            AnnounceLeague(GrandArenaState.ArenaConfig.GetData(opponent.Rank).Type);
    }

    protected override void OnHide()
    {
        // The background changes only when the window leaves with the Hide event: back to normal
        // in the lobby, away in any other state.
        if (m_eventOnHide == Event.Hide && GameCore.Instance?.GameState == GameState.Lobby)
            LobbyBackgroundWindow.TryAndShow(LobbyBackgroundWindow.Mode.Normal);
        else if (m_eventOnHide == Event.Hide)
            LobbyBackgroundWindow.TryAndHide();
        ArenaStateObserverTask.RequestEnemy |= CurrentMode == Mode.Arena;
        PutDown();
        // Watch reads Rules in each round and would throw once they are gone.
        StopRoutines();
        // Frees the window for the next Init, and makes GoOn and the repair callback ignore
        // answers that arrive later.
        m_rules = null;
    }

    private static void AnnounceLeague(LeagueType league)
    {
        // Only a league above the highest one recorded is announced. It is recorded before the
        // dialog opens, so meeting the same league again shows nothing.
        if (PlayerData.Current.GrandArenaLeagueType >= league)
            return;

        PlayerData.Current.GrandArenaLeagueType = league;
        ModalWindowManager.Instance.AddModalTask<GrandArenaNewDeckWindow>(window => window.LeagueType = league);
    }

    /// <summary>
    /// Only accepting has an effect here; after a cancel the player stays on the page with nothing
    /// changed.
    /// </summary>
    private static void Ask(string key, Action onAccept, params object[] parameters) =>
        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = key;
            dialog.AcceptKey = "Button_Continue";
            dialog.CancelKey = "Button_Cancel";
            dialog.OnAcceptClick = onAccept;
            dialog.SetParams(parameters);
        });

    private void UpdateBattleButton()
    {
        m_battleButton.SetLabelTextById(IsLastDeck ? Rules.LastButtonKey : "Button_Next");
        // The battle icon would mislead on a step to the next deck or when a defence is saved.
        m_battleIcon.SetActive(IsLastDeck && !Rules.IsDefense);
        m_battleButton.isEnabled = Rules.CanStart;
    }

    /// <summary>Seasons end, wars change their phase and opponents arrive while the player is choosing.</summary>
    private IEnumerator Watch()
    {
        var second = Wait.RealSeconds(1);
        // Ends only when the mode is over and the window is active, so it waits while another
        // window lies on top. The state is taken before the pause and compared after it: if the
        // deck count goes from 2 to 3 meanwhile, the page is redrawn once, and the next round
        // starts from the new state.
        for (object? seen = Watched(); !Rules.IsOver || !IsActive(); seen = Watched())
        {
            m_arenaTimer.text = ArenaStateObserverTask.ArenaInfo is { } info ? new ArenaCountdown(info.PickEndTime, info.EndTime).Text : "";
            UpdateBattleButton();
            yield return second;

            // A battle that starts may use up its ships, which still stand here until the page is covered.
            if (!m_isStarting && !Equals(seen, Watched()))
                UpdateContent();
        }

        OnBackPressed();

        // A tuple compares by its values even when boxed, so Equals finds a change in any of the
        // three.
        object Watched() => (Rules.ChangeDeckAllowed, Rules.DeckCount, Rules.News);
    }

    /// <summary>
    /// Checks from the strictest to the mildest: an empty deck where none is allowed stops here,
    /// one that is allowed is asked about, and a deck with free places gives a warning. Both
    /// questions receive GoOn as the way to continue.
    /// </summary>
    private void OnBattle()
    {
        if (m_isStarting)
            return;

        EventManager.SendNewPlayerAction("deck_window_start");
        // The most ships the deck could hold from the cards in view. With three that can fight, a
        // deck of two brings the warning and a deck of three goes on.
        int available = Math.Min(HeroDeckBase.DeckSize, m_fleetShips.Count(card => card.obj.activeSelf && card.CanFight));
        if (!Rules.MayBeEmpty && IsLastDeck && FindEmptyDeck() is >= 0 and var empty)
        {
            Notice.Queue("DeckWindow_noShipsSelected");

            // The fleet in view may be full, and then doesn't show which one is meant.
            if (!GetSelectedDeck().IsEmpty())
                SelectDeck(empty);
        }
        else if (AskAboutEmptyDeck(GoOn))
            return;
        else if (GetSelectedDeck().Count < available)
            ShowNotAllShipsWarning(GoOn);
        else
            GoOn();
    }

    private void GoOn()
    {
        // A question may be answered after the mode has closed the window.
        if (m_rules is null)
            return;

        // The clan war's defence leaves through OnBack, which also reports the action. Other
        // defences call OnBackPressed directly, past the questions that OnBack may ask. A campaign
        // mission must also meet its conditions before it starts.
        if (!IsLastDeck)
            SelectDeck(m_selectedDeckIndex + 1);
        else if (CurrentMode == Mode.ClanWar_Def)
            OnBack();
        else if (Rules.IsDefense)
            OnBackPressed();
        else if (Rules is not MissionDeck mission || UIHelper.CheckCampaignMissionConditions(mission.Mission, mission.Difficulty))
            StartBattle();
    }

    private void StartBattle()
    {
        // IsOver is tested first, so a mode that has ended is never asked to start. On failure the
        // window stays open and the player can try again.
        if (Rules.IsOver || !Rules.Start())
        {
            if (Rules.FailureText is { } failure)
                KzLog.Error(failure);
            Notice.Queue("DeckWindow_startFailed");
            return;
        }

        m_selectedDeckIndex = 0;
        // Set before the transition begins, so that a further press can't start the battle twice.
        m_isStarting = true;
        PlayAnimation(s_eventTransition);
        GameStateTransitionTask.Start(GameState.Battle);
    }

    private void ShowNotAllShipsWarning(Action onContinue)
    {
        // Where the deck must be full the text is only a notice, and onContinue is never called.
        if (Rules.MustBeFull)
            Notice.Queue("deckbuilding_not_all_ships_selected");
        else
            Ask("deckbuilding_not_all_ships_selected", onContinue);
    }

    /// <summary>
    /// Gives -1 when each deck has a ship.
    /// </summary>
    private int FindEmptyDeck() => Rules.Decks.ToList().FindIndex(deck => deck.IsEmpty());

    /// <summary>On the last of several decks, asks whether another is to stay empty. False when there is nothing to ask.</summary>
    private bool AskAboutEmptyDeck(Action onAccept)
    {
        // Earlier decks are not asked about while the player is still stepping through them. The
        // dialog counts from 1, so index 1 is shown as deck 2. A mode that gets this far needs an
        // EmptyDeckKey.
        int empty = Rules.DeckCount > 1 && IsLastDeck ? FindEmptyDeck() : -1;
        if (empty >= 0)
            Ask(Rules.EmptyDeckKey!, onAccept, empty + 1);
        return empty >= 0;
    }

    /// <summary>
    /// Only the grand arena's defence asks before it closes: first about ships that could still be
    /// placed, and if there are none, about an empty deck. When neither applies it closes at once.
    /// </summary>
    private void OnBack()
    {
        EventManager.SendNewPlayerAction("deck_window_back");
        if (CurrentMode != Mode.GrandArena_Defense)
            OnBackPressed();
        else if (CanSelectMoreShips())
            ShowNotAllShipsWarning(OnBackPressed);
        else if (!AskAboutEmptyDeck(OnBackPressed))
            OnBackPressed();
    }

    private void OnBackPressed()
    {
        // Pirates are left through their own dialog, which only the close button returns to.
        if (CurrentMode is Mode.Pirates or Mode.None || WindowStack.Instance is not { } stack)
            return;

        // The next opening starts with the first deck again.
        m_selectedDeckIndex = 0;
        // With the dreadnought's dialog in the stack, the hide event set before stays as it is.
        if (!stack.Contains(typeof(DreadnoughtDialogWindow)))
            m_eventOnHide = Event.Custom3;
        Close();
    }
}
