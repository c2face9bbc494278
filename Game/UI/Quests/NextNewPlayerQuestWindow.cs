/*
 * Shows a timer that runs down to a moment fetched when the window is shown. OnShow stores that
 * moment, OnFill writes the text, and OnWindowUpdate writes it again at each strike of the clock,
 * then closes the window once the moment has come.
 */
namespace Game.UI;

/// <summary>Counts down to the newcomer's next quest.</summary>
public sealed class NextNewPlayerQuestWindow : Window
{
    [Serialize] private UILabel m_message = null!;
    [Serialize] private UIButton2 m_okButton = null!;

    private SecondClock m_clock;

    /// <summary>When the quest opens that the player waits for; -1 for none.</summary>
    private int m_opening;

    public void UpdateContent()
    {
        int left = Math.Max(0, m_opening - TimeManager.CurrentTimeGMT0);
        m_message.SetTextById("NextNewPlayerQuestWindow_Text", TimeFormatter.GetTimerString(left));
    }

    protected override void OnInit()
    {
        m_okButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_okButton);
        BindInputEvent(InputEvent.Next, m_okButton);
    }

    protected override void OnShow() => m_opening = UIHelper.GetNextNewPlayersQuestTimer();

    protected override void OnFill() => UpdateContent();

    protected override void OnWindowUpdate()
    {
        if (!m_clock.HasStruck())
            return;

        UpdateContent();
        // A stored -1 lies before any current time, so without the first test a window with
        // nothing to wait for would close at the first strike. It stays open at zero instead.
        if (m_opening != -1 && m_opening <= TimeManager.CurrentTimeGMT0)
            Close();
    }
}
