namespace Game.UI;

/// <summary>What each Patron level brings, a page for each. A page lists what is new on it, so nothing is said twice.</summary>
public sealed class VipPrivilegesWindow : Window, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UILabel m_title = null!, m_count = null!, m_text = null!;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private VipLevelWidget m_vipWidget = null!;
    [Serialize] private UIButton2 m_chargeButton = null!, m_leftButton = null!, m_rightButton = null!, m_closeButton = null!;
    [Serialize] private SwipeNotifier m_swipe = null!;

    private int m_vipLevel = 1;

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    private static int HighestLevel => GameParamsStorage.Player.MaxVIPLevel;
    private static int OwnLevel => Math.Clamp(PlayerData.Current.VIPLevel, 1, HighestLevel);

    /// <summary>The lines of a page.</summary>
    public static List<string> GetPrivileges(int level)
    {
        GeneralData data = GeneralData.Current;
        CampaignConfig campaign = data.CampaignConfig;
        CrewStorage.Constants crew = CrewStorage.Const;
        List<string> lines = [TextStorage.GetText("VipPrivilegesWindow_RequiredGold", GameParamsStorage.Player.GetExpForVIPLevel(level))];

        AddIf(data.Misc.CrusadeDoubleRewardVip == level, "VipPrivilegesWindow_CrusadeDoubleReward");
        AddIf(campaign.FourthTrophyVip == level, "VipPrivilegesWindow_Trophy4");
        AddIf(campaign.FifthTrophyVip == level, "VipPrivilegesWindow_Trophy5");
        AddIf(campaign.NormalRaid10_UnlockVipLevel == level, "VipPrivilegesWindow_CampaignRaid10");
        AddIf(campaign.EliteRaid1_UnlockVipLevel == level, "VipPrivilegesWindow_HardCampaignRaid1");
        AddIf(campaign.EliteRaidMax_UnlockVipLevel == level, "VipPrivilegesWindow_HardCampaignRaid10");
        AddIf(data.ChallengeStorage.Raid1_UnlockVipLevel == level, "VipPrivilegesWindow_ChallengeRaid1");

        CheckAndAddPrivilege(lines, level, data.Exchanger.VipToItemCount, "VipPrivilegesWindow_ExchangerPurchase");
        CheckAndAddPrivilege(lines, level, campaign.VipToMaxStaminaPurchase, "VipPrivilegesWindow_StaminaPurchase");
        CheckAndAddPrivilege(lines, level, vip => ToPercent(data.IAPStore.VIPBonusCoeff.Evaluate(vip)), "VipPrivilegesWindow_GoldBonus");
        CheckAndAddPrivilege(lines, level, data.UpgradeConfig.MUP_VipToResetLimit, "VipPrivilegesWindow_MPReset");
        CheckAndAddPrivilege(lines, level, data.UpgradeConfig.MUP_VipToLimit, "VipPrivilegesWindow_MPLimit");
        CheckAndAddPrivilege(lines, level, campaign.VipToMaxDailyRetryResets, "VipPrivilegesWindow_HardCampaignReset");

        // The key is misspelt, and stays so for whoever has translated it.
        CheckAndAddPrivilege(lines, level, campaign.VipToDailyRaidTickets, "VipProvilegesWindow_DailyRaidTickets");
        CheckAndAddPrivilege(lines, level, vip => ToPercent(data.Misc.VipToCrusadeSilverCoeff.Evaluate(vip) - 1),
            "VipPrivilegesWindow_CrusadeSilverCoeff");
        CheckAndAddPrivilege(lines, level, CountFactorySlots, "VipPrivilegesWindow_FactorySlot");

        AddIf(crew.TwoUpgradesVipLevel == level, "VipPrivilegesWindow_Crew_TwoUpgrades");
        AddIf(crew.ThreeUpgradesVipLevel == level, "VipPrivilegesWindow_Crew_ThreeUpgrades");
        lines.Add(TextStorage.GetText(
            "VipPrivilegesWindow_Crew_ExpPackSizes",
            crew.GetExpPackSize(crew.SmallExpPackId, level), crew.GetExpPackSize(crew.MediumExpPackId, level),
            crew.GetExpPackSize(crew.BigExpPackId, level)));
        AddIf(level >= PlayerData.Current.NoAdsVIPLevel, "VipPrivilegesWindow_NoAds");
        AddIf(DailyRewardGridState.Instance.GetCurrentGrid()?.Rewards.Exists(reward => reward.VIPLevel == level) == true,
            "VipPrivilegesWindow_SignInBonus");
        if (level > 1)
            lines.Add(TextStorage.GetText("VipPrivilegesWindow_IncludesPrevious", level - 1));
        return lines;

        void AddIf(bool isNew, string textKey)
        {
            if (isNew)
                lines.Add(TextStorage.GetText(textKey));
        }
    }

    public void SetPreviousPage() => ShowLevel(m_vipLevel - 1);

    public void SetNextPage() => ShowLevel(m_vipLevel + 1);

    protected override void OnInit()
    {
        m_leftButton.OnAction = () => Report("vip_previous_page", SetPreviousPage);
        m_rightButton.OnAction = () => Report("vip_next_page", SetNextPage);
        m_chargeButton.OnAction = () => Report("vip_buy", StatusPanel.PushIapStoreWindowTask);
        m_swipe.onSwipe += swipe => Press(swipe.direction switch
        {
            SwipeDirection.Right => m_leftButton,
            SwipeDirection.Left => m_rightButton,
            _ => null,
        });
        m_closeButton.OnAction = () => Report("vip_back", Close);
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
    }

    protected override void OnShow()
    {
        m_vipLevel = OwnLevel;
        PlayerData.OnVIPExpChanged += OnExpChanged;
    }

    protected override void OnFill() => SetContent();

    protected override Action? GetChoice()
    {
        int level = m_vipLevel;
        return level == OwnLevel ? null : () => ShowLevel(level);
    }

    protected override void OnHide() => PlayerData.OnVIPExpChanged -= OnExpChanged;

    private static void CheckAndAddPrivilege(List<string> lines, int level, Func<int, int> valueAt, string textKey)
    {
        int value = valueAt(level);
        if (value != 0 && (level < 2 || value != valueAt(level - 1)))
            lines.Add(TextStorage.GetText(textKey, value));
    }

    private static void CheckAndAddPrivilege(List<string> lines, int level, LinearTableFunction table, string textKey) =>
        CheckAndAddPrivilege(lines, level, vip => table.EvaluateAndRoundToInt(vip), textKey);

    private static int ToPercent(float share) => (int)Math.Round(share * 100f, MidpointRounding.ToEven);

    private static int CountFactorySlots(int vipLevel) => HeroUpgrade.Types.Sum(
        type => Enumerable.Range(0, HeroUpgrade.GetUpgradeSlots(type).Count)
            .Count(slot => HeroUpgrade.GetSlotInfo(type, slot).RequiredVipLevel <= vipLevel));

    private static void Report(string action, Action act)
    {
        EventManager.SendNewPlayerAction(action);
        act();
    }

    private static void Press(UIButton2? button)
    {
        if (button is { obj.active: true })
            button.OnAction?.Invoke();
    }

    [Sample]
    private static void Typical(VipPrivilegesWindow window) => PlayerData.Current.VIPLevel = 3;

    private void ShowLevel(int level)
    {
        m_vipLevel = Math.Clamp(level, 1, HighestLevel);
        SetContent();
    }

    private void SetContent()
    {
        m_title.SetTextById(m_vipLevel == PlayerData.Current.VIPLevel ? "VipPrivilegesWindow_CurrVIPTitle"
            : "VipPrivilegesWindow_Title", m_vipLevel);
        m_count.text = $"{m_vipLevel}/{HighestLevel}";
        m_text.text = string.Join('\n', GetPrivileges(m_vipLevel));
        m_leftButton.obj.SetActive(m_vipLevel > 1);
        m_rightButton.obj.SetActive(m_vipLevel < HighestLevel);
        m_vipWidget.SetContent();
        m_scroll.ResetPosition();
    }

    private void OnExpChanged(int beforeLevel, int currentLevel) => m_vipWidget.SetContent();
}
