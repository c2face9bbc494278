namespace Game.UI;

// The ways out of the briefing: a battle, or raids.
public sealed partial class CampaignBriefingWindow
{
    [Serialize] private UILabel m_raidTickets = null!;

    /// <summary>Null when something was lacking; the player has been told what.</summary>
    /// <param name="isRepeat">The page of the results is open already.</param>
    public RaidResult? StartRaid(RaidType raidType, bool isRepeat)
    {
        (MissionData mission, MissionDifficulty difficulty) = (Mission, Difficulty);
        int raids = Campaign.GetRaidCount(mission, difficulty, raidType), stamina = raids * Description.StaminaCost;
        int requiredVip = Campaign.GetVipLevelForRaid(difficulty, raidType), vip = Me.VIPLevel;
        if (vip < requiredVip)
        {
            ModalWindowManager.Instance.AddModalTask<VipLevelWindow>(
                window => window.SetContent(VipLevelWindow.DescType.Raid, vip, requiredVip));
            return null;
        }

        if (Me.GetMissionStats(mission).GetStats(difficulty).Retries < raids)
        {
            UIHelper.ShowRetriesOffer(mission, UpdateContent);
            return null;
        }

        // The lesson costs nothing in the end.
        if (TutorialLogic.Current.IsStarted(TutorialType.Raid))
        {
            Me.Inventory.AddResource(CurrencyType.Stamina, stamina, ignoreCap: true);
            Me.Inventory.AddResource(CurrencyType.RaidTicket, raids, ignoreCap: true);
        }

        if (Me.Inventory.GetResource(CurrencyType.Stamina) < stamina)
        {
            UIHelper.ShowStaminaOffer(notEnough: true);
            return null;
        }

        if (Me.Inventory.GetResource(CurrencyType.RaidTicket) < raids)
        {
            UIHelper.ShowNotEnoughRaidTickets();
            return null;
        }

        RaidResult? result = Campaign.Raid(mission, difficulty, raidType);
        if (result is not null && !isRepeat)
        {
            WindowStack.Instance?.Push<RaidResultWindow>(
                window => (window.Result, window.OnRepeat) = (result, () => StartRaid(raidType, isRepeat: true)));
        }

        return result;
    }

    /// <summary>Says what must be won first, and leads there.</summary>
    public void InitMissionLockWindow()
    {
        Me.TryAndGetRecommendedMissions(out _, out MissionData? hard, out MissionData? veteran, out _);
        bool isVeteran = Difficulty == MissionDifficulty.Veteran && veteran is not null;
        MissionData? target = isVeteran ? veteran : hard;
        Ask(
            isVeteran ? "BriefingWindow_VeteranMissionNotReached" : "BriefingWindow_HardMissionNotReached",
            isVeteran ? "BriefingWindow_LastVeteranMission" : "BriefingWindow_LastHardMission",
            () =>
            {
                if (target is null)
                    return;
                WindowStack.Instance?.Pop();
                EpisodeMap.TeleportToMission(target, null);
            });
    }

    public void ShowRaidNotAvailableDialog() =>
        Ask("BriefingWindow_RaidNotAvailable", "BriefingWindow_RaidPlayMissionIfNotAvailable", () => Buttons.Battle.OnAction?.Invoke());

    private static void Ask(string message, string accept, Action onAccept) => ModalWindowManager.Instance.AddModalTask<DialogWindow>(
        dialog => (dialog.MessageKey, dialog.AcceptKey, dialog.CancelKey, dialog.OnAcceptClick) =
            (message, accept, "Button_Cancel", onAccept));

    private void ShowRaids()
    {
        int stars = Me.GetMissionStars(Mission, Difficulty);
        bool isShown = Campaign.IsRaidAvailable() && stars >= MissionStats.s_minStars;
        m_raidTickets.transform.parent!.obj.SetActive(isShown);
        m_raidTickets.text = TextStorage.GetText("BriefingWindow_RaidTickets", Me.Inventory.GetResource(CurrencyType.RaidTicket));
        Show(Buttons.Raid1, RaidType.SingleRaid);
        Show(Buttons.Raid10, RaidType.MultiRaid);

        void Show(RaidButton raid, RaidType type)
        {
            raid.obj.SetActive(isShown);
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
        m_eventOnHide = Event.Custom1;
        if (!GoToBattle())
            m_eventOnHide = Event.Hide;
    }

    /// <summary>False when it stopped at something that is lacking.</summary>
    private bool GoToBattle()
    {
        (MissionData mission, MissionDifficulty difficulty) = (Mission, Difficulty);
        if (difficulty > MissionDifficulty.Normal && !Me.IsMissionComplete(mission, difficulty - 1))
        {
            MissionDifficulty lower = difficulty - 1;
            Ask($"BriefingWindow_{lower}NotCompleted", $"BriefingWindow_SwitchTo{lower}", () => m_diffWidget.SetDifficulty(lower));
            return false;
        }

        if (difficulty > MissionDifficulty.Normal && !Me.IsMissionUnlocked(mission, difficulty))
        {
            InitMissionLockWindow();
            return false;
        }

        if (Me.Level < Description.MinPlayerLevel)
        {
            UIHelper.ShowLowPlayerLevelDialog(Description.MinPlayerLevel);
            return false;
        }

        if (!UIHelper.CheckCampaignMissionConditions(mission, difficulty, UpdateContent))
            return false;

        WindowStack.Instance?.Push<DeckWindow>(window => window.InitCampaign_Mission(mission, difficulty));
        return true;
    }
}
