// Shell: the other ways, and offers of stamina and tries in place of the messages.
namespace Game.UI;

// Ways into missions and windows.
public static partial class UIHelper
{
    public static void OpenShipWindow(ModuleWidget.Mode moduleMode, int selectedHeroIndex) => FleetWindow.Enter();

    /// <param name="onShown">Called once the window has been queued.</param>
    public static void ShowDailyQuests(Action? onShown = null) =>
        LobbyWindow.CheckLevelAndStart(GameParamsStorage.Player.DailyQuestsPlayerLevel, () =>
        {
            ModalWindowManager.Instance.AddModalTask<QuestsWindow>(_ => { });
            onShown?.Invoke();
        });

    /// <summary>Says which level something takes, and shows the way to get there.</summary>
    public static void ShowLowPlayerLevelDialog(int requiredLevel)
    {
        if (PlayerData.Current.Level >= GameParamsStorage.Player.DailyQuestsPlayerLevel && Campaign.IsRaidAvailable())
        {
            ModalWindowManager.Instance.AddModalTask<LowLevelMessageWindow>(window => window.RequiredLevel = requiredLevel);
            return;
        }

        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            (dialog.MessageKey, dialog.AcceptKey) = ("game_mode_locked", "Button_Campaign");
            dialog.SetParams(requiredLevel);
            dialog.OnAcceptClick = () => GameStateTransitionTask.StartCampaign_CurrentEpisode(EpisodeMap.TransitionTypes.None);
        });
    }

    /// <summary>Whether the player has a try and the stamina for the mission; says what is lacking.</summary>
    public static bool CheckCampaignMissionConditions(MissionData mission, MissionDifficulty diff)
    {
        PlayerData player = PlayerData.Current;
        int lacking = mission.GetDescription(diff).StaminaCost - player.Inventory.GetResource(CurrencyType.Stamina);
        if (player.GetMissionStats(mission.Id).GetStats(diff).Retries < 1)
            Notice.Queue("Mission_NoTriesLeft");
        else if (lacking > 0)
            Notice.Queue("Mission_NotEnoughStamina", lacking);
        else
            return true;
        return false;
    }

    public static void UpdateRestartBattleButton(
        BattleResult? battleResult, MissionData? mission, MissionDifficulty diff, UIButton2 restartButton, PriceLabel staminaLabel)
    {
        int cost = mission?.GetDescription(diff).StaminaCost ?? 0;
        int held = PlayerData.WorkingCopy?.Inventory.GetResource(CurrencyType.Stamina) ?? 0;
        restartButton.obj.SetActive(battleResult?.BattleType == BattleType.Campaign_Mission && mission?.IsMain == true
            && TutorialLogic.Current.IsCompleted(TutorialType.AddExp));
        staminaLabel.Show($"{NumberFormatHelper.BaseFormat(held)}/{NumberFormatHelper.BaseFormat(cost)}[Symbol_Stamina]", canPay: held >= cost);
    }
}
