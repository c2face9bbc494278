/*
 * Collects quest rewards, daily gifts, mail, advertisement rewards, loot and chests in one pass
 * without waiting. Visit calls Claim before Grow, so that what was gathered can go into the ships
 * at once, and does so again after each mission that Play accepts. Repeated steps go on until the
 * game's own check or purchase refuses, which is what ends their loops. IsOpen also tells the
 * flagship and mine code which maps he can reach. Begin registers BriefAds, through which an
 * advertisement ends within the call that shows it.
 */
namespace Game.Modes;

// All that the game gives away for a few taps.
internal sealed partial class PlainPlayer
{
    private static readonly GameAds.Type[] s_ads = [GameAds.Type.Stamina, GameAds.Type.Silver, GameAds.Type.Gold];

    private static void Claim()
    {
        QuestStates.Instance?.UpdateQuests();
        QuestCommands.ClaimAll();
        foreach (QuestActivityTypes type in Enum.GetValues<QuestActivityTypes>())
            DailyQuestsWindow.ClaimActivityRewards(type);
        foreach (ExtendedQuestData list in GeneralData.Current.Quests.ExtendedQuests.Where(InGameActivitiesWindow.IsFreeGiftAvailable))
            QuestStates.Instance!.ClaimFreeReward(list.Type);

        if (Me.DailyRewardGridState.CanClaim())
            Me.DailyRewardGridState.Claim(ads: false);
        if (Me.DailyNewbiesRewardState.CanClaimDailyReward())
            Me.DailyNewbiesRewardState.ClaimDailyReward();
        // ToList takes the letters first, so that claiming can't disturb the list while it is
        // being walked.
        Me.Mail.Where(mail => mail is { HasRewards: true, HasClaimed: false }).ToList().ForEach(mail => MailClaim.Take(mail));
        WatchAdvertisements();
        PickUpLoot();

        // Gold buys gold chests, and nothing else.
        while (Me.Containers.GetState(ContainerPosition.Left, ignoreEvents: false).FreeCount > 0 && Open(ContainerPosition.Left))
        {
        }

        // There is no test for free openings here: he opens these chests for as long as he can pay
        // the current price.
        while (Open(ContainerPosition.Right))
        {
        }

        BareBattle.DropPopUps();
    }

    /// <summary>
    /// False means either that the price can't be met or that the purchase failed. Both must end
    /// the loops in Claim, which have no other exit for a paid chest.
    /// </summary>
    private static bool Open(ContainerPosition chest) =>
        Me.Containers.GetCurrentPrice(chest).CanCharge() && Me.Containers.Purchase(chest, out _, []);

    private static void WatchAdvertisements()
    {
        foreach (GameAds.Type type in s_ads)
        {
            // BriefAds is always ready, so the end of this loop rests on what GameCore.Ads
            // answers. Without a GameCore.Ads the comparison with true fails and nothing is shown.
            while (GameCore.Ads?.IsReady(type) == true)
                GameCore.Ads.Process(type, onFinished: null);
        }
    }

    /// <summary>What lies about on the maps that he can reach, save what costs Fuel.</summary>
    private static void PickUpLoot()
    {
        foreach (SpaceCountersData.CampaignCounter counter in SpaceCountersData.Instance.CampaignCounters)
        {
            if (counter.Type == CounterType.Loot && IsOpen(counter.Episode) && Me.Loot.HasSpawned(counter.Id)
                && Me.Loot.GetState(counter.Id) is { LootData: { InteractEnergyConsumption: 0, Type: not LootData.LootType.AdsGold } } loot)
            {
                loot.Collect(onClaimed: () => { });
            }
        }
    }

    /// <summary>
    /// Being unlocked at normal difficulty is enough. A map name that no episode carries counts as
    /// closed.
    /// </summary>
    private static bool IsOpen(string map) => EpisodeStorage.Instance.Items.Any(
        episode => episode.MapScene == map && Me.IsEpisodeUnlocked(episode, MissionDifficulty.Normal));

    /// <summary>Shows advertisements that are over at once: he has the patience, and a measurement hasn't.</summary>
    private sealed class BriefAds : IAdsProvider
    {
        public string Name => nameof(BriefAds);
        public GameAds.AdProviderTypes AdType => GameAds.AdProviderTypes.FakeAds;
        public int Priority => int.MaxValue;
        public bool IsSupported => true;
        public bool IsInitialized => true;
        public bool IsShowing => false;
        public bool IsEnabled => true;

        public void Initialize(GameAds.ProviderData data)
        {
        }

        public bool IsReady() => true;

        /// <summary>
        /// The result is handed over before Show returns, so no frame has to pass between two
        /// advertisements.
        /// </summary>
        public void Show(Action<AdsShowResult> onResult) => onResult(AdsShowResult.Finished);
    }
}
