/*
 * Draws the briefing of a challenge, a wreck or a mission, all from CurrentContext, which the
 * opener must set before the page is shown. OnInit wires the buttons once; OnShow goes back to the
 * first wave, draws the page and listens for changes of the inventory and of the tries. Each of
 * these changes, and each switch of difficulty, ends in UpdateContent, which redraws all but keeps
 * the wave in m_wave. For a challenge a routine also watches whether it is still open and closes
 * the page when it is over.
 */
namespace Game.UI;

/// <summary>Shows what waits in a challenge and what it pays, or the one ship that a wreck is about. It can brief a mission too.</summary>
public sealed partial class BriefingWindow : BriefingPage
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private SceneObject m_normalStarsRoot = null!, m_hardStarsRoot = null!, m_veteranStarsRoot = null!;
    [Serialize] private List<SceneObject> m_normalStars = [], m_hardStars = [], m_veteranStars = [];
    [Serialize] private SceneObject m_enemyPanel = null!, m_rewardPanel = null!, m_unknownEnemy = null!;
    [Serialize] private ShipModelWidget m_leader = null!;
    [Serialize] private UILabel m_enemyTitle = null!, m_raidTickets = null!, m_hardRetries = null!;
    [Serialize] private List<ShipWidgetMob> m_enemies = [];
    [Serialize] private List<NumberedCheckbox> m_waveTabs = [];
    [Serialize] private List<ItemWidget> m_rewards = [];
    [Serialize] private BriefingBossWidget m_boss = null!;
    [Serialize] private BriefingDifficultyWidget m_diffWidget = null!;

    /// <summary>For challenges and the normal difficulty, and for the two above.</summary>
    [Serialize] private BriefingButtonSet m_normalButtons = null!, m_hardButtons = null!;
    [Serialize] private AutoRecordSwitch m_autoRecordButton = null!;

    /// <summary>
    /// Set by ShowBattleButton and run by OnBattle. It returns false when the player stays on this
    /// page.
    /// </summary>
    private Func<bool>? m_battleAction;

    /// <summary>The wave that is looked at.</summary>
    private int m_wave;

    /// <summary>
    /// The default context has the mode None, with which showing the page throws: Place already
    /// asks IsChallenge when there is no mission.
    /// </summary>
    public Context CurrentContext { get; set; } = new();
    [GameTag(Tag_UIForm.Briefing_DiffButton)] public BriefingDifficultyWidget diffWidget => m_diffWidget;

    /// <summary>The page opens in one light for both difficulties above the normal; only the selector tells them apart.</summary>
    protected override LobbyBackgroundWindow.Mode BackgroundMode => CurrentContext switch
    {
        { CurrentMode: Context.Mode.Challenge, Challenge.Mode: ChallengeData.EMode.ShipGraveyard } => LobbyBackgroundWindow.Mode.Boss,
        { CurrentMode: Context.Mode.Campaign_Mission, MissionDifficulty: not MissionDifficulty.Normal } => LobbyBackgroundWindow.Mode.Hard,
        _ => LobbyBackgroundWindow.Mode.Normal,
    };

    /// <summary>
    /// A mission gives the place of its episode, a wreck gives none, and other challenges are set
    /// in open space.
    /// </summary>
    protected override string? Place => CurrentContext.Mission is { } mission ? LobbyBackgroundWindow.PlaceOf(mission.Episode)
        : IsWreck ? null : LobbyBackgroundWindow.OPEN_SPACE;

    [GameTag(Tag_UIForm.Briefing_BattleButton)] private UIButton2 BattleButton => Buttons.Battle;
    [GameTag(Tag_UIForm.Briefing_Raid1Button)] private UIButton2 Raid1Button => Buttons.Raid1.Button;
    [GameTag(Tag_UIForm.Briefing_Raid10Button)] private UIButton2 Raid10Button => Buttons.Raid10.Button;
    [GameTag(Tag_UIForm.Briefing_RulesButton)] private UIButton2 RulesButton => Buttons.Intel;

    private static PlayerData Me => PlayerData.Current;

    private bool IsChallenge => CurrentContext.CurrentMode switch
    {
        Context.Mode.Challenge => true,
        Context.Mode.Campaign_Mission => false,
        _ => throw new NotImplementedException("The briefing has no mode: make its context with CreateMission or CreateChallenge"),
    };

    /// <summary>
    /// The mode is tested first because Description goes through Mission, which is null in a
    /// challenge.
    /// </summary>
    private bool IsUnknown => !IsChallenge && Description.UnknownEnemy;
    private bool IsWreck => IsChallenge && Target.Mode == ChallengeData.EMode.ShipGraveyard;
    /// <summary>
    /// Null in a challenge despite the type, just as Target is null for a mission. Test IsChallenge
    /// before using either.
    /// </summary>
    private MissionData Mission => CurrentContext.Mission!;
    private MissionDifficulty MissionDifficulty => CurrentContext.MissionDifficulty;
    private MissionDescription Description => Mission.GetDescription(MissionDifficulty);
    private ChallengeData Target => CurrentContext.Challenge!;
    private ChallengeDifficulty Difficulty => CurrentContext.ChallengeDifficulty;
    /// <summary>
    /// CreateChallenge does not set MissionDifficulty, so for a challenge this choice rests on the
    /// zero value of that enum.
    /// </summary>
    private BriefingButtonSet Buttons => MissionDifficulty == MissionDifficulty.Normal ? m_normalButtons : m_hardButtons;

    /// <summary>
    /// A challenge that has no progress yet counts as zero stars.
    /// </summary>
    private int Stars => IsChallenge
        ? Challenge.Instance.GetProgress(Target.Id)?.GetStarsByDifficulty(Difficulty) ?? 0
        : Me.GetMissionStars(Mission, MissionDifficulty);

    /// <summary>
    /// Challenges share one cost from their storage, whereas a mission has its own for each
    /// difficulty.
    /// </summary>
    private int StaminaCost => IsChallenge ? Challenge.Storage.StaminaCost : Description.StaminaCost;

    /// <summary>Appends every ship of every wave that the tables know.</summary>
    public static void GetEnemiesList(IEnumerable<ArmyInfo> armies, List<IUnitInstance> list) =>
        list.AddRange(armies.SelectMany(army => army.Units).Where(unit => MobData.Exist(unit.Id)).Select(MobInstance.Create)
            .OfType<IUnitInstance>());

    /// <summary>
    /// For a challenge even this count builds a new set of armies, so take it once if it is needed
    /// in a loop.
    /// </summary>
    public int GetWaveCount() => GetArmies().Count;

    /// <summary>That of the wave that is looked at.</summary>
    public string GetEnemyPower() => IsUnknown ? "?" : EnemySide.Of(GetArmies().ElementAtOrDefault(m_wave)).PowerText;

    /// <summary>What the page lists as rewards.</summary>
    public List<ItemDropData> GetItemsList() =>
        !IsChallenge ? MissionRewards.GetDrops(Mission, MissionDifficulty)
            : Target.GetDescription(Difficulty) is { } challenge
                ? [.. MissionRewards.GetDrops(challenge).Take(TrophiesState.AvailableSlotCount)]
                : [];

    /// <summary>
    /// Can be called again at any time while the page is shown with a valid context. It calls
    /// ShowDifficulties, which must set the widget without raising OnSwitch, or the two would call
    /// each other without end.
    /// </summary>
    public void UpdateContent()
    {
        m_normalButtons.obj.SetActive(Buttons == m_normalButtons);
        m_hardButtons.obj.SetActive(Buttons == m_hardButtons);
        m_title.text = IsChallenge ? Target.Name.GetStringForCurrentLanguage() : Mission.Name;
        Buttons.ShowStamina(StaminaCost);
        ShowStars();
        Buttons.Intel.name = "1";
        Buttons.Raid1.name = "2";
        Buttons.Raid10.name = "3";

        // The boss widget takes the place of both the enemies and the rewards. For a wreck neither
        // ShowWave nor ShowRewards runs, so their widgets keep what they last had.
        m_boss.obj.SetActive(IsWreck);
        m_enemyPanel.SetActive(!IsWreck);
        m_rewardPanel.SetActive(!IsWreck);
        if (IsWreck)
        {
            m_boss.SetContent(Target, Difficulty);
        }
        else
        {
            ShowWave(m_wave);
            ShowRewards();
        }

        ShowBattleButton();
        ShowRaids();
        ShowDifficulties();
        m_autoRecordButton.UpdateContent();
        // The mode is tested first, as a challenge has no mission to ask. Its intel button is
        // shown regardless of any rules.
        Buttons.Intel.obj.SetActive(IsChallenge || Mission.IsRulesDefined);
        ApplyTables();
        ApplyAligners();
    }

    protected override Action GetChoice()
    {
        // Copied into a local so that the action restores the wave of this moment. Reading m_wave
        // inside the lambda would give whatever it holds later, such as the 0 that OnShow writes.
        int wave = m_wave;
        return () =>
        {
            m_wave = wave;
            UpdateContent();
        };
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            EventManager.SendNewPlayerAction("briefing_back");
            Close();
        });
        // The battle button only triggers this input, so that a key and a press take the same road
        // to OnBattle.
        BindInputEvent(InputEvent.Next, OnBattle);
        // Both sets get the same handlers. These read the context when pressed, so the wiring
        // holds when the page is shown with another mission or challenge.
        foreach (BriefingButtonSet buttons in new[] { m_normalButtons, m_hardButtons })
        {
            buttons.Battle.OnAction = () => TriggerInput(InputEvent.Next);
            buttons.Raid1.Button.OnAction = () => OnRaid(RaidType.SingleRaid, "briefing_raid1");
            buttons.Raid10.Button.OnAction = () => OnRaid(RaidType.MultiRaid, "briefing_raid10");
            buttons.Intel.OnAction = () => ShowIntel(IsChallenge ? Target.HintId : Mission.HintId);
        }

        m_diffWidget.OnSwitch = () =>
        {
            EventManager.SendNewPlayerAction("briefing_change_difficulty");
            // The context comes first, because the background and UpdateContent below read the
            // difficulty from it. The choice is also remembered in the player's data.
            CurrentContext.MissionDifficulty = Me.LastCampaignDiff = m_diffWidget.Difficulty;
            LobbyBackgroundWindow.TryAndShow(LobbyBackgroundWindow.ModeOf(MissionDifficulty), Place);
            UpdateContent();
        };
        m_autoRecordButton.OnToggle = () => EventManager.SendNewPlayerAction("briefing_record");
    }

    protected override void OnShow()
    {
        // Chooses the scenery and the show event from the context, before the page is drawn.
        base.OnShow();
        // The page may be shown again with another context, which can have fewer waves than the
        // one looked at before.
        m_wave = 0;
        UpdateContent();
        // Each subscription is handed over with its own removal. A purchase or a spent ticket thus
        // redraws prices, tickets and buttons while the page is open.
        Listen(() => Inventory.OnChanged += UpdateContent, () => Inventory.OnChanged -= UpdateContent);
        Listen(() => Campaign.OnTriesRestored += UpdateContent, () => Campaign.OnTriesRestored -= UpdateContent);
        if (IsChallenge)
            StartRoutine(CloseWhenOver(Target));
    }

    protected override void OnHide()
    {
        // OnShow starts the watch on the challenge anew, so one left running would end up beside a
        // second.
        StopRoutines();
        base.OnHide();
    }

    protected override void OnAfterHide()
    {
        base.OnAfterHide();
        // Done after hiding and not in OnHide, so that the ship does not vanish from a page still
        // on its way out.
        m_leader.DestroyModel();
    }

    /// <summary>A challenge may close while the player reads about it, or chooses his ships on the page above.</summary>
    private IEnumerator CloseWhenOver(ChallengeData challenge)
    {
        var second = Wait.RealSeconds(1);
        // While the page is inactive the first test is enough: it waits frame by frame and does
        // not ask about the challenge. Once active it asks every real second. A challenge that
        // ended meanwhile therefore closes the page when it is active again, not while another
        // page is above it.
        while (!IsActive() || Challenge.IsOpen(challenge))
            yield return IsActive() ? second : null;

        Notice.Queue("BriefingWindow_Over");
        Close();
    }

    /// <summary>A challenge makes new ones at each call.</summary>
    private IReadOnlyList<ArmyInfo> GetArmies() => IsChallenge ? Target.GetEnemy(Difficulty) : Description.Armies;

    private void ShowStars()
    {
        Show(m_normalStarsRoot, m_normalStars, MissionDifficulty.Normal);
        Show(m_hardStarsRoot, m_hardStars, MissionDifficulty.Hard);
        Show(m_veteranStarsRoot, m_veteranStars, MissionDifficulty.Veteran);

        void Show(SceneObject root, List<SceneObject> stars, MissionDifficulty difficulty)
        {
            // Only the row of the current difficulty is shown. The loop gives the hidden rows the
            // same number of stars, which does not matter, as a switch of difficulty redraws them.
            root.SetActive(difficulty == MissionDifficulty);
            // With 2 stars and three objects, 0 and 1 are lit and 2 is dark.
            for (int i = 0; i < stars.Count; i++)
                stars[i].SetActive(i < Stars);
        }
    }

    /// <summary>
    /// Draws one wave and serves as the callback of the tabs, so a press on a tab redraws this part
    /// alone and not the whole page.
    /// </summary>
    private void ShowWave(int wave)
    {
        // Stored first, because GetEnemyPower below reads the wave from the field.
        m_wave = wave;
        // Kept in a local because a challenge makes new armies at each call; the tabs and the
        // ships must come from one set. An unknown enemy gives an empty list, hence no tabs and no
        // ships.
        IReadOnlyList<ArmyInfo> waves = IsUnknown ? [] : GetArmies();
        // An index past the last wave gives null here instead of an exception.
        var enemy = EnemySide.Of(waves.ElementAtOrDefault(wave));
        List<IUnitInstance> ships = [.. enemy.Ships.OfType<IUnitInstance>()];
        NumberedCheckbox.Show(m_waveTabs, waves.Count, wave, ShowWave);
        UIHelper.InitWidgets(m_enemies, ships.Count, (i, card) => card.SetContent(ships[i]));
        ShowLeader(ships);
        m_unknownEnemy.SetActive(IsUnknown);
        m_enemyTitle.SetTextById("BriefingWindow_enemy", GetEnemyPower());
    }

    /// <summary>A mission shows its place there, a challenge has none.</summary>
    private void ShowLeader(List<IUnitInstance> ships)
    {
        m_leader.obj.SetActive(IsChallenge);
        // The strongest ship stands for the wave. With no ships MaxBy gives null, and the model is
        // left as it was.
        if (IsChallenge && ships.MaxBy(ship => ship.Power) is { } leader)
            m_leader.Present(leader);
    }

    private void ShowRewards()
    {
        // The drops of a challenge were already cut to the number of slots in GetItemsList. Those
        // of a mission pass through GetShown, so the page may list them differently from what
        // GetItemsList returns.
        List<ItemDropData> drops = IsChallenge ? GetItemsList() : MissionRewards.GetShown(GetItemsList());
        UIHelper.InitWidgets(m_rewards, drops.Count, (i, card) =>
        {
            // For a drop of 2 to 5 pieces, a challenge sets the card with 2 and a mission with 5.
            // ShowCount then gets both ends of the range.
            card.SetContent(drops[i].ItemId, IsChallenge ? drops[i].MinCount : drops[i].MaxCount);
            card.ShowCount(drops[i].MinCount, drops[i].MaxCount);

            // How much loot a mission drops is up to chance.
            card.CountLabel?.obj.SetActive(IsChallenge || MissionRewards.IsPay(drops[i].ItemId));
        });
    }

    private void ShowDifficulties()
    {
        // The order matters: Mission is null in a challenge and must not be reached. IsOpenedBy
        // also answers true when the player's data is not loaded or the mission does not exist.
        bool isShown = !IsChallenge && Mission.IsMain && IsOpenedBy(GameParamsStorage.Player.MissionIdForShowDifficultButtons);
        m_diffWidget.obj.SetActive(isShown);
        m_hardRetries.obj.SetActive(isShown && MissionDifficulty != MissionDifficulty.Normal);
        if (!isShown)
            return;

        m_hardRetries.SetTextById("BriefingWindow_HardRetries", Me.GetMissionStats(Mission).GetStats(MissionDifficulty).Retries);
        // Assigned directly and not through SetDifficulty, which would raise OnSwitch and start
        // this redraw again.
        m_diffWidget.Difficulty = MissionDifficulty;
        m_diffWidget.UpdateContent();
    }

    /// <summary>What the briefing is about.</summary>
    public sealed class Context
    {
        public enum Mode { None = 0, Campaign_Mission = 1, Challenge = 2 }

        /// <summary>
        /// The private setters leave the two methods below as the only way to a context with a
        /// mode, so the mode and its mission or challenge agree.
        /// </summary>
        public Mode CurrentMode { get; private init; }
        public MissionData? Mission { get; private init; }
        /// <summary>
        /// The one part that may change later: the difficulty widget writes it through OnSwitch.
        /// Neither method below sets it, so an opener that wants a certain difficulty assigns it
        /// afterwards.
        /// </summary>
        public MissionDifficulty MissionDifficulty { get; set; }
        public ChallengeData? Challenge { get; private init; }
        public ChallengeDifficulty ChallengeDifficulty { get; private init; }

        public static Context CreateMission(MissionData mission) => new() { CurrentMode = Mode.Campaign_Mission, Mission = mission };

        public static Context CreateChallenge(ChallengeData challenge, ChallengeDifficulty difficulty) =>
            new() { CurrentMode = Mode.Challenge, Challenge = challenge, ChallengeDifficulty = difficulty };
    }
}
