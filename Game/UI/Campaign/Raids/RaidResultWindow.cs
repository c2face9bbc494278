namespace Game.UI;

/// <summary>
/// What a raid has brought: a row for each round, the extras of all of them, and what the player now holds of everything he got.
/// The rows come one after the other; the button that goes on shows the rest at once.
/// </summary>
public sealed class RaidResultWindow : Window
{
    public const float VideoButtonUpdateTimeSec = 1;

    private const float BETWEEN_TOTALS = 0.1f, SCROLL_SECONDS = 0.2f;

    [Serialize] private UILabel m_title = null!;
    [Serialize] private UIScrollView m_runsScroll = null!, m_totalsScroll = null!;
    [Serialize] private List<RaidResultWidget> m_runs = [];
    [Serialize] private Form m_bonusBlock = null!;
    [Serialize] private SceneObject m_bonusTitle = null!;
    [Serialize] private List<ItemWidget> m_bonusItems = [];
    [Serialize] private List<RaidResultItemWidget> m_totals = [];
    [Serialize, GameTag(Tag_UIForm.RaidResult_RepeatButton)] private UIButton2 m_repeatButton = null!;
    [Serialize, GameTag(Tag_UIForm.RaidResult_NextButton)] private UIButton2 m_nextButton = null!;
    [Serialize] private UIButton2 m_adsButton = null!;
    [Serialize] private SceneObject m_watchVideo = null!, m_noVideo = null!;

    /// <summary>The pause between two rows.</summary>
    [Serialize] private float m_popDelay = 0.8f;

    private bool m_handleTap, m_skipAnimationTrigger;
    private double m_lastVideoButtonUpdate;

    public RaidResult? Result { get; set; }

    /// <summary>Raids once more; null when that could not be done.</summary>
    public Func<RaidResult?>? OnRepeat { get; set; }

    private RaidResult Raid => Result
        ?? throw new InvalidOperationException("The raid's window has nothing to show: its opener must set Result");

    protected override void OnInit()
    {
        m_repeatButton.OnAction = OnRepeatButton;
        m_adsButton.OnAction = OnAdsButton;
        m_nextButton.OnAction = () =>
        {
            if (m_handleTap)
                Close();
            else
                m_skipAnimationTrigger = true;
        };
        BindInputEvent(InputEvent.ButtonBack, m_nextButton);
    }

    protected override void OnShow()
    {
        (m_handleTap, m_skipAnimationTrigger) = (true, false);
        m_title.text = Raid.Count == 1
            ? TextStorage.GetText("DebriefingRaid_Title1")
            : TextStorage.GetText("DebriefingRaid_TitleN", Raid.Count);
        SetRewards();
        UpdateWatchAdButton();
        m_totalsScroll.ResetPosition();
        StopRoutines();
        StartRoutine(Present());
    }

    protected override void OnHide() => StopRoutines();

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
                SampleModes.Mission, MissionDifficulty.Normal, out var usual, out var main, out var bonus, raid: true)!;
            PlayerData.Current.Inventory.AddRange(reward.Items);
            result.List.Add(new RaidResultEntry(round, reward, usual, main, bonus));
        }

        return result;
    }

    /// <summary>Crew experience comes in packs of three sizes, and is held as one currency.</summary>
    private static List<SecureItemPack> WithCrewExperienceAsOne(IEnumerable<SecureItemPack> items)
    {
        CrewStorage.Constants crew = CrewStorage.Const;
        int[] packs = [crew.SmallExpPackId, crew.MediumExpPackId, crew.BigExpPackId];
        List<SecureItemPack> totals = [.. items];
        if (totals.RemoveAll(pack => packs.Contains(pack.Id)) > 0)
            totals.Add(new SecureItemPack(crew.ExpCurrencyId, 1));
        return totals;
    }

    private void SetRewards()
    {
        (BattleReward total, BattleReward bonus) = (new(), new());
        foreach (RaidResultEntry entry in Raid.List)
        {
            total.AddReward(entry.TotalReward);
            bonus.AddItems(entry.BonusReward);
        }

        List<SecureItemPack> totals = WithCrewExperienceAsOne(total.Items);
        m_bonusTitle.SetActive(bonus.Items.Count > 0);
        UIHelper.InitWidgets(m_bonusItems, bonus.Items.Count, (i, card) => card.SetContent(bonus.Items[i]));
        UIHelper.InitWidgets(m_totals, totals.Count, (i, card) =>
            card.SetContent(totals[i].Id, PlayerData.Current.Inventory.GetCount(totals[i].Id)));
        UIHelper.InitWidgets(m_runs, Raid.Count, (i, row) => row.SetContent(Raid.List[i]));
    }

    private void UpdateWatchAdButton()
    {
        m_lastVideoButtonUpdate = Time.real;
        m_adsButton.obj.SetActive(TutorialLogic.Current.IsCompleted(TutorialType.Raid) && Raid.CanWatchAd);
        bool isSkipped = GameCore.Ads?.AdsSkipAvailable == true;
        m_watchVideo.SetActive(!isSkipped);
        m_noVideo.SetActive(isSkipped);
    }

    private void OnRepeatButton()
    {
        if (!m_handleTap)
            return;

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
            SetRewards();
            UpdateWatchAdButton();
            if (result != AdsShowResult.Finished)
                return;

            m_runs.Take(Raid.Count).ToList().ForEach(row => row.OnAdsDoubleReward());
            SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_RewardX2);
        });
        UpdateWatchAdButton();
    }

    private IEnumerator Present()
    {
        m_handleTap = m_repeatButton.isEnabled = m_adsButton.isEnabled = false;
        List<RaidResultItemWidget> totals = m_totals.FindAll(card => card.obj.activeSelf);
        totals.ForEach(card => card.SampleAnimation(Event.Custom1, SampleMethod.FirstFrame));
        m_runs.ForEach(row => row.obj.SetActive(false));
        m_bonusBlock.obj.SetActive(false);
        Event entrance = Raid.Count == 1 ? Event.Custom1 : Event.Custom2;
        for (int i = 0; i < Raid.Count && !m_skipAnimationTrigger; i++)
        {
            m_runs[i].obj.SetActive(true);
            if (i == 0)
                m_runsScroll.ResetPosition();
            else
                ScrollToEnd();
            m_runs[i].PlayAnimation(i == 0 ? Event.Custom1 : entrance);
            for (double end = Time.real + m_popDelay; Raid.Count > 1 && Time.real < end && !m_skipAnimationTrigger;)
                yield return null;
        }

        bool isSkipping = m_skipAnimationTrigger;
        foreach (RaidResultWidget row in m_runs.Take(isSkipping ? Raid.Count : 0))
        {
            row.obj.SetActive(true);
            row.SampleAnimation(Event.Custom1, SampleMethod.LastFrame);
        }

        m_bonusBlock.obj.SetActive(true);
        ScrollToEnd();
        m_bonusBlock.PlayAnimation(entrance);
        foreach (RaidResultItemWidget card in totals)
        {
            if (isSkipping)
            {
                card.SampleAnimation(entrance, SampleMethod.LastFrame);
                continue;
            }

            card.PlayAnimation(entrance);
            yield return Wait.RealSeconds(BETWEEN_TOTALS);
        }

        m_handleTap = m_repeatButton.isEnabled = m_adsButton.isEnabled = true;
        UpdateWatchAdButton();
    }

    private void ScrollToEnd()
    {
        m_runsScroll.RecalculateBounds();
        if (m_runsScroll.canMoveY)
            m_runsScroll.SetDragAmount(0, 1, seconds: SCROLL_SECONDS);
    }
}
