/*
 * Decides which battle and raid buttons the page offers and what happens when they are pressed.
 * ShowBattleButton and ShowRaids run at each UpdateContent and prepare the buttons; OnBattle and
 * OnRaid answer the presses. A mission is handed to MissionWays, while a challenge is checked here
 * or in UIHelper. The samples at the top set up player data and a context to show the page with.
 */
namespace Game.UI;

// The ways out of the briefing.
public sealed partial class BriefingWindow
{
    /// <summary>
    /// Built anew at each use, so it carries the mission and difficulty of that moment. It gets
    /// SetDifficulty and not the bare property, because only the method runs OnSwitch, through
    /// which the context and the page follow.
    /// </summary>
    private MissionWays Ways => new(Mission, MissionDifficulty, UpdateContent, m_diffWidget.SetDifficulty);

    /// <summary>Null when something was lacking; the player has been told what.</summary>
    /// <param name="isRepeat">The page of the results is open already.</param>
    public RaidResult? StartRaid(RaidType raidType, bool isRepeat) => CurrentContext.CurrentMode switch
    {
        Context.Mode.Challenge => UIHelper.TryAndStartChallengeRaid(Target, Difficulty, raidType, null, isRepeat),
        Context.Mode.Campaign_Mission => Ways.StartRaid(raidType, isRepeat),
        _ => null,
    };

    /// <summary>
    /// The buttons are looked up when the dialog is answered, and the battle starts by the same
    /// action as a real press.
    /// </summary>
    public void ShowRaidNotAvailableDialog() => MissionWays.Ask(
        "BriefingWindow_RaidNotAvailable", "BriefingWindow_RaidPlayMissionIfNotAvailable", () => Buttons.Battle.OnAction?.Invoke());

    [Sample]
    private static void AChallenge(BriefingWindow window)
    {
        Master(Challenge.Storage.List.First(challenge => challenge.Mode != ChallengeData.EMode.ShipGraveyard), window);
        Me.Inventory.AddResource(CurrencyType.RaidTicket, 25);
    }

    /// <summary>
    /// Needs at least one active wreck, as it takes the first of the list.
    /// </summary>
    [Sample]
    private static void Wreck(BriefingWindow window)
    {
        Challenge.GetChallenges(ChallengeData.EMode.ShipGraveyard, out List<ChallengeData> active, out _);
        Master(active[0], window);
    }

    [Sample] private static void AMission(BriefingWindow window) => window.CurrentContext = Context.CreateMission(SampleModes.Mission);

    /// <summary>
    /// The challenge must have both a description at Difficulty2 and a progress entry, since both
    /// are used without a null check.
    /// </summary>
    private static void Master(ChallengeData challenge, BriefingWindow window)
    {
        Me.Level = challenge.GetDescription(ChallengeDifficulty.Difficulty2)!.RequiredLevel;
        Challenge.Instance.GetProgress(challenge.Id)!.StarsByDifficulty[ChallengeDifficulty.Difficulty2] = 3;
        window.CurrentContext = Context.CreateChallenge(challenge, ChallengeDifficulty.Difficulty2);
    }

    private void ShowBattleButton()
    {
        Buttons.Battle.isEnabled = !IsChallenge || Challenge.Instance.IsUnlocked(Target.Id, Difficulty);
        // Ways.GoToBattle is bound to the MissionWays built on this line. After a switch of
        // difficulty the action must be set again, which UpdateContent does by calling this
        // method.
        m_battleAction = IsChallenge ? GoToChallenge : Ways.GoToBattle;
    }

    private void ShowRaids()
    {
        // Fewer stars are needed to see the raids than OnRaid asks for. In between, the buttons
        // are there but a press opens the dialog that proposes to play the battle.
        bool isShown = Campaign.IsRaidAvailable() && Stars >= MissionStats.s_minStars;
        m_raidTickets.transform.parent!.obj.SetActive(isShown);
        m_raidTickets.SetTextById("BriefingWindow_RaidTickets", Me.Inventory.GetResource(CurrencyType.RaidTicket));
        Show(Buttons.Raid1, RaidType.SingleRaid, isShown);
        Show(Buttons.Raid10, RaidType.MultiRaid, isShown && !IsChallenge);
    }

    private void Show(RaidButton raid, RaidType type, bool isShown)
    {
        Challenge challenges = Challenge.Instance;
        raid.obj.SetActive(isShown);
        // The optional checks are switched off, so that a lack of tickets, stamina, retries or
        // stars does not by itself disable the button. The press then leads to a message about
        // what is lacking.
        raid.Button.isEnabled = IsChallenge
            ? challenges.CanRaid(
                Target, Difficulty, type,
                checkVip: false, checkStamina: false, checkRetries: false, checkTickets: false, checkMaxStars: false)
            : Campaign.CanRaid(
                Mission, MissionDifficulty, type,
                checkVip: false, checkStamina: false, checkRetries: false, checkTickets: false, checkMaxStars: false);
        int rounds = IsChallenge ? challenges.GetRaidCount(Target, type) : Campaign.GetRaidCount(Mission, MissionDifficulty, type);
        raid.ShowPrice(rounds, StaminaCost);
    }

    private void OnRaid(RaidType type, string action)
    {
        EventManager.SendNewPlayerAction(action);
        if (Stars < MissionStats.s_maxStars)
            ShowRaidNotAvailableDialog();
        else
            StartRaid(type, isRepeat: false);
    }

    private void OnBattle()
    {
        EventManager.SendNewPlayerAction("briefing_battle");
        // Set before the action, so that a hide which the action causes already finds it:
        // BriefingPage.OnHide leaves the scenery alone for any event but Hide. If the player stays
        // here, the event is put back.
        m_eventOnHide = Event.Custom1;
        if (m_battleAction?.Invoke() != true)
            m_eventOnHide = Event.Hide;
    }

    /// <summary>False when it stopped at something that is lacking.</summary>
    private bool GoToChallenge()
    {
        ChallengeData challenge = Target;
        ChallengeDifficulty difficulty = Difficulty;
        // A challenge without progress compares as false and so counts as having no retries left.
        if (!(Challenge.Instance.GetProgress(challenge.Id)?.Retries >= 1))
        {
            Notice.Queue("BriefingWindow_OutOfRetries");
            return false;
        }

        if (Me.Inventory.GetResource(CurrencyType.Stamina) < StaminaCost)
        {
            UIHelper.ShowStaminaOffer(notEnough: true);
            return false;
        }

        WindowStack.Instance?.Push<DeckWindow>(window => window.InitChallenge(challenge, difficulty));
        return true;
    }
}
