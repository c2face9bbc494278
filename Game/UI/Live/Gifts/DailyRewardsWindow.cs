/*
 * Runs the calendar of daily gifts on top of DailyRewardGridState, which holds the claim count and
 * the time of the last claim. UpdateContent redraws everything from that state and is called on
 * showing, after each claim and when a new day starts. ClaimFree and ClaimAds both pay through
 * Collect, which claims, commits and confirms. Collect is static and needs no open window, so it
 * can also run as part of a queue through its show parameter.
 */
namespace Game.UI;

/// <summary>The calendar of daily gifts. Each day pays once, and once more for an advertisement.</summary>
public sealed class DailyRewardsWindow : Window
{
    /// <summary>
    /// Used only to find the first card of a line when scrolling. It has to match the number of
    /// columns in the layout.
    /// </summary>
    private const int CARDS_IN_LINE = 8;
    private const float EFFECT_DELAY = 0.5f;

    [Serialize] private List<DailyRewardWidget> m_rewards = [];
    [Serialize] private ItemWidget m_nextReward = null!, m_nextVIPBonus = null!;
    [Serialize] private Form m_nextVIPBonusForm = null!;
    [Serialize] private SceneObject m_nextVIPBonusLock = null!;
    [Serialize] private UILabel m_currentRewardTitle = null!, m_vipLevel = null!, m_superBonusTitle = null!;
    [Serialize] private UIButton2 m_acceptButton = null!, m_adsButton = null!;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private GiftBanner m_superBonusBanner = null!;

    /// <summary>Lies on today's card while its gift waits.</summary>
    [Serialize] private SceneObject m_activeFx = null!;
    [Serialize] private Color m_lockedColor;

    private static DailyRewardGridState State => DailyRewardGridState.Instance;

    /// <param name="reposition">Scrolls to today's line.</param>
    public void UpdateContent(bool reposition)
    {
        // Without a grid the list is empty, and the lookups below then give null instead of
        // failing.
        List<DailyReward> rewards = State.GetCurrentGrid()?.Rewards ?? [];
        // Written at each refresh, so also after a claim and at the start of a day.
        State.LastOpenedTime = TimeManager.CurrentDateTime;
        bool canClaim = State.CanClaim();
        // ClaimCount is the index of the next gift. While that can be claimed it is today's; once
        // claimed, today's is the one before. With 4 claims, today is 4 before claiming the next
        // gift and 3 when today's is already taken. It is -1 if nothing was ever claimed and
        // nothing can be.
        int today = State.ClaimCount - (canClaim ? 0 : 1);
        DailyReward? reward = rewards.ElementAtOrDefault(today);
        ShowToday(reward, today);

        UIHelper.InitWidgets(m_rewards, rewards.Count, rename: true, onInit: (i, card) =>
        {
            card.RewardIndex = i;
            card.TodayRewardIndex = today;
            card.OnCollect = ClaimFree;
            card.UpdateContent(rewards[i], State.ClaimCount);
        });
        if (reposition)
        {
            m_scroll.ResetPosition();
            // Integer division rounds down to the start of the line: for today 9, 9 / 8 * 8 is 8,
            // the first card of the second line. The -1 case is raised to 0.
            if (m_rewards.ElementAtOrDefault(Math.Max(today, 0) / CARDS_IN_LINE * CARDS_IN_LINE) is { } first)
                m_scroll.Reveal(first.transform);
        }

        // Off until the routine has moved it, or it would still lie on the card it marked before.
        m_activeFx.SetActive(false);
        if (canClaim && m_rewards.ElementAtOrDefault(today) is { } card)
            StartRoutine(PlayActiveEffect(card));

        bool hasAdvertisement = GameCore.Ads?.IsReady(GameAds.Type.DailyReward) == true && !State.AdsClaimed;
        // The two buttons never show together. The accept button also stands there disabled when
        // nothing can be claimed and no advertisement is on offer.
        m_acceptButton.obj.SetActive(canClaim || !hasAdvertisement);
        m_acceptButton.isEnabled = canClaim;
        // A ship ticket is not offered a second time for an advertisement.
        m_adsButton.obj.SetActive(!canClaim && hasAdvertisement && reward is { Item.ItemData: not HeroTicketData });
        SetSuperBonus(rewards);
    }

    public void ClaimFree()
    {
        // Both the button and today's card lead here, so the check is made here and not left to
        // either of them.
        if (!State.CanClaim())
            return;

        EventManager.SendNewPlayerAction("daily_rewards_claim_free");
        Collect(ads: false);
        UpdateContent(reposition: false);
    }

    public void ClaimAds()
    {
        if (GameCore.Ads?.IsReady(GameAds.Type.DailyReward) != true)
            return;

        EventManager.SendNewPlayerAction("daily_rewards_claim_ads");
        GameCore.Ads.Process(GameAds.Type.DailyReward, result =>
        {
            // An advertisement that was not watched to the end pays nothing and changes nothing.
            if (result != AdsShowResult.Finished)
                return;

            // The last reward is the next one again. A claim that is refused must not set the calendar back, and a day that has begun
            // since the last one keeps its own gift.
            bool isNewDay = State.CanClaim();
            // Both values are kept before the claim so that they can be put back. With 4 claims
            // the count goes to 3, and Collect pays index 3 again.
            int claimed = State.ClaimCount;
            DateTime lastClaim = State.LastClaimTime;
            State.ClaimCount = Math.Max(claimed - 1, 0);
            // Collect must stand first: the other way round, a new day would skip the payment. On
            // a new day the old count and time return after paying, so the new day's own gift can
            // still be claimed.
            if (!Collect(ads: true) || isNewDay)
            {
                State.ClaimCount = claimed;
                State.LastClaimTime = lastClaim;
            }
            UpdateContent(reposition: false);
        });
    }

    /// <summary>Collects the next gift and shows it.</summary>
    /// <param name="show">Takes the confirmation, to run it in its turn. Without it, that opens at once.</param>
    internal static bool Collect(bool ads, Action<TaskBase>? show = null)
    {
        // Index and reward are read before State.Claim, so they name the gift being paid and not
        // the one after it.
        int index = State.ClaimCount;
        DailyReward? reward = State.GetCurrentGrid()?.Rewards.ElementAtOrDefault(index);
        ItemPack? item = null;
        // The claim runs inside the observed call, so any ship it brings is noticed, and item is
        // filled by the time it is checked below.
        bool showsShip = ShipCollectedWindow.ObserveShipCollection(() => item = State.Claim(ads)) > 0;
        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ClaimDailyReward);
        if (item is null || reward is null)
            return false;

        DataSync.CommitAll();
        // With a ship collected there is no confirmation, and show is not called, though the claim
        // still counts as a success.
        if (showsShip)
            return true;

        var confirmation = new WindowTask<DailyRewardNotifWindow>(window =>
        {
            window.Reward = reward;
            window.Item = item;
            window.RewardIndex = index;
        });
        if (show is null)
            confirmation.Run();
        else
            show(confirmation);
        return true;
    }

    protected override void OnInit()
    {
        m_acceptButton.OnAction = ClaimFree;
        m_adsButton.OnAction = ClaimAds;
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            EventManager.SendNewPlayerAction("daily_rewards_back");
            Close();
        });
    }

    protected override void OnShow()
    {
        UpdateContent(reposition: true);
        // Keeps an open calendar right when the day changes. The second action takes the handler
        // off again.
        Listen(() => DailyLogicTimer.OnDayStart += ShowNewDay, () => DailyLogicTimer.OnDayStart -= ShowNewDay);
    }

    [Sample]
    private static void TenthDay(DailyRewardsWindow window)
    {
        // Nine claims and no recent one make index 9 today's, in the second line of cards.
        State.ClaimCount = 9;
        State.LastClaimTime = default;
    }

    [Sample]
    private static void Claimed(DailyRewardsWindow window)
    {
        State.ClaimCount = 4;
        State.LastClaimTime = TimeManager.CurrentDateTime;
    }

    private void ShowNewDay() => UpdateContent(reposition: true);

    private void ShowToday(DailyReward? reward, int today)
    {
        m_nextReward.obj.SetActive(reward is not null);
        bool hasBonus = reward is { VIPLevel: > 0 };
        m_nextVIPBonusForm.obj.SetActive(hasBonus);
        // Set even when there is no reward for today, unlike the rest below.
        m_currentRewardTitle.SetTextById("DailyRewardWindow_RewardDay", today + 1);
        if (reward is null)
            return;

        m_nextReward.SetContent(reward.Item);
        if (!hasBonus)
            return;

        bool isLocked = PlayerData.Current.VIPLevel < reward.VIPLevel;
        m_nextVIPBonusLock.SetActive(isLocked);
        (m_nextVIPBonusForm.Saturate, m_nextVIPBonusForm.Color) = isLocked ? (0, m_lockedColor) : (1, Color.white);
        // Shows only what the patron gets on top: for 50 items and a coefficient of 3 that is 50 *
        // 2 = 100. The product is capped instead of overflowing.
        m_nextVIPBonus.SetContent(reward.Item.Id, Saturating.Multiply(reward.Item.Count, reward.VIPCoeff - 1));
        m_vipLevel.SetTextById("DailyRewardWindow_Vip", reward.VIPLevel);
    }

    private void SetSuperBonus(List<DailyReward> rewards)
    {
        // Looks from the next unclaimed gift onwards. FindIndex accepts a start equal to the count
        // and then returns -1, but throws beyond it, hence the Math.Min: 31 claims on a grid of 30
        // start at 30 and find nothing.
        int index = rewards.FindIndex(Math.Min(State.ClaimCount, rewards.Count), reward => !string.IsNullOrEmpty(reward.SuperBonusBanner));
        m_superBonusBanner.obj.SetActive(index >= 0);
        if (index < 0)
            return;

        m_superBonusBanner.SetContent(rewards[index].SuperBonusBanner, rewards[index].Item);
        m_superBonusTitle.SetTextById("DailyRewardWindow_SuperBonus", index + 1);
    }

    private IEnumerator PlayActiveEffect(DailyRewardWidget card)
    {
        yield return Wait.RealSeconds(EFFECT_DELAY);
        // The position is read after the wait, so it is where the card stands once the window has
        // scrolled to it.
        m_activeFx.transform.position = card.transform.position;
        m_activeFx.SetActive(true);
        PlayAnimation(Event.Custom1);
    }
}
