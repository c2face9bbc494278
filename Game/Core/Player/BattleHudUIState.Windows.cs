/*
 * Queues the window for choosing the battle HUD, unless the record's PlayerNotified is already
 * set.
 */
namespace Game.Core;

public sealed partial class BattleHudUIState
{
    public void TryShowNotification()
    {
        if (PlayerNotified)
            return;

        PlayerNotified = true;
        ModalWindowManager.Instance.AddModalTask<ChooseBattleHudUIWindow>();
    }
}
