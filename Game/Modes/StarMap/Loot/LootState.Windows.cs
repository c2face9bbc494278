/*
 * Hands the loot windows to ModalWindowManager, each set up by a callback that receives the
 * window. The Show overloads present items that the collecting code has already granted, whereas
 * Offer leaves payment and granting to the window and learns of the sale through a callback.
 */
namespace Game.Modes;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public sealed partial class LootState
{
    private const string TITLE = "Common_Reward";

    private static void OnAdvertisementEnded(AdsShowResult result)
    {
        // Any other result opens nothing, so an unfinished video leads to no reward window.
        if (result == AdsShowResult.Finished)
            ModalWindowManager.Instance.AddModalTask<VideoAdRewardWindow>(window => window.AdType = GameAds.Type.Gold);
    }

    private static void Show(SecureItemPack item) =>
        ModalWindowManager.Instance.AddModalTask<NewItemWindow>(window => window.Items = [item]);

    private static void Show(List<SecureItemPack> items, bool canWatchAd, Action onClose) =>
        ModalWindowManager.Instance.AddModalTask<NewItemWindow>(window =>
        {
            window.Items = items;
            window.TitleLocalizationKey = TITLE;
            window.CanWatchAds = canWatchAd;
            window.OnClose = onClose;
        });

    /// <summary>The window takes the Fuel and grants the items.</summary>
    private static void Offer(List<SecureItemPack> items, int price, Action onSold) =>
        ModalWindowManager.Instance.AddModalTask<NewItemWindow>(window =>
        {
            window.Items = items;
            window.TitleLocalizationKey = TITLE;
            window.CanWatchAds = false;
            window.ClaimRequiresEnergy = true;
            window.RequiredEnergyForClaim = price;
            // Tied to the successful claim rather than to closing: a player who leaves without
            // paying must find the loot and its chest unchanged.
            window.OnSuccessfulClaim = onSold;
        });
}
