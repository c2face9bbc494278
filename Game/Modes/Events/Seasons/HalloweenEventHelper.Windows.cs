/*
 * Flips the locally stored skin flag with a compound xor, whose result then picks the message
 * shown to the player.
 */
namespace Game.Modes;

public static partial class HalloweenEventHelper
{
    public static void ChangeFlagshipSkin()
    {
        bool isOn = LocalSettings.Instance.IsFlagshipHasBlackGhostSkin ^= true;
        string text = TextStorage.GetText(isOn ? "Halloween_BlackGhostSkin_Pick" : "Halloween_BlackGhostSkin_Reset");
        new WindowTask<MessageWindow>(window => window.Text = text).Run();
    }
}
