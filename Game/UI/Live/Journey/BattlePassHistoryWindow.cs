/*
 * Shows the current season's name, story and history rewards, and pays those rewards on request.
 * OnShow looks the season up, hands its texts and rewards to the base window and keeps the season
 * for ClaimRewards. Whether the reward has been received is read from BattlepassState, not from
 * the window.
 */
namespace Game.UI;

/// <summary>The story of the season, and a reward for reading it.</summary>
public sealed class BattlePassHistoryWindow : HistoryWindowBase
{
    private static readonly Dictionary<BattlepassSeasonType, string> s_bannerNamesBySeason = new()
    {
        [BattlepassSeasonType.Type1] = "history_bp_background",
        [BattlepassSeasonType.Type2] = "history_bp16_background",
    };

    [Serialize] private UITexture _bannerSprite = null!;

    private BattlepassSeason? m_currentSeason;

    public override bool IsRewardRecieved
    {
        get => BattlepassState.Instance.IsHistoryRewardReceived;
        set => BattlepassState.Instance.IsHistoryRewardReceived = value;
    }

    public override void ClaimRewards()
    {
        // The window may stay open past a change of season, so the season it was opened with must
        // still be the current one; otherwise its rewards would be marked against another season's
        // record.
        if (IsRewardRecieved || m_currentSeason is not { } season || season.Id != BattlepassState.Instance.CurrentSeasonId)
            return;

        BattlepassState.Instance.MarkHistoryRewardReceived();
        Pay(season.HistoryRewards);
        UpdateInterface();
        EventManager.SendBattlePassHistoryRewardReceived(BattlepassState.Instance, (int)Time.real - OpenTime);
    }

    protected override void OnShow()
    {
        m_currentSeason = BattlepassState.Data.CurrentSeason;
        if (m_currentSeason is not { } season)
            return;

        // A season type without an entry gives a null texture name, not an exception.
        _bannerSprite.textureName = s_bannerNamesBySeason.GetValueOrDefault(season.SeasonType);
        Title = season.SeasonName.GetStringForCurrentLanguage();
        Description = season.SeasonDescription.GetStringForCurrentLanguage();
        Rewards = [.. season.HistoryRewards];
        EventManager.SendBattlePassHistoryOpen(BattlepassState.Instance);
        base.OnShow();
    }

    [Sample]
    private static void Unread(BattlePassHistoryWindow window) => SampleJourney.Prepare(level: 12, hasElitePass: false);
}
