/*
 * Shows one kind of space object as either a count or a countdown, and turns a tap into a flight
 * or a notice. SetContent takes the data and fixes the moment of the next spawn; while the widget
 * is enabled, CountDown works out the time left from that moment on each tick. When it runs out,
 * the widget redraws itself and asks the parent ObjectsCounterPanel for new data.
 */
namespace Game.UI;

/// <summary>How many things of a kind are there, or when the next one comes. A tap flies to the nearest, if there is one.</summary>
public sealed class ObjectsCounterWidget : Form
{
    private static readonly Color s_waiting = new(0.75f, 0.75f, 0.75f, 1);

    [Serialize] private Sprite m_sprite = null!;
    [Serialize] private UILabel m_counterLabel = null!, m_timerLabel = null!;
    [Serialize] private UIButton2 m_button = null!;

    private CounterData m_currentData;

    /// <summary>When the next thing comes. Counted down from the clock, the time left also holds after the clock has jumped.</summary>
    private int m_nextSpawnTime;

    public string Icon { get; private set; } = "";

    private bool IsWaiting => m_currentData is { SecondsTillNextSpawn: >= 1, CurrentCount: 0 };

    public void SetContent(CounterData data)
    {
        m_currentData = data;
        Icon = data.SpriteName;
        // With 90 seconds left at clock 1000 this is 1090. A tick at 1060 then finds 30 left, and
        // one at 1200 finds 0, not -110.
        m_nextSpawnTime = TimeManager.CurrentTimeGMT0 + data.SecondsTillNextSpawn;
        m_timerLabel.obj.SetActive(IsWaiting);
        m_counterLabel.obj.SetActive(!IsWaiting);
        m_counterLabel.text = Figures.Grouped(data.CurrentCount);
        m_sprite.ShowIcon(Icon);
        Color = IsWaiting ? s_waiting : Color.white;
        ShowTime();
    }

    protected override void OnInit() => m_button.OnAction = () =>
    {
        if (GameCore.Instance?.GameState == GameState.SpaceAdventure01)
            return;

        if (m_currentData.CurrentCount != 0)
            SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(m_currentData.EpisodeSceneName, Icon);
        else if (IsWaiting)
            Notice.Queue($"ObjectsCounterWidget_{m_currentData.CounterType}_Next", m_timerLabel.text);
        else
            Notice.Queue($"ObjectsCounterWidget_{m_currentData.CounterType}");
    };

    protected override void OnEnabled() => Listen(() => DailyLogicTimer.TickGMT0 += CountDown, () => DailyLogicTimer.TickGMT0 -= CountDown);

    private void ShowTime() => m_timerLabel.text = TimeFormatter.GetTimerString(m_currentData.SecondsTillNextSpawn);

    private void CountDown(int secondsLeft)
    {
        // Ends the countdown after its zero has been handled, so the panel is asked once, not on
        // each later tick.
        if (m_currentData.SecondsTillNextSpawn <= 0)
            return;

        m_currentData = m_currentData with { SecondsTillNextSpawn = Math.Max(m_nextSpawnTime - TimeManager.CurrentTimeGMT0, 0) };
        if (m_currentData.SecondsTillNextSpawn > 0)
        {
            if (m_timerLabel.obj.active)
                ShowTime();
            return;
        }

        // The seconds are now 0, so IsWaiting is false and the count replaces the timer until the
        // panel delivers new data.
        SetContent(m_currentData);
        InParents<ObjectsCounterPanel>()?.UpdateCounterWidgets();
    }
}
