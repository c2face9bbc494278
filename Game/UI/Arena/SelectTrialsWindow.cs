/*
 * Fills one card for the challenges and one for the ship graveyard, and moves the lobby into the
 * mode of the card that is tapped. OnInit wires the buttons; OnShow starts the countdown and fills
 * both cards. Fill runs again when Campaign.OnTriesRestored fires and when the countdown reads
 * zero. The window keeps no data of its own: each fill reads the levels and the challenge progress
 * anew, so it may be repeated.
 */
namespace Game.UI;

/// <summary>Offers the day's challenges and the ship graveyard.</summary>
public sealed class SelectTrialsWindow
    : Window, IStatusPanelButtonsHideBehaviour, IStatusPanelBaseButtonVisibilityBehaviour, IStatusPanelHideBehaviour
{
    [Serialize] private UIButton2 m_buttonClose = null!, m_challengesInactive = null!, m_shipGraveyardInactive = null!;
    [Serialize, GameTag(Tag_UIForm.SelectTrials_ChallengesButton)] private UIButton2 m_challenge = null!;
    [Serialize, GameTag(Tag_UIForm.SelectTrials_ShipGraveyardButton)] private UIButton2 m_shipGraveyard = null!;
    [Serialize] private UILabel m_challengesTimer = null!, m_activeChallenges = null!, m_challengeAttackCounter = null!;
    [Serialize] private UILabel m_shipGraveyardTimer = null!, m_shipGraveyardBossName = null!, m_shipGraveyardAttackCounter = null!;
    [Serialize] private UILabel m_challengesLevelRequired = null!, m_shipGraveyardLevelRequired = null!;
    [Serialize] private SceneObject m_challengesOpened = null!, m_challengesClosedByLevel = null!;
    [Serialize] private SceneObject m_shipGraveyardOpened = null!, m_shipGraveyardClosedByLevel = null!;

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public bool IsBaseButtonVisible => true;
    public bool HideStatusPanel => true;

    protected override void OnInit()
    {
        m_buttonClose.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_buttonClose);
        // The inactive challenge button gets the same action as the open one, whereas the
        // graveyard's inactive button gets none and is switched off in SetShipGraveyardContent.
        m_challenge.OnAction = m_challengesInactive.OnAction =
            () => Open("select_trials_window_challenge)", LobbySlotType.Challenge);
        m_shipGraveyard.OnAction = () => Open("select_trials_window_ship_graveyard)", LobbySlotType.ShipGraveyard);
    }

    protected override void OnShow()
    {
        StartRoutine(CountDown());
        Fill();
        // Adding and removing come as a pair, since a handler left on the event would go on
        // filling a hidden window.
        Listen(() => Campaign.OnTriesRestored += Fill, () => Campaign.OnTriesRestored -= Fill);
    }

    /// <summary>
    /// Ends CountDown, which has no end of its own; OnShow starts a new one each time.
    /// </summary>
    protected override void OnHide() => StopRoutines();

    [Sample] private static void Typical(SelectTrialsWindow window) => PlayerData.Current.Level = 42;
    [Sample] private static void Closed(SelectTrialsWindow window) => PlayerData.Current.Level = 7;

    private static void Open(string action, LobbySlotType slot)
    {
        EventManager.SendNewPlayerAction(action);
        LobbyWindow.SwitchToModeImmediate(slot);
    }

    private void Fill()
    {
        SetChallenges();
        SetShipGraveyardContent();
    }

    /// <summary>The lobby opens this page at the level of either card.</summary>
    private void SetChallenges()
    {
        int level = GameParamsStorage.Player.ChallengesPlayerLevel;
        bool isOpen = PlayerData.Current.Level >= level;
        m_challengesOpened.SetActive(isOpen);
        m_challengesClosedByLevel.SetActive(!isOpen);
        m_challengesLevelRequired.SetTextById("LobbyWindow_Level_Req", level);

        int now = TimeManager.CurrentTime;
        // A challenge counts as open if it is not hidden, is no graveyard fight, fits its time
        // limit now and asks no more than the player's level at Difficulty1. Without a description
        // for that difficulty the required level is 0, which lets it pass.
        List<ChallengeData> open = Challenge.Storage.List.FindAll(challenge =>
            !challenge.IsHidden && challenge.Mode != ChallengeData.EMode.ShipGraveyard && !challenge.TimeLimit.IsOver(now)
            && challenge.TimeLimit.IsSuitable(now)
            && PlayerData.Current.Level >= (challenge.GetDescription(ChallengeDifficulty.Difficulty1)?.RequiredLevel ?? 0));
        string[] names = [.. open.Select(challenge => challenge.Name.GetStringForCurrentLanguage())];
        // A single name goes into the boss text. Otherwise each name gets a line, so two give "-
        // A" above "- B", and none gives an empty label.
        m_activeChallenges.text = names is [var only]
            ? TextStorage.GetText("SelectTrialsWindow_Boss", only)
            : string.Join('\n', names.Select(name => $"- {name}"));
        // Retries are added up over the open challenges, and one without progress adds 0: 2, none
        // and 1 make 3.
        m_challengeAttackCounter.SetTextById(
            "SelectTrialsWindow_AttacksLeft", open.Sum(challenge => Challenge.Instance.GetProgress(challenge.Id)?.Retries ?? 0));
    }

    /// <summary>A day without an open wreck closes the card too.</summary>
    private void SetShipGraveyardContent()
    {
        int level = GameParamsStorage.Player.ShipGraveyardPlayerLevel;
        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> active, out _);
        // Below the level no boss is looked for, so null covers both reasons for a closed card;
        // the label further down tells them apart by asking the level again.
        ChallengeData? boss = PlayerData.Current.Level < level ? null : active.FirstOrDefault();
        m_shipGraveyardOpened.SetActive(boss != null);
        m_shipGraveyardClosedByLevel.SetActive(boss == null);
        if (boss == null)
        {
            m_shipGraveyardInactive.isEnabled = false;
            m_shipGraveyardLevelRequired.text = PlayerData.Current.Level < level
                ? TextStorage.GetText("LobbyWindow_Level_Req", level)
                : TextStorage.GetText("ShipWindow_Unavailable");
            return;
        }

        m_shipGraveyardBossName.SetTextById("SelectTrialsWindow_Boss", boss.Name.GetStringForCurrentLanguage());
        m_shipGraveyardAttackCounter.SetTextById("SelectTrialsWindow_AttacksLeft", Challenge.Instance.GetProgress(boss.Id)?.Retries ?? 0);
    }

    /// <summary>Both cards are good for one game day.</summary>
    private IEnumerator CountDown()
    {
        var second = Wait.RealSeconds(1);
        while (true)
        {
            // Built anew on each pass, so that the limit moves on to the new weekday once
            // CurrentDayStart does.
            var today = new WeeklyTimeLimits { timeLimits = { [TimeManager.CurrentDayStart.DayOfWeek] = new DailyTimeLimits() } };
            TimeSpan left = today.GetTimeLeft(TimeManager.CurrentTime);
            foreach (UILabel timer in new[] { m_challengesTimer, m_shipGraveyardTimer })
                timer.SetTextById("SelectTrialsWindow_Timer", UIHelper.TimeSpanToString(left, withDays: false));
            if (left == TimeSpan.Zero)
                Fill();
            yield return second;
        }
    }
}
