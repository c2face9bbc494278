namespace Game.UI;

/// <summary>
/// The ways out of a mission's briefing: a battle, or raids. Each thing that may be lacking is told, and has its own way out.
/// </summary>
/// <param name="onTriesBought">Shows the page's figures anew.</param>
/// <param name="switchTo">Has the page choose another difficulty.</param>
public sealed class MissionWays(MissionData mission, MissionDifficulty difficulty, Action onTriesBought, Action<MissionDifficulty> switchTo)
{
    private static PlayerData Me => PlayerData.Current;

    private MissionDescription Description => mission.GetDescription(difficulty);

    public static void Ask(string message, string accept, Action onAccept) => ModalWindowManager.Instance.AddModalTask<DialogWindow>(
        dialog =>
        {
            dialog.MessageKey = message;
            dialog.AcceptKey = accept;
            dialog.CancelKey = "Button_Cancel";
            dialog.OnAcceptClick = onAccept;
        });

    /// <summary>False when it stopped at something that is lacking.</summary>
    public bool GoToBattle()
    {
        if (difficulty > MissionDifficulty.Normal && !Me.IsMissionComplete(mission, difficulty - 1))
        {
            MissionDifficulty lower = difficulty - 1;
            Ask($"BriefingWindow_{lower}NotCompleted", $"BriefingWindow_SwitchTo{lower}", () => switchTo(lower));
            return false;
        }

        if (difficulty > MissionDifficulty.Normal && !Me.IsMissionUnlocked(mission, difficulty))
        {
            ShowMissionLock();
            return false;
        }

        if (Me.Level < Description.MinPlayerLevel)
        {
            UIHelper.ShowLowPlayerLevelDialog(Description.MinPlayerLevel);
            return false;
        }

        if (!UIHelper.CheckCampaignMissionConditions(mission, difficulty, onTriesBought))
            return false;

        WindowStack.Instance?.Push<DeckWindow>(window => window.InitCampaign_Mission(mission, difficulty));
        return true;
    }

    /// <summary>Says what must be won first, and leads there.</summary>
    public void ShowMissionLock()
    {
        Me.TryAndGetRecommendedMissions(out _, out MissionData? hard, out MissionData? veteran, out _);
        bool isVeteran = difficulty == MissionDifficulty.Veteran && veteran is not null;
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

    /// <summary>Null when something was lacking; the player has been told what.</summary>
    /// <param name="isRepeat">The page of the results is open already.</param>
    public RaidResult? StartRaid(RaidType raidType, bool isRepeat)
    {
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
            UIHelper.ShowRetriesOffer(mission, onTriesBought);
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
            WindowStack.Instance?.Push<RaidResultWindow>(window =>
            {
                window.Result = result;
                window.OnRepeat = () => StartRaid(raidType, isRepeat: true);
            });
        }

        return result;
    }
}
