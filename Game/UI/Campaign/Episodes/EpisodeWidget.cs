/*
 * Shows an episode's state on a card and sends the player to a mission from it. SetContent decides
 * whether the episode is available, draws its stars and stores a recommended mission for each
 * difficulty and for the side missions. The buttons read those missions when pressed: GoOn either
 * explains why there is nothing to fly to or passes the mission to FlyTo. What opening the card or
 * leaving the page means is up to the owner, through OnOpen and OnLeave.
 */
namespace Game.UI;

/// <summary>The card of an episode: its picture, what has been won there, and the ways to what comes next.</summary>
public sealed class EpisodeWidget : Form
{
    private static readonly Color s_lockedTint = new(180 / 255f, 180 / 255f, 180 / 255f);

    [Serialize] private UILabel m_name = null!;
    [Serialize] private Sprite m_sprite = null!;
    [Serialize] private UIButton2 m_openButton = null!;
    [Serialize] private UILabel m_normalProgress = null!, m_hardProgress = null!, m_veteranProgress = null!, m_sideProgress = null!;
    [Serialize] private SceneObject m_complete = null!, m_progress = null!, m_activeFrame = null!, m_lock = null!;
    [Serialize] private UISlicedProgressBar m_progressBar = null!;
    [Serialize] private UIButton2 m_normalButton = null!, m_hardButton = null!, m_veteranButton = null!, m_sideButton = null!;

    /// <summary>
    /// Null means that there is no mission to recommend. They are filled by SetContent and read by
    /// the button handlers.
    /// </summary>
    private MissionData? m_recomNormalMission, m_recomHardMission, m_recomVeteranMission, m_recomSideMission;

    public EpisodeData? Episode { get; private set; }
    /// <summary>
    /// Tells of the player's progress alone; an episode held back by its lock isn't closed in this
    /// sense.
    /// </summary>
    public bool IsClosed { get; private set; }
    public UIButton2 NormalButton => m_normalButton;
    public UIButton2 HardButton => m_hardButton;
    public UIButton2 VeteranButton => m_veteranButton;
    public UIButton2 SideButton => m_sideButton;
    public Action? OnOpen { get; set; }

    /// <summary>The ship is on its way, so the page is in the way.</summary>
    public Action? OnLeave { get; set; }

    private static PlayerData Me => PlayerData.Current;

    public void SetContent(EpisodeData episode)
    {
        Episode = episode;
        m_name.text = episode.Name;
        m_sprite.ShowIcon($"episodes-{episode.GetNumber()}");
        // Two gates are in play: the player must have reached the episode, and its lock must be
        // off. Failing either gives the grey card with the lock.
        IsClosed = !Me.IsEpisodeUnlocked(episode, MissionDifficulty.Normal);
        bool isAvailable = !IsClosed && Campaign.IsEpisodeLockDisabled(episode);
        (Saturate, Color) = isAvailable ? (1, Color.white) : (0, s_lockedTint);
        m_progress.SetActive(isAvailable);
        m_lock.SetActive(!isAvailable);
        m_activeFrame.SetActive(isAvailable && EpisodeMap.Instance?.EpisodeId == episode.Id);
        if (isAvailable)
        {
            ShowProgress(episode);
            Me.TryAndGetRecommendedMissions(
                episode, out m_recomNormalMission, out m_recomHardMission, out m_recomVeteranMission, out m_recomSideMission);
            return;
        }

        // A card can be filled again for another episode, so what ShowProgress sets must be put
        // back here.
        m_complete.SetActive(false);
        m_progressBar.SetValue(0);
    }

    protected override void OnInit()
    {
        // The delegate reads OnOpen at the press, so the owner may set it after this method has
        // run.
        m_openButton.OnAction = () => OnOpen?.Invoke();
        m_normalButton.OnAction = () => GoOn(m_recomNormalMission, MissionDifficulty.Normal);
        m_hardButton.OnAction = () => GoOn(m_recomHardMission, MissionDifficulty.Hard);
        m_veteranButton.OnAction = () => GoOn(m_recomVeteranMission, MissionDifficulty.Veteran);
        m_sideButton.OnAction = () =>
        {
            if (m_recomSideMission is null)
                Notice.Queue("EpisodesWindow_AllSideMissionsCompleted");
            else
                FlyTo(m_recomSideMission);
        };
    }

    private static void ShowCount(UILabel label, int count, int most) =>
        label.SetTextById("EpisodesWindow_StarCount", count, most);

    private void ShowProgress(EpisodeData episode)
    {
        int won = episode.GetNumberOfStarsForMainMissions(Me, out int normal, out int hard, out int veteran);
        // A side mission counts for one star at most, so the number of side missions is also their
        // full score.
        int side = episode.GetNumberOfStarsForSideMissions(Me), sides = episode.SideMissions.Count;
        // The full score for one difficulty; the bar below needs three times as much.
        int most = episode.MainMissionCount * MissionStats.s_maxStars;
        ShowCount(m_normalProgress, normal, most);
        ShowCount(m_hardProgress, hard, most);
        ShowCount(m_veteranProgress, veteran, most);
        ShowCount(m_sideProgress, side, sides);
        // The weakest of the three difficulties decides, together with the side missions.
        m_complete.SetActive(Math.Min(normal, Math.Min(hard, veteran)) >= most && side >= sides);
        // With most at 30 and 5 side missions the full score is 5 + 90 = 95, so 40 main stars and
        // 3 side stars fill 43 / 95, about 0.45. The cast keeps the division from being cut to a
        // whole number.
        m_progressBar.SetValue((float)(side + won) / (sides + 3 * most));
    }

    private void GoOn(MissionData? mission, MissionDifficulty difficulty)
    {
        if (mission is null)
        {
            // The first mission of an open episode is always there on Normal.
            if (difficulty != MissionDifficulty.Normal)
                Notice.Queue($"EpisodesWindow_{difficulty}NotUnlocked");
        }
        else if (Me.GetMissionStars(mission, difficulty) >= MissionStats.s_maxStars)
        {
            // A recommended mission that already has full stars is taken to mean that none is left
            // to improve on this difficulty.
            Notice.Queue($"EpisodesWindow_All{difficulty}MissionsCompleted");
        }
        else
        {
            // The lesson about hard missions begins on the normal page.
            Me.LastCampaignDiff = TutorialLogic.Current.IsStarted(TutorialType.HardMission) ? MissionDifficulty.Normal : difficulty;
            FlyTo(mission);
        }
    }

    private void FlyTo(MissionData mission)
    {
        // The page is told first, so that it can close before the ship sets off.
        OnLeave?.Invoke();
        EpisodeMap.TeleportToMission(mission, null);
    }
}
