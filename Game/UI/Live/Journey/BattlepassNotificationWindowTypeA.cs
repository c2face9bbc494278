/*
 * Announces one season: its name, its time left, and the ship and avatar prizes found among its
 * levels. Season must be set before the window fills; OnFill then reads from it, and
 * OnWindowUpdate keeps the timer going and hides the window when the season ends. Closing by
 * button, back key or background goes through CloseWindow, which stores the player's wish not to
 * be asked again in BattlepassState. The main button leads to BattlepassWindow, through the lobby
 * if the game is elsewhere.
 */
namespace Game.UI;

/// <summary>Announces a season of the Journey with the ships and the portrait that it pays.</summary>
public class BattlepassNotificationWindowTypeA : Window
{
    // Names are written in the quotation marks of each language, which the headline does without.
    private const string QUOTES = "\"'\u201D\u201E";

    [Serialize] private UIButton2 m_goToBattlepassButton = null!;
    [Serialize] private UIButton2? m_closeButton;
    [Serialize] private ItemWidget m_avatarReward = null!;
    [Serialize] private ShipWidget m_shipNormalReward = null!, m_shipPremiumReward = null!;
    [Serialize] private Sprite m_newShipNormalLabel = null!, m_newShipPremiumLabel = null!;
    [Serialize] private UILabel m_seasonTimeLeft = null!, m_seasonTitleLabel = null!, m_seasonNumber = null!;
    [Serialize] private UICheckbox m_dontAskAgainCheckbox = null!;

    private SecondClock m_clock;
    private BattlepassSeason? m_season;

    public BattlepassSeason? Season { set => m_season = value; }

    private static BattlepassState State => BattlepassState.Instance;

    /// <summary>
    /// Drops the listed marks wherever they stand, so a name written as "Nova" with its quotes
    /// becomes Nova. Without a season, or a name for the language, the result is a single dot.
    /// </summary>
    public string GetSeasonName() => m_season?.SeasonName.FindStringForCurrentLanguage() is { } name
        ? string.Concat(name.Where(letter => !QUOTES.Contains(letter)))
        : ".";

    public void CloseWindow()
    {
        if (m_dontAskAgainCheckbox.isChecked)
            State.PlayerNotified = true;
        Hide();
    }

    protected static void Prepare(BattlepassNotificationWindowTypeA window, BattlepassSeasonType type)
    {
        SampleJourney.Prepare(level: 1, hasElitePass: false);
        window.Season = BattlepassState.Data.Seasons.Find(season => season.SeasonType == type && season.TimeLeft > TimeSpan.Zero);
    }

    protected override void OnInit()
    {
        m_goToBattlepassButton.OnAction = GoToBattlepass;
        m_closeButton?.OnAction = CloseWindow;
        BindInputEvent(InputEvent.ButtonBack, CloseWindow);
        OnBackgroundClick(CloseWindow);
    }

    // The last tick was about another season.
    protected override void OnShow() => m_dontAskAgainCheckbox.setChecked(false, tween: false);

    protected override void OnFill()
    {
        m_seasonTitleLabel.text = GetSeasonName();
        m_seasonNumber.text = m_season?.Name ?? "";
        List<BattlepassLevel> levels = m_season?.Levels ?? [];
        // FindLast picks the prize of the highest level: with tickets at levels 10 and 40, the
        // card shows the one of level 40.
        ShowShip(m_shipNormalReward, m_newShipNormalLabel,
            levels.FindLast(level => level.FreeReward.ItemData is HeroTicketData)?.FreeReward);
        ShowShip(m_shipPremiumReward, m_newShipPremiumLabel,
            levels.FindLast(level => level.PremiumReward.ItemData is HeroTicketData)?.PremiumReward);
        SecureItemPack? avatar = levels.FindLast(level => level.PremiumReward.ItemData is AvatarData)?.PremiumReward;
        m_avatarReward.obj.SetActive(avatar is not null);
        if (avatar is not null)
            m_avatarReward.SetContent(avatar);
        ShowTimeLeft();
    }

    protected override void OnAfterShow() => State.NotificationShowedTs = TimeManager.CurrentTime;

    protected override void OnWindowUpdate()
    {
        if (m_season is not { } season || !m_clock.HasStruck())
            return;

        ShowTimeLeft();
        // Hide skips the check of the box in CloseWindow, so a ticked box is not recorded when the
        // season runs out by itself.
        if (season.TimeLeft <= TimeSpan.Zero)
            Hide();
    }

    [Sample]
    private static void FirstKind(BattlepassNotificationWindowTypeA window) => Prepare(window, BattlepassSeasonType.Type1);

    private static void ShowShip(ShipWidget card, Sprite newMark, SecureItemPack? reward)
    {
        // A missing reward yields a null ticket, which hides both the card and its mark. The mark
        // also stays off for a ship that the player already owns.
        var ticket = reward?.ItemData as HeroTicketData;
        card.obj.SetActive(ticket is not null);
        newMark.obj.SetActive(ticket is not null && !PlayerData.Current.HeroCollection.Contains(ticket.HeroId));
        if (ticket is not null)
            card.SetContent(HeroInstance.Create(ticket));
    }

    private void ShowTimeLeft() => m_seasonTimeLeft.SetTextById("GenericEventNotificationWindow_Active",
        TimeFormatter.GetTimerString((int)(m_season?.TimeLeft.TotalSeconds ?? 0)));

    private void GoToBattlepass()
    {
        if (GameCore.Instance?.GameState == GameState.Lobby)
        {
            WindowStack.Create().Push<BattlepassWindow>();
        }
        else
        {
            GameStateTransitionTask.Start(GameState.Lobby, static () =>
            {
                // The season is looked up again after the transition, as it may have ended on the
                // way to the lobby.
                if (BattlepassState.Data.CurrentSeason is not null)
                    WindowStack.Create().Push<BattlepassWindow>();
            });
        }

        // Runs after either branch, so a ticked box counts here too. Clearing the tasks afterwards
        // drops the other pop-ups still in the queue.
        CloseWindow();
        ModalWindowManager.Instance.RemoveAllTasks();
    }
}
