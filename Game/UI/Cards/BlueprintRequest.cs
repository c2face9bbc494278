/*
 * Covers the window stack with a spinner while the request runs, and OnAnswer takes it down again
 * whether the request succeeded or not.
 */
namespace Game.UI;

/// <summary>Asks the player's clan for the blueprints of the ship that he has picked in the fleet window.</summary>
public static class BlueprintRequest
{
    private const string FAILED = "Common_RequestFailed";

    public static void Send(int blueprintId)
    {
        if (WindowStack.Instance is not { } pages)
            return;

        // Checked before the spinner is pushed, so this way out has nothing to pop.
        if (GameCore.Instance?.Session is not { } session)
        {
            Notice.Queue(FAILED);
            return;
        }

        pages.Push<SpinnerWindow>();
        var request = new AskForBlueprintsRequest(session.ClientId, blueprintId);
        request.OnCompletedCallback = _ => OnAnswer(pages, blueprintId, request.IsSuccess);
        request.Run();
    }

    private static void OnAnswer(WindowStack pages, int blueprintId, bool isSuccess)
    {
        if (isSuccess)
        {
            // Success closes the spinner and the window below it; failure pops the spinner alone.
            pages.Pop(2);
            EventManager.SendPresentRequest(blueprintId, GeneralData.Current.Clans.BlueprintRequestCount);
            return;
        }

        pages.Pop();
        Notice.Queue(FAILED);
    }
}
