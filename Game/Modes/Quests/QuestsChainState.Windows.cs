namespace Game.Modes;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public sealed partial class QuestsChainState
{
    private static void Show(List<SecureItemPack> rewards) => ModalWindowManager.Instance.AddModalTask<NewItemWindow>(window =>
    {
        window.Items = rewards;
        window.TitleLocalizationKey = "Common_Reward";
        window.CanWatchAds = false;
    });
}
