/*
 * Shows the rewards of a victory and below them either the attackers or, after a challenge, how
 * its ships and the player have grown. The growth is measured against the units, level and
 * experience that Challenge kept from before the battle.
 */
namespace Game.UI;

/// <summary>The victory over pirates, a dreadnought or a challenge.</summary>
public sealed class VictoryDebriefingWindow_Default : DebriefingWindow
{
    private const float GROWTH_DELAY = 1;

    /// <summary>
    /// Must be set before the page is filled; otherwise the experience counts as 0.
    /// </summary>
    public bool ShowPlayerExperienceReward { get; set; }

    protected override void Fill()
    {
        int experience = ShowPlayerExperienceReward ? BattleResult?.Reward?.PlayerExperience ?? 0 : 0;
        // The experience is added even at 0, as RewardRow leaves out packs without a count.
        ShowRewards([.. RewardItems, new ItemPack(CurrencyStorage.Const.TeamExpId_Tooltip, experience)]);
        if (BattleResult?.BattleType != BattleType.Challenge || PlayerData.WorkingCopy is not { } player)
        {
            ShowAttackers();
            return;
        }

        ShowGrowth(player.HeroCollection.GetHeroesForChallengeDeck(Challenge.Instance.LastChallengeId),
            Challenge.Instance.PlayerUnitsBeforeBattle, GROWTH_DELAY);
        // The rise in level plays only on the first visit, not on the way back from the
        // statistics.
        if (!IsSeenAgain)
            m_playerProfileWidget?.PlayUpgrade(withDelay: false, Challenge.Instance.LevelBeforeBattle, Challenge.Instance.ExpBeforeBattle);
    }

    [Sample]
    private static void Pirates(VictoryDebriefingWindow_Default window)
    {
        window.BattleResult = SampleBattles.Result(BattleType.Space);
        window.ShowPlayerExperienceReward = true;
    }
}
