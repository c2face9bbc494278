namespace Game.UI;

/// <summary>Asks the player's clan for the blueprints of the ship that he has picked in the fleet window.</summary>
public static class BlueprintRequest
{
    private const string FAILED = "Common_RequestFailed";

    public static void Send(int blueprintId)
    {
        if (WindowStack.Instance is not { } pages)
            return;

        if (GameCore.Instance?.Session is not { } session)
        {
            Notice.Queue(FAILED);
            return;
        }

        pages.Push<SpinnerWindow>();
        ClanServiceProxy.RemoteInstance.RequestBlueprints(session.ClientId, blueprintId, TimeManager.CurrentTimeGMT0,
            code => OnAnswer(pages, blueprintId, code));
    }

    private static void OnAnswer(WindowStack pages, int blueprintId, ServerResponseCodes code)
    {
        if (code == ServerResponseCodes.OK)
        {
            pages.Pop(2);
            EventManager.SendPresentRequest(blueprintId, GeneralData.Current.Clans.BlueprintRequestCount);
            GameEventManager.SendEvent(new RequestedBlueprintEvent());
            return;
        }

        // The fleet window has forgotten what it was opened for when the busy sign covered it.
        FleetWindow.IsExchange = true;
        pages.Pop();
        Notice.Queue(FAILED);
    }
}
