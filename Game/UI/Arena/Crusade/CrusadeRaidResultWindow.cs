namespace Game.UI;

/// <summary>What a raid through the crusade has brought: a row for each stage, and then what the player now holds.</summary>
public sealed class CrusadeRaidResultWindow : Window
{
    private const float BETWEEN_TOTALS = 0.1f, SCROLL_SECONDS = 0.2f;

    [Serialize] private UILabel m_title = null!;
    [Serialize] private List<RaidResultWidget> m_raidResult = [];
    [Serialize] private UIScrollView m_scroll = null!, m_totalScroll = null!;
    [Serialize] private List<RaidResultItemWidget> m_totalItems = [];
    [Serialize] private UIButton2 m_nextButton = null!;

    /// <summary>The pause between two rows.</summary>
    [Serialize] private float m_popDelay = 0.8f;

    private bool m_handleTap, m_skipAnimationTrigger;

    /// <summary>Of each stage, in order. They are paid already.</summary>
    public List<BattleReward> Rewards { get; set; } = [];

    protected override void OnInit()
    {
        m_nextButton.OnAction = () =>
        {
            if (m_handleTap)
                Close();
            else
                m_skipAnimationTrigger = true;
        };
        BindInputEvent(InputEvent.ButtonBack, m_nextButton);
    }

    protected override void OnShow()
    {
        (m_handleTap, m_skipAnimationTrigger) = (true, false);
        m_title.text = TextStorage.GetText("DebriefingRaid_Title1");
        var sum = new BattleReward();
        Rewards.ForEach(sum.AddReward);
        UIHelper.InitWidgets(m_raidResult, Rewards.Count, (i, row) => row.SetContent(i + 1, Rewards[i]));
        UIHelper.InitWidgets(m_totalItems, sum.Items.Count, (i, card) =>
            card.SetContent(sum.Items[i].Id, PlayerData.Current.Inventory.GetCount(sum.Items[i].Id)));
        ApplyTables();
        m_totalScroll.RecalculateBounds();
        m_totalScroll.ResetPosition();
        StopRoutines();
        StartRoutine(Reveal());
    }

    protected override void OnHide() => StopRoutines();

    [Sample, StaysOnBack] private static void Typical(CrusadeRaidResultWindow window) => window.Rewards = Sample(7);
    [Sample] private static void Single(CrusadeRaidResultWindow window) => window.Rewards = Sample(1);

    private static List<BattleReward> Sample(int stages)
    {
        CrusadeBase crusade = SampleModes.Crusade();
        List<BattleReward> rewards = [.. Enumerable.Range(0, stages).Select(crusade.GetStageReward)];
        rewards.ForEach(reward => reward.Pay(PlayerData.Current, fleet: []));
        return rewards;
    }

    private IEnumerator Reveal()
    {
        m_handleTap = false;
        List<RaidResultItemWidget> totals = m_totalItems.FindAll(card => card.obj.activeSelf);
        totals.ForEach(card => card.SampleAnimation(Event.Custom1, SampleMethod.FirstFrame));
        m_raidResult.ForEach(row => row.obj.SetActive(false));
        Event entrance = Rewards.Count == 1 ? Event.Custom1 : Event.Custom2;
        for (int i = 0; i < Rewards.Count && !m_skipAnimationTrigger; i++)
        {
            m_raidResult[i].obj.SetActive(true);
            ShowEnd(i == 0);
            m_raidResult[i].PlayAnimation(i == 0 ? Event.Custom1 : entrance);
            for (double end = Time.real + m_popDelay; Rewards.Count > 1 && Time.real < end && !m_skipAnimationTrigger;)
                yield return null;
        }

        bool isSkipping = m_skipAnimationTrigger;
        if (isSkipping)
        {
            foreach (RaidResultWidget row in m_raidResult.Take(Rewards.Count))
            {
                row.obj.SetActive(true);
                row.SampleAnimation(Event.Custom1, SampleMethod.LastFrame);
            }
        }

        ShowEnd(isFirst: false);
        foreach (RaidResultItemWidget card in totals)
        {
            if (isSkipping)
            {
                card.SampleAnimation(entrance, SampleMethod.LastFrame);
                continue;
            }

            card.PlayAnimation(entrance);
            yield return Wait.RealSeconds(BETWEEN_TOTALS);
        }

        (m_handleTap, m_skipAnimationTrigger) = (true, false);
    }

    private void ShowEnd(bool isFirst)
    {
        ApplyTables();
        m_scroll.RecalculateBounds();
        if (isFirst)
            m_scroll.ResetPosition();
        else if (m_scroll.canMoveY)
            m_scroll.SetDragAmount(0, 1, seconds: SCROLL_SECONDS);
    }
}
