/*
 * Offers three ways onward, each of which closes the window and then starts its own transition.
 * Bind puts that order around every button's action. The way to the hard missions has two more
 * outcomes: a message while they are locked, and nothing further when no mission is recommended.
 */
namespace Game.UI;

/// <summary>Three places where the player can go on.</summary>
public sealed class QuestTransitionWindow : Window
{
    [Serialize] private UIButton2 m_hardMissionsButton = null!, m_signInButton = null!, m_containersButton = null!;

    protected override void OnInit()
    {
        OnBackgroundClick(Close);
        BindInputEvent(InputEvent.ButtonBack, Close);
        Bind(m_hardMissionsButton, GoToHardMission);
        Bind(m_signInButton, () => WindowStack.Create().Push<DailyRewardsWindow>());
        Bind(m_containersButton, () => GameStateTransitionTask.Start(GameState.Containers));
    }

    // The template has every text.
    protected override void OnFill() { }

    private static void GoToHardMission()
    {
        // The window is already closed here, so the message stands alone. It names the mission
        // that unlocks the mode, or passes null if that mission isn't found.
        if (!Campaign.IsDifficultyUnlocked(MissionDifficulty.Hard))
        {
            int? number = MissionData.Get(GameParamsStorage.Player.MissionIdForUnlockHardMode)?.GetGlobalMainNumber();
            ModalWindowManager.Instance.AddModalTask<MessageWindow>(message =>
            {
                message.MessageKey = "BriefingWindow_hardModeLocked";
                message.SetParams(number);
            });
            return;
        }

        PlayerData player = PlayerData.Current;
        player.TryAndGetRecommendedMissions(out _, out MissionData? hard, out _, out _);
        if (hard is null)
            return;

        // Set before the map moves, so that whatever reads the last difficulty during the move
        // finds the hard one.
        player.LastCampaignDiff = MissionDifficulty.Hard;
        EpisodeMap.TeleportToMission(hard, onComplete: null);
    }

    private void Bind(UIButton2 button, Action go) => button.OnAction = () =>
    {
        // First, or a page that it pushes would be the one that closes.
        Close();
        go();
    };
}
