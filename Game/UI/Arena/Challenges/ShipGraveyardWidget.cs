/*
 * Shows a wreck in one of two modes, fixed for each card by m_readOnlyMode. An active card counts
 * down the time left today and enables its start button until then, while an inactive one takes a
 * date through SetTime. OnUpdate refreshes the countdown about once a second, and TimeIsOver
 * carries the result to the window that owns the card.
 */
using System.Globalization;
using System.Text;

namespace Game.UI;

/// <summary>A wreck: today's with its countdown and the way to it, or one of another day with its date.</summary>
public sealed class ShipGraveyardWidget : Form
{
    private const int LAST_MINUTES = 5;

    /// <summary>
    /// One buffer serves all the cards, so it must be cleared before each use.
    /// </summary>
    private static readonly StringBuilder s_timer = new();

    /// <summary>
    /// The default is neither mode, so a card whose mode was never set is reported in OnInit.
    /// </summary>
    [Serialize] private Mode m_readOnlyMode = (Mode)(-1);
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UILabel? m_timer, m_dateDay, m_dateFull;
    [Serialize] private Sprite m_shipIcon = null!;
    [Serialize] private UIButton2? m_startButton;

    private double m_lastTimeLeftUpdate;

    public enum Mode { Active = 0, Inactive = 1 }

    public ChallengeProgress? Progress { get; private set; }
    public bool TimeIsOver { get; private set; }
    public Action? OnClickHandler { get; set; }
    public bool IsActive => m_readOnlyMode == Mode.Active;

    public void SetContent(ChallengeProgress? progress)
    {
        Progress = progress;
        TimeIsOver = false;
        if (progress?.Data is not { } wreck)
            return;

        m_shipIcon.ShowIcon(ArmyData.Get(wreck.ArmyOrMissionId)?.Icon);
        m_name.text = wreck.Name.GetStringForCurrentLanguage();
        if (IsActive)
            UpdateTimeLeft();
    }

    public void SetTime(DateTime date)
    {
        if (m_readOnlyMode != Mode.Inactive)
            return;

        m_dateDay?.SetTextById($"DayOfWeek_{date.DayOfWeek}");
        m_dateFull?.text = date.ToString("yyyy/MM/dd", CultureInfo.InvariantCulture);
    }

    public void UpdateTimeLeft()
    {
        // Noted before the checks, so that a call that returns early also waits a second before
        // the next attempt.
        m_lastTimeLeftUpdate = Time.real;
        if (!IsActive || Progress is null || !TimeManager.IsCorrect)
            return;

        // The countdown follows a limit built for the weekday on which the current game day began,
        // not the limit of the wreck itself.
        var today = new WeeklyTimeLimits { timeLimits = { [TimeManager.CurrentDayStart.DayOfWeek] = new DailyTimeLimits() } };
        TimeSpan left = today.GetTimeLeft(TimeManager.CurrentTime);
        TimeIsOver = left == TimeSpan.Zero;
        m_startButton?.isEnabled = !TimeIsOver;
        // Zero means that the time is over and MaxValue that there is no end; neither has a
        // countdown to show, so the timer's parent is hidden.
        m_timer?.transform.parent!.obj.SetActive(left > TimeSpan.Zero && left < TimeSpan.MaxValue);
        if (TimeIsOver || left == TimeSpan.MaxValue)
            return;

        // Days are folded into the hours: 1 day, 2 hours, 3 minutes and 4 seconds read 26:03:04.
        s_timer.Clear().Append(CultureInfo.InvariantCulture, $"{left.Days * 24 + left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}");
        m_timer?.text = s_timer.ToString();
        m_timer?.color = left.TotalMinutes < LAST_MINUTES ? Color.red : Color.white;
    }

    public void OnStartButton() => OnClickHandler?.Invoke();

    protected override void OnInit()
    {
        if (m_readOnlyMode == Mode.Active)
            m_startButton!.OnAction += OnStartButton;
        else if (m_readOnlyMode != Mode.Inactive)
            KzLog.Error($"Invalid mode: {m_readOnlyMode}");
    }

    protected override void OnUpdate()
    {
        if (Time.real - m_lastTimeLeftUpdate > 1)
            UpdateTimeLeft();
    }
}
