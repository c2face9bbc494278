/*
 * Shows one level's free and elite rewards and lets the player claim each of them. UpdateContent
 * stores the season, level and number, and Refresh derives what is visible from those and the
 * shared BattlepassState, with LevelMarks deciding what may be claimed. A press goes through Claim
 * and Pay, which change the record, and then OnClaimed tells listeners such as BattlepassWindow to
 * redraw. The card does not redraw itself after a claim.
 */
namespace Game.UI;

/// <summary>A level of the Journey: its free reward over its elite one.</summary>
public sealed class BattlepassLevelWidget : Form
{
    [Serialize] private UILabel m_levelNumberLabel = null!;
    [Serialize] private Sprite m_locked = null!, m_unlocked = null!, m_premiumUnlocked = null!, m_dividerLine = null!,
        m_dividerSquare = null!;
    [Serialize] private NotificationWidget? m_normalNotification, m_premiumNotification;
    [Serialize] private SceneObject m_currentLevelHighlight = null!, m_goldFxPrefab = null!, m_silverFxPrefab = null!;
    [Serialize] private BattlepassRewardWidget m_reward = null!, m_premiumReward = null!;
    [Serialize] private UIButton2 m_claimButton = null!, m_premiumClaimButton = null!;
    [Serialize] private Color m_dividerLockedColor, m_dividerColor;

    private BattlepassSeason? m_season;
    private BattlepassLevel m_level = new();
    private int m_levelNumber;

    /// <summary>Something has been claimed on any card.</summary>
    public static event Action? OnClaimed;

    private static BattlepassState State => BattlepassState.Instance;

    public void UpdateContent(BattlepassSeason season, BattlepassLevel level, int levelNumber)
    {
        m_season = season;
        m_level = level;
        m_levelNumber = levelNumber;
        Refresh();
    }

    public void Refresh()
    {
        BattlepassState state = State;
        bool isReached = state.Level >= m_levelNumber;
        var free = LevelMarks.Of(state, m_levelNumber, m_level.FreeReward, state.IsClaimed(m_levelNumber), isOpen: true);
        // An elite reward that is reached but lacks the pass keeps full alpha and loses only its
        // button and tick; the lock sprite tells the rest.
        var elite =
            LevelMarks.Of(state, m_levelNumber, m_level.PremiumReward, state.IsPremiumClaimed(m_levelNumber), state.HasPremium);

        m_levelNumberLabel.SetTextById("BattlepassWindow_Level", m_levelNumber);
        // The last regular level goes without the highlight: in a season of 50 levels, a player at
        // level 49 sees it on card 49, but at level 50 card 50 has none.
        m_currentLevelHighlight.SetActive(state.Level == m_levelNumber && state.Level != m_season?.Levels.Count);
        m_dividerLine.color = m_dividerSquare.color = isReached ? m_dividerColor : m_dividerLockedColor;
        m_locked.obj.SetActive(!state.HasPremium);
        Show(m_reward, m_level.FreeReward, free, m_unlocked, m_claimButton, m_normalNotification, m_silverFxPrefab);
        Show(m_premiumReward, m_level.PremiumReward, elite, m_premiumUnlocked, m_premiumClaimButton, m_premiumNotification, m_goldFxPrefab);
    }

    /// <summary>
    /// Also serves the paragon card. The level is marked before the reward is paid, and one commit
    /// covers both before the pop-up is queued, so the pop-up only displays what has been paid.
    /// </summary>
    internal static void Pay(SecureItemPack reward, Action mark)
    {
        mark();
        GiftClaim.Pay([reward]);
        DataSync.CommitAll();
        ModalWindowManager.Instance.AddModalTask<NewItemWindow>(window =>
        {
            window.Items = [reward];
            window.TitleLocalizationKey = "Common_Reward";
            window.CanWatchAds = false;
        });
    }

    protected override void OnInit()
    {
        // The lambdas read the number and the level when pressed, so one binding stays right after
        // UpdateContent gives the card another level.
        m_claimButton.OnAction = () => Claim(State.IsClaimed(m_levelNumber), m_level.FreeReward, State.ClaimReward);
        m_premiumClaimButton.OnAction = () => Claim(State.IsPremiumClaimed(m_levelNumber), m_level.PremiumReward, State.ClaimPremiumReward);
    }

    private static void Show(
        BattlepassRewardWidget card, SecureItemPack reward, LevelMarks marks, Sprite tick, UIButton2 button, NotificationWidget? badge,
            SceneObject effect)
    {
        card.UpdateContent(reward);
        card.Alpha = marks.Alpha;
        tick.obj.SetActive(marks.IsTaken);
        button.obj.SetActive(marks.CanClaim);
        badge?.SetValue(marks.CanClaim ? 1 : 0);
        effect.SetActive(marks.CanClaim);
    }

    private void Claim(bool isClaimed, SecureItemPack reward, Action<int> mark)
    {
        // The card may be older than the season: its levels are not those of the record any more.
        if (isClaimed || m_season?.Id != State.CurrentSeasonId)
            return;

        Pay(reward, () => mark(m_levelNumber));
        OnClaimed?.Invoke();
    }
}
