/*
 * Draws the briefing of a campaign mission from CurrentContext, which the opener must set before
 * the page is shown. OnInit wires the buttons once; OnShow draws the first wave, then the rest by
 * UpdateContent, then what depends on the mission but not on the difficulty. A switch of
 * difficulty passes from the widget through OnSwitch into the context, and from there to the
 * scenery, the wave and UpdateContent. Changes of the inventory and restored tries call
 * UpdateContent alone, so the wave in view stays.
 */
namespace Game.UI;

/// <summary>
/// Shows what waits in a mission of the campaign and what it pays. From here the player goes on to his fleet, or has the autopilot
/// fly again what he has mastered. Each thing that may be lacking has its own way out.
/// </summary>
public sealed partial class CampaignBriefingWindow : BriefingPage, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private UILabel m_title2 = null!;
    [Serialize] private UILabel m_episodeName = null!;
    [Serialize] private Sprite m_missionSprite = null!;
    [Serialize] private UILabel m_difficultyTitle = null!;
    [Serialize] private UILabel m_starsTitle = null!;
    [Serialize] private List<UILabel> m_starConditions = [];
    /// <summary>
    /// Needs at least as many entries as m_starConditions, because ShowTexts walks both with one
    /// index.
    /// </summary>
    [Serialize] private List<SceneObject> m_starsActive = [];
    [Serialize] private List<SceneObject> m_normalStars = [], m_hardStars = [], m_veteranStars = [];

    /// <summary>The names of the difficulties, and the stars of the higher ones: a side mission has none of them.</summary>
    [Serialize] private List<SceneObject> m_forMainOnly = [];

    [Serialize] private UILabel m_hardRetries = null!, m_veteranRetries = null!;
    [Serialize] private RewardRow m_rewards = null!;
    [Serialize] private BriefingDifficultyWidget m_diffWidget = null!;

    /// <summary>The buttons at the normal difficulty, and those at the two above.</summary>
    [Serialize] private BriefingButtonSet m_normalButtons = null!, m_hardButtons = null!;
    [Serialize] private AutoRecordSwitch m_autoRecordButton = null!;

    /// <summary>
    /// Null until an opener sets it. Most of the page reads it through Mission, which throws with a
    /// clear message when it is missing.
    /// </summary>
    public Context? CurrentContext { get; set; }
    public BriefingDifficultyWidget diffWidget => m_diffWidget;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    /// <summary>Leads back to the map.</summary>
    public Form BackButton => m_closeButton;

    /// <summary>
    /// Read afresh at each use, so OnSwitch can pass it on once the context holds the new
    /// difficulty.
    /// </summary>
    protected override LobbyBackgroundWindow.Mode BackgroundMode => LobbyBackgroundWindow.ModeOf(Difficulty);
    protected override string? Place => LobbyBackgroundWindow.PlaceOf(Mission.Episode);

    [GameTag(Tag_UIForm.CampaignBriefing_DiffButton)] private UIButton2 HardDifficultyButton => m_diffWidget.HardButton;
    [GameTag(Tag_UIForm.CampaignBriefing_NormalBattleButton)] private UIButton2 NormalBattleButton => m_normalButtons.Battle;
    [GameTag(Tag_UIForm.CampaignBriefing_HardBattleButton)] private UIButton2 HardBattleButton => m_hardButtons.Battle;
    [GameTag(Tag_UIForm.CampaignBriefing_Raid1Button)] private UIButton2 Raid1Button => Buttons.Raid1.Button;
    [GameTag(Tag_UIForm.CampaignBriefing_Raid10Button)] private UIButton2 Raid10Button => Buttons.Raid10.Button;
    [GameTag(Tag_UIForm.CampaignBriefing_RulesButton)] private UIButton2 RulesButton => Buttons.Intel;

    private static PlayerData Me => PlayerData.Current;
    /// <summary>
    /// Without a context the normal set is taken, so the buttons can be looked up before a mission
    /// is known.
    /// </summary>
    private BriefingButtonSet Buttons =>
        CurrentContext is null or { MissionDifficulty: MissionDifficulty.Normal } ? m_normalButtons : m_hardButtons;
    private MissionData Mission => CurrentContext?.Mission
        ?? throw new InvalidOperationException("The briefing has no mission: its opener must set CurrentContext");
    private MissionDifficulty Difficulty => CurrentContext!.MissionDifficulty;
    private MissionDescription Description => Mission.GetDescription(Difficulty);

    /// <summary>
    /// Episodes count from 1: number 1 reads index 0. Number 0 or one past the last finds nothing
    /// and gives an empty name. An icon "missions/abc" becomes "abc".
    /// </summary>
    public static string GetEpisodeSpriteName(int episodeNumber) => EpisodeStorage.Instance.OrderedItems
        .ElementAtOrDefault(episodeNumber - 1)?.SmallIcon.Replace("missions/", "", StringComparison.Ordinal) ?? "";

    public static string GetEpisodeName(int episodeNumber) =>
        EpisodeStorage.Instance.OrderedItems.ElementAtOrDefault(episodeNumber - 1)?.Title ?? "";

    public List<ItemDropData> GetItemsList() => MissionRewards.GetDrops(Mission, Difficulty);

    /// <summary>
    /// Redraws all that can change while the page is open, except the enemy's wave, which
    /// ShowEnemyDeck draws. The locks and the episode are left to OnShow.
    /// </summary>
    public void UpdateContent()
    {
        // One set is on at a time, by the same rule by which Buttons chooses. The later steps fill
        // only the set in view.
        bool isNormal = Difficulty == MissionDifficulty.Normal;
        m_normalButtons.obj.SetActive(isNormal);
        m_hardButtons.obj.SetActive(!isNormal);
        ShowTexts();
        ShowStars(m_normalStars, MissionDifficulty.Normal);
        ShowStars(m_hardStars, MissionDifficulty.Hard);
        ShowStars(m_veteranStars, MissionDifficulty.Veteran);
        m_forMainOnly.ForEach(part => part.SetActive(Mission.IsMain));
        // GetItemsList returns the drops in full, and GetShown picks from them what the page
        // displays.
        m_rewards.Promise(MissionRewards.GetShown(GetItemsList()));
        Buttons.ShowStamina(Description.StaminaCost);
        Buttons.Intel.obj.SetActive(Mission.IsRulesDefined);
        ShowRaids();
        m_diffWidget.obj.SetActive(Mission.IsMain && IsOpenedBy(GameParamsStorage.Player.MissionIdForShowDifficultButtons));
        // The property is assigned directly, since SetDifficulty would raise OnSwitch, which calls
        // this method again.
        m_diffWidget.Difficulty = Difficulty;
        m_diffWidget.UpdateContent();
        m_autoRecordButton.UpdateContent();
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("briefing_back");
            Close();
        };
        // Bound to the button itself, so going back by input and by a press share one action.
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        BindInputEvent(InputEvent.Next, OnBattle);
        // Both sets are wired alike and only once. The handlers look up the mission and difficulty
        // when pressed, not now.
        foreach (BriefingButtonSet buttons in new[] { m_normalButtons, m_hardButtons })
        {
            buttons.Battle.OnAction = () => TriggerInput(InputEvent.Next);
            buttons.Raid1.Button.OnAction = () => OnRaid(RaidType.SingleRaid, "briefing_raid1");
            buttons.Raid10.Button.OnAction = () => OnRaid(RaidType.MultiRaid, "briefing_raid10");
            buttons.Intel.OnAction = () => ShowIntel(Mission.HintId);
        }

        m_diffWidget.OnSwitch = () =>
        {
            EventManager.SendNewPlayerAction("briefing_change_difficulty");
            // Written before the calls below, all of which read the difficulty from the context.
            // The player's data remembers the choice too.
            CurrentContext!.MissionDifficulty = Me.LastCampaignDiff = m_diffWidget.Difficulty;
            LobbyBackgroundWindow.TryAndShow(BackgroundMode, Place);
            // Each difficulty has its own armies, so the old wave may not exist in the new one.
            // UpdateContent would not redraw it.
            ShowEnemyDeck(DeckVariant.First);
            UpdateContent();
        };
        m_autoRecordButton.OnToggle = () => EventManager.SendNewPlayerAction("briefing_record");
    }

    protected override void OnShow()
    {
        base.OnShow();
        ShowEnemyDeck(DeckVariant.First);
        UpdateContent();
        // Normal is left out, as the widget ignores it in both calls.
        foreach (MissionDifficulty difficulty in new[] { MissionDifficulty.Hard, MissionDifficulty.Veteran })
        {
            // Locked only marks the choice; it can still be pressed.
            m_diffWidget.SetLockObject(difficulty, locked: !Me.IsMissionUnlocked(Mission, difficulty));
            // A difficulty whose enemy is unknown is not offered at all.
            m_diffWidget.ChangePanelActive(difficulty, !Mission.GetDescription(difficulty).UnknownEnemy);
        }

        // A shortcut may lead to another episode than the one that the ship is in.
        int episode = Mission.Episode?.GetNumber() ?? 0;
        // A mission without an episode has number 0, for which both lookups give an empty text.
        m_missionSprite.ShowIcon(GetEpisodeSpriteName(episode));
        m_episodeName.text = GetEpisodeName(episode);
        // Each subscription comes with its removal. Tickets, stamina or retries that change while
        // the page is open show up at once.
        Listen(() => Inventory.OnChanged += UpdateContent, () => Inventory.OnChanged -= UpdateContent);
        Listen(() => Campaign.OnTriesRestored += UpdateContent, () => Campaign.OnTriesRestored -= UpdateContent);
    }

    private void ShowTexts()
    {
        // Side missions are counted apart from the main ones, so each kind has its own text and
        // number.
        m_title2.text = Mission.IsSide
            ? TextStorage.GetText("CampaignBriefingWindow_SidelMission", Mission.GetSideNumber(), Mission.Name)
            : TextStorage.GetText("CampaignBriefingWindow_Mission", Mission.GetMainNumber(), Mission.Name);
        m_difficultyTitle.SetTextById("CampaignBriefingWindow_DiffLevel");
        m_starsTitle.SetTextById("CampaignBriefingWindow_StarCondition");
        for (int i = 0; i < m_starConditions.Count; i++)
        {
            m_starConditions[i].text = StarsConditionData.GetStarDescription(Description.StarsCondition, i);
            // Lit whether or not the star was earned: these mark the conditions. What was earned
            // is shown by ShowStars.
            m_starsActive[i].SetActive(true);
        }

        ShowRetries(m_hardRetries, MissionDifficulty.Hard);
        ShowRetries(m_veteranRetries, MissionDifficulty.Veteran);
    }

    /// <summary>
    /// Shows the retries left beside the most there can be. Both higher difficulties share this
    /// text, each with its own numbers.
    /// </summary>
    private void ShowRetries(UILabel label, MissionDifficulty difficulty) => label.SetTextById(
        "CampaignBriefingWindow_HardRetries",
        Me.GetMissionStats(Mission).GetStats(difficulty).Retries,
        MissionStats.MaxRetries(difficulty));

    private void ShowStars(List<SceneObject> stars, MissionDifficulty difficulty)
    {
        // Stars fill from the left: 2 of three light 0 and 1. Unlike the conditions, each row
        // shows its own difficulty, whichever is chosen.
        for (int i = 0; i < stars.Count; i++)
            stars[i].SetActive(i < Me.GetMissionStars(Mission, difficulty));
    }

    /// <summary>What the briefing is about.</summary>
    public sealed class Context
    {
        public MissionData? Mission { get; private init; }
        /// <summary>
        /// Not set by CreateMission, so it starts at the enum's zero value. An opener may assign it
        /// before showing the page; later OnSwitch does.
        /// </summary>
        public MissionDifficulty MissionDifficulty { get; set; }

        public static Context CreateMission(MissionData mission) => new() { Mission = mission };
    }
}
