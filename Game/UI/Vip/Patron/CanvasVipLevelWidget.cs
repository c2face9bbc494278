/*
 * Shows the VIP level, the experience towards the next one and a button to the privileges. Init
 * wires the button, while UpdateContent reads the player's working copy and redraws the rest, so
 * it has to be called again after a change.
 */
namespace Game.UI;

/// <summary>The player's Patron level beside the goods of the VIP store, with the way to what it brings.</summary>
public sealed class CanvasVipLevelWidget : Component
{
    [Serialize] private UILabel _currentVip = null!, _nextVip = null!, _vipExpLeft = null!, _vipProgress = null!;
    [Serialize] private Sprite _vipBar = null!;
    [Serialize] private UIButton2 _infoButton = null!;

    public int MaxVipLevel => PlayerData.WorkingCopy?.MaxVIPLevel ?? 0;
    public int CurrentVipLevel => PlayerData.WorkingCopy?.VIPLevel ?? 0;
    public int VipExperience => PlayerData.WorkingCopy?.VIPExperience ?? 0;

    public void Init() => _infoButton.OnAction = OpenVipInfo;

    public void UpdateContent()
    {
        int level = CurrentVipLevel, experience = VipExperience;
        bool isHighest = level >= MaxVipLevel;
        // At the highest level there is nothing to reach, so the experience stands on both sides,
        // as in 500/500, and the bar is full.
        int needed = isHighest ? experience : GameParamsStorage.Player.GetExpForVIPLevel(level + 1);
        _vipBar.fillAmount = isHighest ? 1 : Figures.Share(experience, needed);
        _vipProgress.text = Figures.Text($"{experience}/{needed}");
        if (isHighest)
        {
            // Emptied because an earlier update may have written levels here.
            _currentVip.text = "";
            _nextVip.text = "";
            Localizer.Localize(_vipExpLeft, "IAPStoreWindow_MaxVip");
            return;
        }

        Localizer.Localize(_currentVip, "IAPStoreWindow_Vip", level);
        Localizer.Localize(_nextVip, "IAPStoreWindow_Vip", level + 1);
        // With 300 of 500 points this says that 200 are left.
        Localizer.Localize(_vipExpLeft, "IAPStoreWindow_VipExpLeft", needed - experience);
    }

    public void OpenVipInfo()
    {
        EventManager.SendNewPlayerAction("iap_store_vip");
        WindowStack.Instance?.Push<VipPrivilegesWindow>();
    }

    public bool IsCompletedPurchasePending(int storeSlotId) => IAPStoreState.Instance.IsPurchaseWaiting(storeSlotId);
}
