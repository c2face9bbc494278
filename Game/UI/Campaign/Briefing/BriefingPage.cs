namespace Game.UI;

/// <summary>A page before a battle. It stands before the lobby's scenery, which stays when the player goes on to his fleet.</summary>
public abstract class BriefingPage : Window
{
    public override UILocation AttachedLocation => UILocation.Briefing;

    /// <summary>What stands behind the page.</summary>
    protected virtual LobbyBackgroundWindow.Mode BackgroundMode => LobbyBackgroundWindow.Mode.Normal;

    /// <summary>The picture of where the battle will be, if it has a place.</summary>
    protected virtual string? Place => null;

    /// <summary>Some controls are there from the day on which their mission was won.</summary>
    internal static bool IsOpenedBy(int missionId) => !DataSync.IsInit || MissionData.Get(missionId) is not { } mission
        || PlayerData.Current.IsMissionComplete(mission, MissionDifficulty.Normal);

    protected static void ShowIntel(int hint)
    {
        EventManager.SendNewPlayerAction("briefing_rules");
        if (HintData.Exist(hint))
            WindowStack.Instance?.Push<RulesWindow>(window =>
            {
                window.CurrentMode = RulesWindow.Mode.Intel;
                window.HintId = hint;
            });
    }

    protected override void OnShow()
    {
        if (LobbyBackgroundWindow.TryAndShow(BackgroundMode, Place))
            m_eventOnShow = Event.Show;
        else
            m_eventOnShow = ComesFromChallenge() ? Event.Custom4 : Event.Custom2;
    }

    protected override void OnHide()
    {
        if (m_eventOnHide != Event.Hide)
            return;

        if (GameCore.Instance?.GameState == GameState.Lobby)
            LobbyBackgroundWindow.TryAndShow(LobbyBackgroundWindow.Mode.Normal);
        else
            LobbyBackgroundWindow.TryAndHide();
    }

    protected override void OnAfterHide() => m_eventOnHide = Event.Hide;

    private static bool ComesFromChallenge() => WindowStack.Instance is { } stack
        && stack.GetPrevWindowType() == typeof(ChallengeWindow) && stack.LastPopWindowType != typeof(DeckWindow);
}
