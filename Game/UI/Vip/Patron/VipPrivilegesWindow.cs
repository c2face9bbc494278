/*
 * Pages through the VIP levels and lists what each one adds. Showing starts at the player's own
 * level; buttons and swipes go through ShowLevel, which keeps m_vipLevel in range and has
 * SetContent redraw the page. The lines come from the static GetPrivileges, which reads the game's
 * configuration and compares a level with the one below it. A change of experience redraws the
 * level widget alone.
 */
namespace Game.UI;

/// <summary>What each Patron level brings, a page for each. A page lists what is new on it, so nothing is said twice.</summary>
public sealed class VipPrivilegesWindow : Window, IStatusPanelButtonsHideBehaviour
{
    private const float UNREACHED_OPACITY = 0.2f;

    [Serialize] private UILabel m_title = null!, m_count = null!, m_text = null!;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private List<VipPrivilegeRow> m_privileges = [];

    /// <summary>That the lower levels' privileges stay.</summary>
    [Serialize] private UILabel m_previous = null!;
    [Serialize] private SceneObject m_previousRow = null!;

    /// <summary>One for each level.</summary>
    [Serialize] private List<Sprite> m_levels = [];

    /// <summary>Shown on a level that the player has.</summary>
    [Serialize] private SceneObject m_reached = null!;
    [Serialize] private VipLevelWidget m_vipWidget = null!;
    [Serialize] private UIButton2 m_chargeButton = null!, m_leftButton = null!, m_rightButton = null!, m_closeButton = null!;
    [Serialize] private SwipeNotifier m_swipe = null!;

    /// <summary>
    /// The page on view, counted from 1. ShowLevel and OnShow keep it between 1 and HighestLevel.
    /// </summary>
    private int m_vipLevel = 1;

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    private static int HighestLevel => GameParamsStorage.Player.MaxVIPLevel;
    /// <summary>
    /// There is no page for level 0, so a player without a level starts on page 1.
    /// </summary>
    private static int OwnLevel => Math.Clamp(PlayerData.Current.VIPLevel, 1, HighestLevel);

    /// <summary>The lines of a page, between what the level costs and that the lower ones are part of it.</summary>
    public static List<VipPrivilege> GetPrivileges(int level)
    {
        GeneralData data = GeneralData.Current;
        CampaignConfig campaign = data.CampaignConfig;
        CrewStorage.Constants crew = CrewStorage.Const;
        List<VipPrivilege> lines = [];

        // These lines compare for equality, so each appears on the page of the very level that
        // unlocks it and not on higher ones.
        AddIf(data.Misc.CrusadeDoubleRewardVip == level, "crusade", "VipPrivilegesWindow_CrusadeDoubleReward");
        AddIf(campaign.FourthTrophyVip == level, "trophy", "VipPrivilegesWindow_Trophy4");
        AddIf(campaign.FifthTrophyVip == level, "trophy", "VipPrivilegesWindow_Trophy5");
        AddIf(campaign.NormalRaid10_UnlockVipLevel == level, "raid-ticket", "VipPrivilegesWindow_CampaignRaid10");
        AddIf(campaign.EliteRaid1_UnlockVipLevel == level, "raid-ticket", "VipPrivilegesWindow_HardCampaignRaid1");
        AddIf(campaign.EliteRaidMax_UnlockVipLevel == level, "raid-ticket", "VipPrivilegesWindow_HardCampaignRaid10");
        AddIf(data.ChallengeStorage.Raid1_UnlockVipLevel == level, "raid-ticket", "VipPrivilegesWindow_ChallengeRaid1");

        AddIfChanged(data.Exchanger.VipToItemCount, "silver", "VipPrivilegesWindow_ExchangerPurchase");
        AddIfChanged(campaign.VipToMaxStaminaPurchase, "stamina", "VipPrivilegesWindow_StaminaPurchase");
        // The table holds a share, so 0.25 becomes 25 percent.
        CheckAndAddPrivilege(
            lines, level, vip => ToPercent(data.IAPStore.VIPBonusCoeff.Evaluate(vip)), "gold", "VipPrivilegesWindow_GoldBonus");
        AddIfChanged(data.UpgradeConfig.MUP_VipToResetLimit, "refresh", "VipPrivilegesWindow_MPReset");
        AddIfChanged(data.UpgradeConfig.MUP_VipToLimit, "timer", "VipPrivilegesWindow_MPLimit");
        AddIfChanged(campaign.VipToMaxDailyRetryResets, "refresh", "VipPrivilegesWindow_HardCampaignReset");

        // The key is misspelt, and stays so for whoever has translated it.
        AddIfChanged(campaign.VipToDailyRaidTickets, "auto", "VipProvilegesWindow_DailyRaidTickets");
        // This table holds a whole factor, so 1 is taken off to leave the gain: 1.5 becomes 50
        // percent, and 1 becomes 0, which adds no line.
        CheckAndAddPrivilege(lines, level, vip => ToPercent(data.Misc.VipToCrusadeSilverCoeff.Evaluate(vip) - 1), "crusade",
            "VipPrivilegesWindow_CrusadeSilverCoeff");
        CheckAndAddPrivilege(lines, level, CountFactorySlots, "factory", "VipPrivilegesWindow_FactorySlot");

        AddIf(crew.TwoUpgradesVipLevel == level, "crew", "VipPrivilegesWindow_Crew_TwoUpgrades");
        AddIf(crew.ThreeUpgradesVipLevel == level, "crew", "VipPrivilegesWindow_Crew_ThreeUpgrades");
        // Small, medium and big, in the order in which the text takes them.
        int[] packs = SizesOfPacks(level);
        // Listed on every page, unlike the lines above, and lit only if at least one size differs
        // from the level before. Level 1 has nothing to compare with and counts as new.
        lines.Add(new("crew", TextStorage.GetText("VipPrivilegesWindow_Crew_ExpPackSizes", packs[0], packs[1], packs[2]),
            IsNew: level < 2 || !packs.SequenceEqual(SizesOfPacks(level - 1))));
        int noAds = PlayerData.Current.NoAdsVIPLevel;
        // Stays on the list for all higher levels too, but is lit only on the level that brings
        // it.
        if (level >= noAds)
            lines.Add(new("video", TextStorage.GetText("VipPrivilegesWindow_NoAds"), IsNew: level == noAds));
        AddIf(DailyRewardGridState.Instance.GetCurrentGrid()?.Rewards.Exists(reward => reward.VIPLevel == level) == true,
            "gift", "VipPrivilegesWindow_SignInBonus");
        return lines;

        // Lines added here keep the record's default and are lit as new.
        void AddIf(bool isNew, string icon, string textKey)
        {
            if (isNew)
                lines.Add(new(icon, TextStorage.GetText(textKey)));
        }

        // The table is evaluated for this level and for the one before, and a line appears only if
        // the rounded numbers differ.
        void AddIfChanged(LinearTableFunction table, string icon, string textKey) =>
            CheckAndAddPrivilege(lines, level, vip => table.EvaluateAndRoundToInt(vip), icon, textKey);

        int[] SizesOfPacks(int vip) =>
            [.. new[] { crew.SmallExpPackId, crew.MediumExpPackId, crew.BigExpPackId }.Select(pack => crew.GetExpPackSize(pack, vip))];
    }

    public void SetPreviousPage() => ShowLevel(m_vipLevel - 1);

    public void SetNextPage() => ShowLevel(m_vipLevel + 1);

    protected override void OnInit()
    {
        m_leftButton.OnAction = () => Report("vip_previous_page", SetPreviousPage);
        m_rightButton.OnAction = () => Report("vip_next_page", SetNextPage);
        m_leftButton.GetEventListener().IsTappedOn = true;
        m_rightButton.GetEventListener().IsTappedOn = true;
        m_chargeButton.OnAction = () => Report("vip_buy", StatusPanel.PushIapStoreWindowTask);
        // Swiping right goes back a page and left goes on, as the content follows the finger.
        // Going through the buttons gives a swipe the same report and the same limits as a tap.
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
        Listen(() => PlayerData.OnVIPExpChanged += OnExpChanged, () => PlayerData.OnVIPExpChanged -= OnExpChanged);
    }

    protected override void OnFill() => SetContent();

    /// <summary>
    /// Offers a way back to the page on view, or null on the player's own page, where OnShow starts
    /// anyway. The level is copied first, so later paging doesn't change what the action shows.
    /// </summary>
    protected override Action? GetChoice()
    {
        int level = m_vipLevel;
        return level == OwnLevel ? null : () => ShowLevel(level);
    }

    private static void CheckAndAddPrivilege(
        List<VipPrivilege> lines, int level, Func<int, int> valueAt, string icon, string textKey)
    {
        // If a table gives 3, 5 and 5 for levels 2, 3 and 4, page 3 says 5 and page 4 leaves the
        // line out. A value of 0 is left out as well, and level 1 is not compared with a level 0.
        int value = valueAt(level);
        if (value != 0 && (level < 2 || value != valueAt(level - 1)))
            lines.Add(new(icon, TextStorage.GetText(textKey, value)));
    }

    /// <summary>
    /// Halves go to the even neighbour, so a share of 0.125 gives 12 and not 13.
    /// </summary>
    private static int ToPercent(float share) => (int)Math.Round(share * 100f, MidpointRounding.ToEven);

    /// <summary>
    /// Counts the slots of all upgrade types that are open at this level, including those from
    /// lower levels, so the line shows a total and not the gain.
    /// </summary>
    private static int CountFactorySlots(int vipLevel) => HeroUpgrade.Types.Sum(
        type => Enumerable.Range(0, HeroUpgrade.GetUpgradeSlots(type).Count)
            .Count(slot => HeroUpgrade.GetSlotInfo(type, slot).RequiredVipLevel <= vipLevel));

    private static void Report(string action, Action act)
    {
        EventManager.SendNewPlayerAction(action);
        act();
    }

    /// <summary>
    /// On the first and last page one button is hidden, and a swipe towards it does nothing. The
    /// same goes for null, which other swipe directions give.
    /// </summary>
    private static void Press(UIButton2? button)
    {
        if (button is { obj.active: true })
            button.OnAction?.Invoke();
    }

    [Sample]
    private static void Typical(VipPrivilegesWindow window) => PlayerData.Current.VIPLevel = 3;

    private void ShowLevel(int level)
    {
        // Callers may ask for one page too many, as the page buttons simply add or take off 1.
        m_vipLevel = Math.Clamp(level, 1, HighestLevel);
        SetContent();
    }

    private void SetContent()
    {
        // Compared with the real level and not with OwnLevel, so a player at level 0 doesn't see
        // page 1 titled as his current one.
        m_title.SetTextById(m_vipLevel == PlayerData.Current.VIPLevel ? "VipPrivilegesWindow_CurrVIPTitle"
            : "VipPrivilegesWindow_Title", m_vipLevel);
        m_count.text = Figures.Text($"{m_vipLevel}/{HighestLevel}");
        m_text.SetTextById("VipPrivilegesWindow_RequiredGold", GameParamsStorage.Player.GetExpForVIPLevel(m_vipLevel));
        List<VipPrivilege> privileges = GetPrivileges(m_vipLevel);
        UIHelper.InitWidgets(m_privileges, privileges.Count, (i, row) => row.SetContent(privileges[i]));
        // Page 1 has no lower level to include, so the row is hidden there.
        m_previousRow.SetActive(m_vipLevel > 1);
        m_previous.SetTextById("VipPrivilegesWindow_IncludesPrevious", m_vipLevel - 1);
        int reached = PlayerData.Current.VIPLevel;
        m_reached.SetActive(m_vipLevel <= reached);
        // Steps count from 0 and levels from 1: with level 3 reached, steps 0 to 2 are opaque and
        // the rest faint.
        UIHelper.InitWidgets(m_levels, HighestLevel, (i, step) => step.opacity = i < reached ? 1 : UNREACHED_OPACITY);
        m_leftButton.obj.SetActive(m_vipLevel > 1);
        m_rightButton.obj.SetActive(m_vipLevel < HighestLevel);
        m_vipWidget.SetContent();
        m_scroll.ResetPosition();
    }

    /// <summary>
    /// The page itself stays where the player is reading.
    /// </summary>
    private void OnExpChanged(int beforeLevel, int currentLevel) => m_vipWidget.SetContent();
}
