/*
 * Lists the rewards of a crusade raid in one row per stage, together with their total. The opener
 * sets Rewards before the window is shown; OnShow only adds them up and displays them.
 */
namespace Game.UI;

/// <summary>What a raid through the crusade has brought, stage by stage.</summary>
public sealed class CrusadeRaidResultWindow : RaidResultWindowBase
{
    /// <summary>Of each stage, in order. They are paid already.</summary>
    public List<BattleReward> Rewards { get; set; } = [];

    protected override void OnShow()
    {
        m_title.SetTextById("DebriefingRaid_Title1");
        // The total gathers in a new reward, separate from the entries that fill the rows.
        var sum = new BattleReward();
        Rewards.ForEach(sum.AddReward);
        UIHelper.InitWidgets(m_raidResult, Rewards.Count, (i, row) => row.SetContent(i + 1, Rewards[i]));
        SetTotals(sum.Items);
        StartReveal(Rewards.Count);
    }

    [Sample, StaysOnBack] private static void Typical(CrusadeRaidResultWindow window) => window.Rewards = Sample(7);
    [Sample] private static void Single(CrusadeRaidResultWindow window) => window.Rewards = Sample(1);

    private static List<BattleReward> Sample(int stages)
    {
        CrusadeBase crusade = SampleModes.Crusade();
        List<BattleReward> rewards = [.. Enumerable.Range(0, stages).Select(crusade.GetStageReward)];
        // Paid here because the window expects rewards that have already been paid.
        rewards.ForEach(reward => reward.Pay(PlayerData.Current, fleet: []));
        return rewards;
    }
}
