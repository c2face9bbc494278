/*
 * Shows how much the player's own mine holds and lets the player collect it or buy a better rate.
 * OnShow looks the mine up by MineId and keeps it for the whole showing. UpdateContent then draws
 * everything, while SetResource redraws only the stored amount after a collection or a timer. The
 * window closes when the mine is missing, captured or no longer valid.
 */
namespace Game.UI;

/// <summary>What the player's mine has dug, and the way to collect it.</summary>
public sealed class MineResourceWindow : Window
{
    [Serialize] private UIButton2 m_closeButton = null!, m_rulesButton = null!, m_collectButton = null!;
    [Serialize] private ItemWidget m_item = null!, m_itemSmall = null!;
    [Serialize] private UILabel m_resourceValue = null!;
    [Serialize] private UISlicedProgressBar m_resourceBar = null!;
    [Serialize] private MineBuffWidget m_buffWidget = null!;

    private MineState? m_mineState;

    /// <summary>The episode whose mine it is.</summary>
    public int MineId { get; set; } = -1;

    /// <summary>Collects what the mine has dug, and shows it.</summary>
    internal static bool Collect(MineState mine)
    {
        // Read before collecting, because the reward display needs what was there beforehand. A
        // refused collection shows nothing and returns false, so callers skip their refresh.
        SecureItemPack? stored = mine.Stored;
        if (!mine.CollectResource(isMail: false))
            return false;

        PaidRewards.Show([stored!]);
        return true;
    }

    public void UpdateContent()
    {
        if (m_mineState is not { MineData: { } data } mine)
            return;

        m_item.SetContent(data.ItemId, (int)mine.GetRateWithBuff());
        m_itemSmall.SetContent(data.ItemId, (int)mine.GetRateWithBuff());
        m_buffWidget.SetContent(data.RateBuff, mine.RateBuff);
        SetResource(mine);
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        m_rulesButton.OnAction = MineBriefingWindow.ShowRules;
        m_buffWidget.OnBuy = () => MineBriefingWindow.OfferBuff(ArenaBuffWindow.Mode.Mine_Rate, m_mineState, UpdateContent);
        m_collectButton.OnAction = () =>
        {
            if (m_mineState is { } mine && Collect(mine))
                SetResource(mine);
        };
    }

    protected override void OnShow()
    {
        m_mineState = PlayerData.Current.Mines.GetState(MineId);
        if (m_mineState is null)
            return;

        UpdateContent();
        TimerHandlersManager timers = TimerManager.Handlers;
        // Both sources lead to the same handler, which tells the mine's timers apart by id.
        foreach (Source source in new[] { Source.Mine_Atk, Source.Mine_Res })
            Listen(() => timers.AppendCompletedHandlerToBack(source, OnTimer), () => timers.RemoveCompletedHandler(source, OnTimer));
        Listen(() => MineStates.OnStateRemoved += OnRemoved, () => MineStates.OnStateRemoved -= OnRemoved);
    }

    protected override void OnAfterShow()
    {
        // Closing waits until the window has been shown; OnShow only returns early.
        if (m_mineState is null)
            Close();
    }

    [Sample]
    private static void Typical(MineResourceWindow window) => window.MineId = MineBriefingWindow.AddSample(isOwned: true).EpisodeId;

    private void SetResource(MineState mine)
    {
        // Only whole units count: 81.7 with a cap of 100 reads 81 / 100 and fills 0.81 of the bar,
        // and 0.7 leaves the collect button off. A cap of zero gives an empty bar instead of a
        // division by zero.
        int stored = (int)mine.ResourceValue;
        int cap = mine.MineData?.Cap ?? 0;
        m_resourceValue.text = Figures.Text($"{stored} / {cap}");
        m_resourceBar.SetValue(cap > 0 ? (float)stored / cap : 0);
        m_collectButton.isEnabled = stored > 0;
    }

    /// <summary>Somebody has taken the mine back, or it has dug some more.</summary>
    private void OnTimer(CompletedTimerData data)
    {
        // Timers of other mines arrive here too and match neither id.
        if (data.id == m_mineState?.CaptureTimerId)
            Close();
        else if (data.id == m_mineState?.ResourceTimerId)
            SetResource(m_mineState);
    }

    private void OnRemoved(int episodeId)
    {
        // The episode id is not compared: the kept mine's own validity decides, so removing
        // another mine leaves the window open.
        if (m_mineState is { IsValid: false })
            Close();
    }
}
