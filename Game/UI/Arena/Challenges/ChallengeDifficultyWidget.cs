/*
 * Fills the card of one difficulty and leads from it to the briefing. SetContent stores the
 * challenge and the difficulty, and the click handler made in OnInit reads them at the moment of
 * the click, so a new SetContent also redirects the buttons. SetNext then chooses which of the two
 * buttons is visible; both run the same handler. That handler checks the level again and either
 * shows the refusal or pushes the briefing.
 */
namespace Game.UI;

/// <summary>One difficulty of a challenge: what it asks, what was won there, and what it pays.</summary>
public sealed class ChallengeDifficultyWidget : Form
{
    private const int FREE_TROPHIES = 3;

    [Serialize] private SceneObject m_lockedMark = null!, m_starsPanel = null!;
    [Serialize] private UILabel m_minLevel = null!;
    [Serialize] private List<SceneObject> m_stars = [];
    [Serialize] private List<ChallengeRewardItemWidget> m_rewards = [];

    /// <summary>The same way, twice: only the difficulty that comes next has the page's main button.</summary>
    [Serialize] private UIButton2 m_nextButton = null!, m_mainButton = null!;

    /// <summary>The light behind the emblem and around the card of the one that comes next.</summary>
    [Serialize] private SceneObject m_next = null!, m_nextFrame = null!;
    [Serialize] private Color m_tooHighColor;
    [Serialize] private Sprite m_diffIcon = null!, m_frame = null!;

    /// <summary>For a raid that is started from the card.</summary>
    private Action? m_onRaided;

    public ChallengeProgress Challenge { get; private set; } = null!;
    public ChallengeDifficulty Difficulty { get; private set; }

    public void SetContent(ChallengeProgress progress, ChallengeDifficulty difficulty, Action? onRaided)
    {
        Challenge = progress;
        Difficulty = difficulty;
        m_onRaided = onRaided;
        if (progress.GetDescription(difficulty) is not { } description)
            return;

        bool isHighEnough = PlayerData.Current.Level >= description.RequiredLevel;
        m_minLevel.obj.SetActive(!isHighEnough);
        m_minLevel.SetTextById("ChallengeWindow_MinLevel", description.RequiredLevel);
        m_starsPanel.SetActive(isHighEnough);
        for (int i = 0; i < m_stars.Count; i++)
            m_stars[i].SetActive(i < progress.GetStarsByDifficulty(difficulty));
        // Only a lack of tries disables the buttons. A level that is too low leaves them enabled,
        // so that a click can still tell which level is required.
        m_nextButton.isEnabled = m_mainButton.isEnabled = progress.Retries > 0;
        m_lockedMark.SetActive(false);
        // The enum value counts from zero and the icon names from one, with two digits: value 0
        // gives star_01_420x420.
        m_diffIcon.ShowIcon($"star_{(int)difficulty + 1:00}_420x420");
        m_diffIcon.color = isHighEnough ? Color.white : m_tooHighColor;
        m_frame.color = PlexiText.ParseColor(description.FrameColor, 0);
        ShowRewards(MissionRewards.GetDrops(description));
        ApplyAligners();
    }

    /// <summary>
    /// Hands over the handler itself and not a press of the button, so it also works on the card
    /// where SetNext has hidden m_nextButton, and the level check still runs.
    /// </summary>
    public void ShowRaidNotAvailableDialog() => MissionWays.Ask(
        "BriefingWindow_RaidNotAvailable", "BriefingWindow_RaidPlayMissionIfNotAvailable", () => m_nextButton.OnAction?.Invoke());

    public void SetNext(bool isNext)
    {
        m_next.SetActive(isNext);
        m_nextFrame.SetActive(isNext);
        m_mainButton.obj.SetActive(isNext);
        m_nextButton.obj.SetActive(!isNext);
    }

    protected override void OnInit() => m_nextButton.OnAction = m_mainButton.OnAction = () =>
    {
        if (Challenge.Data is not { } challenge || Challenge.GetDescription(Difficulty) is not { } description)
            return;

        if (PlayerData.Current.Level < description.RequiredLevel)
            UIHelper.ShowLowPlayerLevelDialog(description.RequiredLevel);
        else
            WindowStack.Instance?.Push<BriefingWindow>(
                window => window.CurrentContext = BriefingWindow.Context.CreateChallenge(challenge, Difficulty));
    };

    private void ShowRewards(List<ItemDropData> trophies)
    {
        CampaignConfig config = GeneralData.Current.CampaignConfig;
        // The places of the trophies decide their VIP levels: the first three get 0, which hides
        // the VIP label, and the fourth and fifth take theirs from the config. The length of this
        // array also caps the cards, so of seven trophies the first five are shown.
        int[] vipLevels = [.. Enumerable.Repeat(0, FREE_TROPHIES), config.FourthTrophyVip, config.FifthTrophyVip];
        UIHelper.InitWidgets(m_rewards, Math.Min(trophies.Count, vipLevels.Length), (i, card) =>
        {
            card.SetContent(new ItemPack(trophies[i].ItemId, trophies[i].MinCount), vipLevels[i]);
            card.ShowCount(trophies[i].MinCount, trophies[i].MaxCount);
        });
    }
}
