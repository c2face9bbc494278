/*
 * Moves a lesson to its next stage, holds it until the game or the connection is in a wanted
 * state, and flips switches of the game. The switching actions work once in OnEnter and finish
 * there; the waiting ones compare in OnFrame and keep nothing between frames.
 */
namespace Game.Modes;

/// <summary>What lessons wait for, and how they move on.</summary>
internal static class FlowActions
{
    private sealed class NextTutorialStage : StateAction
    {
        [Serialize] private bool incrementCounter = true, startNextStage = true;

        /// <summary>
        /// Without a working copy the whole call is skipped, its arguments included, but the action
        /// still finishes.
        /// </summary>
        public override void OnEnter()
        {
            // The next stage switches this machine off, or the end of the lesson destroys it.
            PlayerData.WorkingCopy?.Tutorial.SetupNextStage(
                machine.Get<TutorialType>(TutorialView.Instance.TYPE_VARIABLE), incrementCounter, startNextStage);
            Finish();
        }
    }

    private sealed class WaitGameState : StateAction
    {
        [Serialize] private GameState state;

        public override void OnFrame()
        {
            // While there is no GameCore the comparison is null against a state, which is false,
            // so the wait goes on.
            if (GameCore.Instance?.GameState == state)
                Finish();
        }
    }

    /// <summary>Keeps its state until another action's event leaves it.</summary>
    private sealed class WaitEpisodeMap : StateAction;

    private sealed class WaitConnectionStatus : StateAction
    {
        [Serialize] private bool finishWhenNoOtherActionsLeft, isConnected;
        [Serialize] private string? onCompleted;

        public override void OnFrame()
        {
            // A match raises the event and doesn't finish. Without a match, the flag lets the
            // action finish once it is the only active one, so that it doesn't hold up a state
            // whose other work is done.
            if (GameCore.IsOnline == isConnected)
                Raise(onCompleted);
            else if (finishWhenNoOtherActionsLeft && active is [var last] && last == this)
                Finish();
        }
    }

    private sealed class SetGameFeature : StateAction
    {
        [Serialize] private GameFeatures.Type feature = GameFeatures.Type.BackButton;
        [Serialize] private bool enabled = true;

        public override void OnEnter()
        {
            GameFeatures.SetEnabled(feature, enabled);
            Finish();
        }
    }

    private sealed class ActivateFlappyInput : StateAction
    {
        [Serialize] private bool activate;

        public override void OnEnter()
        {
            // The flag has the opposite sense: activate true stops the waiting.
            FlappyGame.Wait4Dialog2End = !activate;
            Finish();
        }
    }
}
