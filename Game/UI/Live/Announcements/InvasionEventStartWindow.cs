/*
 * Introduces the running invasion from its current config: name, description and one card for each
 * regular reward. The same update runs on filling and at each day start while the window listens,
 * because the cards compare their own day with DaysSinceStart. That value counts whole elapsed
 * days, so 1 day and 23 hours gives 1.
 */
namespace Game.UI;

/// <summary>Introduces an invasion, and the rewards that its days open.</summary>
public sealed class InvasionEventStartWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    // The server mails the rewards by itself, so there is nothing to count here.
    private const int SHOWN_KILLS = 0, SHOWN_GOAL = 6, SHOWN_REWARD = 1;

    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private UILabel m_eventName = null!, m_eventDesc = null!, m_pirateKillProgress = null!, m_rewardName = null!;
    [Serialize] private List<InvasionRegularRewardWidget> m_rewardWidgets = [];

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    /// <summary>The whole days since an invasion began; null while none runs.</summary>
    internal static int? DaysSinceStart =>
        GameplayEvents.GetActiveEvents(EventType.Invasion, EventActivity.Invasion).FirstOrDefault() is { } running
            ? (TimeManager.CurrentDateTime - running.StartDay).Days
            : null;

    public void UpdateContent()
    {
        // Without a current config the labels and cards keep what they had.
        if (InvasionEventHelper.CurrentConfig is not { } config)
            return;

        m_eventName.text = config.Name.GetStringForCurrentLanguage();
        m_eventDesc.text = config.Description.GetStringForCurrentLanguage();
        UIHelper.InitWidgets(m_rewardWidgets, config.RegularRewards.Count, (i, card) => card.UpdateContent(config.RegularRewards[i]));
        // The progress line is filled from constants, so it reads 0 of 6 whatever the player has
        // done.
        m_pirateKillProgress.SetTextById("InvasionEventWindow_Exp", SHOWN_KILLS, SHOWN_GOAL);
        m_rewardName.SetTextById("InvasionEventWindow_RewardName", SHOWN_REWARD);
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
    }

    /// <summary>
    /// Subscribing and unsubscribing are handed over as a pair; both must name the same method, or
    /// the handler would stay on the static timer event.
    /// </summary>
    protected override void OnShow() =>
        Listen(() => DailyLogicTimer.OnDayStart += UpdateContent, () => DailyLogicTimer.OnDayStart -= UpdateContent);

    protected override void OnFill() => UpdateContent();

    [Sample]
    private static void SecondDay(InvasionEventStartWindow window)
    {
        SampleEvents.BindTo(window);
        int config = GeneralData.Current.Invasion.Configs.FirstOrDefault()?.Id ?? -1;
        GameplayEvent e = SampleEvents.Run($",\"config_id\":\"{config}\"", EventActivity.Invasion);
        e.Type = EventType.Invasion;
        // 2 * 86,400 = 172,800 seconds, which puts the start two days earlier.
        e.StartUnixTime -= 2 * 86_400;
        // The longer duration makes up for the days taken from the start.
        e.DurationMin *= 5;
    }
}
