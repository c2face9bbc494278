/*
 * Connects the battle and raid buttons of a mission to MissionWays, which does the starting.
 * ShowRaids prepares the raid buttons at each UpdateContent, and OnRaid and OnBattle answer the
 * presses.
 */
namespace Game.UI;

// The ways out of the briefing: a battle, or raids.
public sealed partial class CampaignBriefingWindow
{
    [Serialize] private UILabel m_raidTickets = null!;

    /// <summary>
    /// Made anew at each use, so it holds the current mission and difficulty. SetDifficulty is
    /// passed because it raises OnSwitch, which brings the context and the page along.
    /// </summary>
    private MissionWays Ways => new(Mission, Difficulty, UpdateContent, m_diffWidget.SetDifficulty);

    /// <inheritdoc cref="MissionWays.StartRaid"/>
    public RaidResult? StartRaid(RaidType raidType, bool isRepeat) => Ways.StartRaid(raidType, isRepeat);

    /// <inheritdoc cref="MissionWays.ShowMissionLock"/>
    public void InitMissionLockWindow() => Ways.ShowMissionLock();

    public void ShowRaidNotAvailableDialog() => MissionWays.Ask(
        "BriefingWindow_RaidNotAvailable", "BriefingWindow_RaidPlayMissionIfNotAvailable", () => Buttons.Battle.OnAction?.Invoke());

    private void ShowRaids()
    {
        int stars = Me.GetMissionStars(Mission, Difficulty);
        // This is the lower bar, for seeing the raids. OnRaid sets a higher one and offers the
        // battle instead to those below it.
        bool isShown = Campaign.IsRaidAvailable() && stars >= MissionStats.s_minStars;
        m_raidTickets.transform.parent!.obj.SetActive(isShown);
        m_raidTickets.SetTextById("BriefingWindow_RaidTickets", Me.Inventory.GetResource(CurrencyType.RaidTicket));
        Show(Buttons.Raid1, RaidType.SingleRaid);
        Show(Buttons.Raid10, RaidType.MultiRaid);

        void Show(RaidButton raid, RaidType type)
        {
            raid.obj.SetActive(isShown);
            // With the optional checks off, a lack of tickets or stamina alone leaves the button
            // enabled.
            raid.Button.isEnabled = Campaign.CanRaid(
                Mission, Difficulty, type,
                checkVip: false, checkStamina: false, checkRetries: false, checkTickets: false, checkMaxStars: false);
            raid.ShowPrice(Campaign.GetRaidCount(Mission, Difficulty, type), Description.StaminaCost);
        }
    }

    private void OnRaid(RaidType type, string action)
    {
        EventManager.SendNewPlayerAction(action);
        if (Me.GetMissionStars(Mission, Difficulty) < MissionStats.s_maxStars)
            ShowRaidNotAvailableDialog();
        else
            StartRaid(type, isRepeat: false);
    }

    private void OnBattle()
    {
        EventManager.SendNewPlayerAction("briefing_battle");
        // Must be set before leaving, since BriefingPage.OnHide changes the scenery only for the
        // event Hide. It is put back when GoToBattle reports that the player stays.
        m_eventOnHide = Event.Custom1;
        if (!Ways.GoToBattle())
            m_eventOnHide = Event.Hide;
    }
}
