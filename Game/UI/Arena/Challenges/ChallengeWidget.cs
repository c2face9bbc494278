/*
 * Draws a challenge as a card, with its tries while it is open or else the reason why it is
 * closed. SetContent looks at the level first and at the time second, and only a card closed by
 * time alone sets m_checkTimeLimit. CheckTimeLimit is meant to be called repeatedly: it runs
 * SetContent again while that flag is set or once an open time has ended. OnClick tests level and
 * time anew, since both may have changed after the card was drawn.
 */
using System.Globalization;

namespace Game.UI;

/// <summary>A challenge in the list: its tries, or why it is closed.</summary>
public sealed class ChallengeWidget : Form
{
    private static readonly Color s_active = new Color32(255, 255, 255, 255), s_inactive = new Color32(190, 190, 190, 255);

    [Serialize] private UILabel m_name = null!, m_restriction = null!, m_retries = null!;
    [Serialize] private Sprite? m_icon, m_filter;
    [Serialize] private UIButton2 m_button = null!;

    /// <summary>It says when it will open, so it must look again.</summary>
    private bool m_checkTimeLimit;

    public ChallengeProgress? Challenge { get; private set; }

    public Action? OnClickHandler { get; set; }

    private static int PlayerLevel => PlayerData.Current.Level;

    private BaseTimeLimit? TimeLimit => Challenge?.Data?.TimeLimit;
    /// <summary>
    /// The first difficulty speaks for the whole challenge. Without a description the level is 0,
    /// which locks nobody out.
    /// </summary>
    private int RequiredLevel => Challenge?.GetDescription(ChallengeDifficulty.Difficulty1)?.RequiredLevel ?? 0;

    public void SetContent(ChallengeProgress? progress)
    {
        Challenge = progress;
        m_checkTimeLimit = false;
        if (progress?.Data is not { } data)
            return;

        m_name.text = data.Name.GetStringForCurrentLanguage();
        m_icon?.ShowIcon(data.Icon);
        m_filter?.ShowIcon(ChallengeMark.Of(data));
        bool isHighEnough = PlayerLevel >= RequiredLevel, isOpen = isHighEnough && data.TimeLimit.IsSuitable(TimeManager.CurrentTime);
        m_retries.obj.SetActive(isOpen);
        m_restriction.obj.SetActive(!isOpen);
        m_retries.SetTextById("ChallengeWindow_RetriesLeft_Param", progress.Retries, Game.Modes.Challenge.Storage.MaxRetries);
        if (!isHighEnough)
            m_restriction.SetTextById("ChallengeWindow_MinLevel", RequiredLevel);
        else if (!isOpen)
            SetTimeRestriction();
        // A card locked by level shows no countdown, so it is left out of the redrawing each time
        // the clock is checked.
        m_checkTimeLimit = isHighEnough && !isOpen;

        // An open challenge without tries turns grey, but OnClick does not look at the tries, so
        // it can still be opened.
        bool isActive = isOpen && progress.Retries > 0;
        (Saturate, Color) = isActive ? (1, s_active) : (0, s_inactive);
    }

    /// <summary>Counts down to the opening, then opens, and closes again when the time is over.</summary>
    public void CheckTimeLimit()
    {
        // A missing limit yields null, which is not equal to false, so by itself it causes no
        // redraw.
        if (m_checkTimeLimit || TimeLimit?.IsSuitable(TimeManager.CurrentTime) == false)
            SetContent(Challenge);
    }

    /// <summary>
    /// Refuses in the same order as SetContent. The message for a closed time repeats the text on
    /// the card, and where that text is empty the click does nothing.
    /// </summary>
    public void OnClick()
    {
        if (PlayerLevel < RequiredLevel)
            UIHelper.ShowLowPlayerLevelDialog(RequiredLevel);
        else if (TimeLimit?.IsSuitable(TimeManager.CurrentTime) == true)
            OnClickHandler?.Invoke();
        else if (m_restriction.text != "")
            ModalWindowManager.Instance.AddModalTask<MessageWindow>(message =>
            {
                message.Text = m_restriction.text;
                message.IsRefusal = true;
            });
    }

    protected override void OnInit() => m_button.OnAction = OnClick;

    private void SetTimeRestriction()
    {
        if (TimeLimit is WeeklyTimeLimits { IsEmpty: false } weekly)
        {
            // The dictionary promises no useful order, so the days are sorted as the week runs in
            // the player's language.
            string[] days = [.. weekly.timeLimits.Keys.Order(Comparer<DayOfWeek>.Create(ShipGraveyardWindow.DayOfWeekComparerer))
                .Select(day => TextStorage.GetText($"DayOfWeek_{day}"))];
            string opening = TimeSpan.FromSeconds(TimeManager.DayStartSeconds).ToString(@"hh\:mm", CultureInfo.InvariantCulture);
            // The number of days picks the text: two days use ChallengeWindow_DaysOfWeek2, with
            // the two names first and the opening time as the third argument. Each possible count
            // therefore needs its own text.
            m_restriction.SetTextById($"ChallengeWindow_DaysOfWeek{days.Length}", [.. days, opening]);
        }
        else if (TimeLimit is TimeLimits limits)
        {
            int now = TimeManager.CurrentTime;
            // Takes the nearest period that has yet to begin. With now at 1000 and periods
            // starting at 400, 4600 and 9000, the choice is 4600 and the timer shows 3600 seconds.
            // If none is left the text is empty, which also silences OnClick.
            m_restriction.text = limits.items.Where(period => period.minTime > now).MinBy(period => period.minTime) is { } next
                ? TextStorage.GetText("ChallengeWindow_AvailableIn", TimeFormatter.GetTimerString(next.minTime - now))
                : "";
        }
    }
}
