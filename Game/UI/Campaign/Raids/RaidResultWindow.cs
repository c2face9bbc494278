/*
 * Fills the raid window with rows, totals and bonuses, and handles the repeat and advertisement
 * buttons. OnShow fills everything from Result, then StartReveal in the base plays it in, calling
 * OnRowsShown for the bonus block and OnRevealed to enable the buttons. A repeat puts a new Result
 * in place and runs OnShow again, so OnShow must reset whatever the previous round of showing has
 * changed. Result has to be set before the window is shown, or Raid throws.
 */
namespace Game.UI;

/// <summary>What a raid of a mission or a challenge has brought, with the extras of all rounds. It can be repeated from here.</summary>
public sealed class RaidResultWindow : RaidResultWindowBase
{
    public const float VideoButtonUpdateTimeSec = 1;

    [Serialize] private Form m_bonusBlock = null!;
    [Serialize] private SceneObject m_bonusTitle = null!;
    [Serialize] private List<ItemWidget> m_bonusItems = [];
    [Serialize, GameTag(Tag_UIForm.RaidResult_RepeatButton)] private UIButton2 m_repeatButton = null!;
    [Serialize] private UIButton2 m_adsButton = null!;
    [Serialize] private SceneObject m_watchVideo = null!, m_noVideo = null!;

    private double m_lastVideoButtonUpdate;

    public RaidResult? Result { get; set; }

    /// <summary>Raids once more; null when that could not be done.</summary>
    public Func<RaidResult?>? OnRepeat { get; set; }

    private RaidResult Raid => Result
        ?? throw new InvalidOperationException("The raid's window has nothing to show: its opener must set Result");

    protected override void OnInit()
    {
        base.OnInit();
        m_repeatButton.OnAction = OnRepeatButton;
        m_adsButton.OnAction = OnAdsButton;
    }

    protected override void OnShow()
    {
        m_title.text = Raid.Count == 1
            ? TextStorage.GetText("DebriefingRaid_Title1")
            : TextStorage.GetText("DebriefingRaid_TitleN", Raid.Count);
        // Has to come before StartReveal, which collects the total cards that are active at that
        // moment and shows rows already filled.
        SetRewards();
        UpdateWatchAdButton();
        m_repeatButton.isEnabled = m_adsButton.isEnabled = false;
        m_bonusBlock.obj.SetActive(false);

        // The lesson's raid costs nothing, so it can't be had again and again.
        m_repeatButton.obj.SetActive(!TutorialLogic.Current.IsStarted(TutorialType.Raid));
        StartReveal(Raid.Count);
    }

    protected override Action? GetChoice()
    {
        // Remembers the raid on display now, since a repeat may have replaced Result by the time
        // the returned action runs.
        RaidResult? last = Result;
        Action? skip = base.GetChoice();
        return () =>
        {
            if (last != Result)
            {
                Result = last;
                OnShow();
            }

            // Comes after OnShow because StartReveal clears the skip flag; set earlier, it would
            // be lost and the whole reveal would play again.
            skip?.Invoke();
        };
    }

    protected override void OnRowsShown(Event entrance)
    {
        m_bonusBlock.obj.SetActive(true);
        m_bonusBlock.PlayAnimation(entrance);
    }

    protected override void OnRevealed()
    {
        m_repeatButton.isEnabled = m_adsButton.isEnabled = true;
        UpdateWatchAdButton();
    }

    protected override void OnAfterHide()
    {
        IAPStoreState.Instance.TriggerOffers(setupNextOffer: true);
        IAPStoreState.Instance.OnShowPendingOffer();
    }

    protected override void OnWindowUpdate()
    {
        if (!m_adsButton.isEnabled && Time.real - m_lastVideoButtonUpdate < VideoButtonUpdateTimeSec)
            UpdateWatchAdButton();
    }

    [Sample, StaysOnBack] private static void Typical(RaidResultWindow window) => window.Result = Sample(3);
    [Sample] private static void Single(RaidResultWindow window) => window.Result = Sample(1);
    [Sample, StaysOnBack] private static void Ten(RaidResultWindow window) => window.Result = Sample(10);

    private static RaidResult Sample(int rounds)
    {
        var result = new RaidResult();
        for (int round = 0; round < rounds; round++)
        {
            BattleReward reward = Campaign.GetReward(
                SampleModes.Mission, MissionDifficulty.Normal, out List<SecureItemPack> usual, out List<SecureItemPack> main,
                out List<SecureItemPack> bonus, raid: true)!;
            // The total cards also show how much the player holds, read from the inventory, so the
            // sample's haul has to be in it.
            PlayerData.Current.Inventory.AddRange(reward.Items);
            result.List.Add(new RaidResultEntry(round, reward, usual, main, bonus));
        }

        return result;
    }

    /// <summary>Crew experience comes in packs of three sizes, and is held as one currency.</summary>
    private static List<SecureItemPack> WithCrewExperienceAsOne(IEnumerable<SecureItemPack> items)
    {
        CrewStorage.Constants crew = CrewStorage.Const;
        ILookup<bool, SecureItemPack> totals = items.ToLookup(pack => crew.IsExpPack(pack.Id));
        // If the packs were worth 100 and 500, three of the first and two of the second would make
        // one entry of 1300, put after the other items. The arithmetic saturates instead of
        // overflowing, and a sum of 0 adds no entry.
        int experience = totals[true].Aggregate(0, (sum, pack) =>
            Saturating.Add(sum, Saturating.Multiply(crew.GetExpPackSize(pack.Id, PlayerData.Current.VIPLevel), pack.Count)));
        return experience == 0 ? [.. totals[false]] : [.. totals[false], new SecureItemPack(crew.ExpCurrencyId, experience)];
    }

    private void SetRewards()
    {
        var total = new BattleReward();
        var bonus = new BattleReward();
        foreach (RaidResultEntry entry in Raid.List)
        {
            total.AddReward(entry.TotalReward);
            bonus.AddItems(entry.BonusReward);
        }

        m_bonusTitle.SetActive(bonus.Items.Count > 0);
        UIHelper.InitWidgets(m_bonusItems, bonus.Items.Count, (i, card) => card.SetContent(bonus.Items[i]));
        SetTotals(WithCrewExperienceAsOne(total.Items));
        UIHelper.InitWidgets(m_raidResult, Raid.Count, (i, row) => row.SetContent(Raid.List[i]));
    }

    private void UpdateWatchAdButton()
    {
        m_lastVideoButtonUpdate = Time.real;

        // It doubles the trophies, and the autopilot may have brought none.
        bool hasTrophies = Raid.List.Exists(round => round.MainReward.Count > 0);
        // Needs a trophy in at least one round, the raid lesson completed and the raid's own
        // consent.
        m_adsButton.obj.SetActive(hasTrophies && TutorialLogic.Current.IsCompleted(TutorialType.Raid) && Raid.CanWatchAd);
        bool isSkipped = GameCore.Ads?.AdsSkipAvailable == true;
        m_watchVideo.SetActive(!isSkipped);
        m_noVideo.SetActive(isSkipped);
    }

    private void OnRepeatButton()
    {
        if (!m_handleTap)
            return;

        // Result is replaced before OnShow, which reads it for the title, rows and totals. Null
        // closes the window.
        if (OnRepeat?.Invoke() is { } result)
        {
            Result = result;
            OnShow();
        }
        else
        {
            Close();
        }
    }

    private void OnAdsButton()
    {
        if (!m_handleTap)
            return;

        Raid.WatchVideoAd(result =>
        {
            // Must run before the doubling effects are added: refilling a row returns its effects
            // to the pool and marks anew which cards are trophies, and OnAdsDoubleReward goes by
            // those marks.
            SetRewards();
            UpdateWatchAdButton();
            if (result != AdsShowResult.Finished)
                return;

            m_raidResult.Take(Raid.Count).ToList().ForEach(row => row.OnAdsDoubleReward());
            SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_RewardX2);
        });
        UpdateWatchAdButton();
    }
}
