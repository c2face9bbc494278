namespace Game.UI;

/// <summary>Fighting the last mission again from its result, in the scene that is still there.</summary>
public static class MissionRestart
{
    /// <summary>False when it is refused; a lack of stamina or of tries says so by itself.</summary>
    public static bool Try(BattleResult? result, string analyticsAction)
    {
        if (BattleCore.ArenaMain is not { } driver || result?.BattleType != BattleType.Campaign_Mission
            || Campaign.LastActiveMission is not { } mission
            || !UIHelper.CheckCampaignMissionConditions(mission, Campaign.LastActiveDifficulty)
            || !Campaign.StartMission(mission, Campaign.LastActiveDifficulty))
        {
            return false;
        }

        EventManager.SendNewPlayerAction(analyticsAction);
        LobbyBackgroundWindow.TryAndHide();
        driver.Restart(false);
        WindowStack.Instance?.Pop(1);
        return true;
    }
}
