namespace Game.Modes;

// What the player is told on the boss's page.
public sealed partial class ClanBossState
{
    private static void TellThatItHasFallen() => ModalWindowManager.Instance.AddModalTask<MessageWindow>(
        message => message.MessageKey = "ClanBossWindow_HasFallen", ModalWindowManager.s_exceptBattlePredicate);
}
