namespace Game.UI;

/// <summary>
/// Base of the windows that show what a raid has brought: a row for each fight, and the whole haul of each thing.
/// The rows come one after the other; the button that goes on shows the rest at once.
/// </summary>
public abstract class RaidResultWindowBase : Window
{
    private const float BETWEEN_TOTALS = 0.1f, SCROLL_SECONDS = 0.2f;

    [Serialize] protected UILabel m_title = null!;
    [Serialize] protected List<RaidResultWidget> m_raidResult = [];
    [Serialize] private List<RaidResultItemWidget> m_totalItems = [];
    [Serialize] private ScrollView m_scroll = null!, m_totalScroll = null!;
    [Serialize, GameTag(Tag_UIForm.RaidResult_NextButton)] private UIButton2 m_nextButton = null!;

    /// <summary>The pause between two rows.</summary>
    [Serialize] private float m_popDelay = 0.8f;

    private bool m_skipAnimationTrigger;

    /// <summary>Everything is there, and the buttons do what they say.</summary>
    protected bool m_handleTap;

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

    /// <summary>What has been seen to come needn't come again.</summary>
    protected override Action? GetChoice() => m_handleTap ? () => m_skipAnimationTrigger = true : null;

    protected override void OnHide() => StopRoutines();

    protected void SetTotals(IReadOnlyList<SecureItemPack> items) =>
        UIHelper.InitWidgets(m_totalItems, items.Count, (i, card) => card.SetContent(items[i]));

    /// <summary>Lets the rows and totals come that have been filled.</summary>
    protected void StartReveal(int rows)
    {
        m_handleTap = false;
        m_skipAnimationTrigger = false;
        ApplyTables();
        m_totalScroll.RecalculateBounds();
        m_totalScroll.ResetPosition();
        StopRoutines();
        StartRoutine(Reveal(rows));
    }

    /// <summary>All rows are there. What belongs below them may come in the same way.</summary>
    protected virtual void OnRowsShown(Event entrance)
    {
    }

    protected virtual void OnRevealed()
    {
    }

    private IEnumerator Reveal(int rows)
    {
        List<RaidResultItemWidget> totals = m_totalItems.FindAll(card => card.obj.activeSelf);
        totals.ForEach(card => card.SampleAnimation(Event.Custom1, SampleMethod.FirstFrame));
        m_raidResult.ForEach(row => row.obj.SetActive(false));
        Event entrance = rows == 1 ? Event.Custom1 : Event.Custom2;
        for (int i = 0; i < rows && !m_skipAnimationTrigger; i++)
        {
            m_raidResult[i].obj.SetActive(true);
            ShowEnd(isFirst: i == 0);
            m_raidResult[i].PlayAnimation(i == 0 ? Event.Custom1 : entrance);
            for (double end = Time.real + m_popDelay; rows > 1 && Time.real < end && !m_skipAnimationTrigger;)
                yield return null;
        }

        bool isSkipping = m_skipAnimationTrigger;
        foreach (RaidResultWidget row in m_raidResult.Take(isSkipping ? rows : 0))
        {
            row.obj.SetActive(true);
            row.SampleAnimation(Event.Custom1, SampleMethod.LastFrame);
        }

        OnRowsShown(entrance);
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

        m_handleTap = true;
        OnRevealed();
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
