namespace Game.UI;

/// <summary>A won mission: its stars and their conditions, all it paid, and the way to fight it again.</summary>
public sealed class CampaignVictoryDebriefingWindow : DebriefingWindow
{
    private const int NEVER_DOUBLED_ITEM = 28249;
    private const int PLAYER_EXPERIENCE_ITEM = 14727;
    private const int LAST_LEVEL_WITHOUT_ADS = 2;

    /// <summary>Before each star lands; the template's animation keeps the same times.</summary>
    private static readonly float[] s_starSeconds = [71 / 60f, 20 / 60f, 20 / 60f];

    [Serialize] private List<SceneObject> m_stars = [];
    [Serialize] private List<Widget> m_starGlows = [];
    [Serialize] private List<Color> m_difficultyColors = [];
    [Serialize] private List<DebriefingStarConditionWidget> m_starConditions = [];
    [Serialize] private UIButton2 m_restartButton = null!;
    [Serialize] private PriceLabel m_stamina = null!;
    [Serialize] private UIButton2 m_adsButton = null!;

    /// <summary>Trophies are handed over once, so the list that the opener builds after the statistics lacks them.</summary>
    private List<SecureItemPack>? m_SecureItems;

    public List<SecureItemPack> Items { get; set; } = [];
    public bool CanWatchAds { get; set; }
    public override UILocation AttachedLocation => UILocation.DebriefVictory;
    protected override string ContinueAction => "debriefing_win_continue";
    protected override string StatisticsAction => "debriefing_win_statistics";

    private int Stars => BattleResult is { BattleType: BattleType.Campaign_Mission } result ? result.Stars : 0;

    internal override void ForgetBattle() => m_SecureItems = null;

    protected override void OnInit()
    {
        base.OnInit();
        m_restartButton.OnAction = () =>
        {
            // Without Fuel another page opens, and this one is opened anew behind it.
            m_SecureItems ??= [.. Items];
            if (MissionRestart.Try(BattleResult, "debriefing_win_restart"))
                m_SecureItems = null;
        };
        m_adsButton.OnAction = () =>
        {
            Report("debriefing_new_item_window_watch_ads");
            TrophiesState.Instance.WatchVideoAd(OnAdvertisement,
                [.. Items.Where(pack => pack.Id is not (NEVER_DOUBLED_ITEM or PLAYER_EXPERIENCE_ITEM)).Select(pack => pack.Clone())]);
        };
    }

    protected override void Fill()
    {
        ShowStars();
        if (m_SecureItems is { Count: > 0 })
            Items = m_SecureItems;
        ShowRewards(Items);
        NameGift();
        m_adsButton.isEnabled = true;
        m_adsButton.obj.SetActive(CanWatchAds && PlayerData.WorkingCopy?.Level > LAST_LEVEL_WITHOUT_ADS);
        ShowRestart();
        Listen(() => Inventory.OnChanged += ShowRestart, () => Inventory.OnChanged -= ShowRestart);
    }

    protected override void OnFill()
    {
        // A new language opens the page anew, as the statistics do.
        if (CWindowState is WindowState.ShowAnimation or WindowState.Active)
            m_SecureItems ??= [.. Items];
        base.OnFill();
    }

    protected override void OnOpenStatistics() => m_SecureItems ??= [.. Items];

    protected override void Leave()
    {
        ForgetBattle();
        base.Leave();
    }

    [Sample]
    private static void Won(CampaignVictoryDebriefingWindow window)
    {
        Campaign.SetMissionParameters(Campaign.NextMission, MissionDifficulty.Normal);
        Campaign.CancelMission();
        window.BattleResult = SampleBattles.Result(BattleType.Campaign_Mission);
        window.Items = [.. SampleBattles.Rewards().Select(pack => new SecureItemPack(pack))];
    }

    /// <summary>Its gift holds silver, too.</summary>
    [Sample]
    private static void First(CampaignVictoryDebriefingWindow window)
    {
        Won(window);
        PlayerData.Current.GetMissionStats(Campaign.LastActiveMission!).GetStats(MissionDifficulty.Normal).CompleteTimes = 1;
        window.Items.Add(new SecureItemPack(CurrencyStorage.Const.SilverId, 520));
    }

    /// <summary>More than fit in a row at their full size, and the offer to double them.</summary>
    [Sample]
    private static void ManyRewards(CampaignVictoryDebriefingWindow window)
    {
        Won(window);
        PlayerData.Current.Level = LAST_LEVEL_WITHOUT_ADS + 1;
        window.CanWatchAds = true;
        window.Items.AddRange(SampleBattles.Rewards().Take(2).Select(pack => new SecureItemPack(pack)));
    }

    private static IEnumerator PlayStarSounds(int stars)
    {
        foreach (float seconds in s_starSeconds.Take(stars))
        {
            yield return Wait.RealSeconds(seconds);
            SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_DebriefingStar);
        }
    }

    /// <summary>The gift of a first victory lies on a card of its own, behind what the battle has paid of the same.</summary>
    private void NameGift()
    {
        MissionStats.MissionStatsData? stats = Campaign.LastActiveMission is { } mission
            ? PlayerData.Current.GetMissionStats(mission).GetStats(Campaign.LastActiveDifficulty) : null;
        string gift = stats is { CompleteTimes: 1 } ? TextStorage.GetText("Debriefing_FirstVictory") : "";
        HashSet<int> paid = [];
        foreach (ItemWidget card in m_rewards!.Cards)
            card.Remark = paid.Add(card.ItemPack!.Id) ? "" : gift;
    }

    private void ShowStars()
    {
        StarsConditionData? rules = BattleResult?.BattleInstance?.StarsCondition;
        for (int i = 0; i < m_stars.Count; i++)
        {
            m_stars[i].SetActive(i < Stars);
            m_starGlows[i].color = m_difficultyColors[(int)Campaign.ActiveDifficulty];
            m_starConditions[i].obj.SetActive(rules is not null);
            if (rules is not null)
                m_starConditions[i].SetContent(StarsConditionData.GetStarDescription(rules, i), rules.StarIsRecieved(i));
        }

        if (!IsSeenAgain)
            StartRoutine(PlayStarSounds(Stars));
    }

    /// <summary>The price stands beside the Fuel that the player holds, and that grows again.</summary>
    private void ShowRestart() => UIHelper.UpdateRestartBattleButton(
        BattleResult, Campaign.LastActiveMission, Campaign.LastActiveDifficulty, m_restartButton, m_stamina);

    private void OnAdvertisement(AdsShowResult result)
    {
        m_adsButton.isEnabled = false;
        if (result != AdsShowResult.Finished)
            return;

        // The items are paid already. This one is only a picture of experience, and would do nothing in the inventory.
        foreach (SecureItemPack pack in Items.Where(pack => pack.Id == PLAYER_EXPERIENCE_ITEM))
            PlayerData.Current.AddExperience(pack.Count);

        Items = m_SecureItems =
            [.. Items.Select(pack => new SecureItemPack(pack.Id, pack.Id == NEVER_DOUBLED_ITEM ? pack.Count : pack.Count * 2))];
        m_rewards!.Show(Items);
        SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_RewardX2);
    }
}
