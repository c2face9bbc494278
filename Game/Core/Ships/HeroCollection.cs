namespace Game.Core;

/// <summary>The ships that a player owns, their fleets for every mode, and the slots of the factory.</summary>
public sealed partial class HeroCollection
{
    public const int INVALID_ID = -1;

    private static readonly SeededRandom s_random = new(nameof(HeroCollection));

    public event Action<HeroInstance>? OnHeroAdded;

    /// <summary>Told the ship's id and its level before and after.</summary>
    public event Action<int, int, int>? OnLevelUpgrade;

    /// <summary>Told the ship's id and its fractional rank before and after.</summary>
    public event Action<int, float, float>? OnRankUpgrade;

    /// <summary>In the order in which they were gained.</summary>
    [Member(3), Key("Heroes")] public List<HeroInstance> Heroes { get; set; } = [];

    [Member(22), Key("upgradeSlots")] public List<HeroUpgradeSlot> UpgradeSlots { get; set; } = [];
    [Member(23), Key("rankUpgradeSlots")] public List<HeroUpgradeSlot> RankUpgradeSlots { get; set; } = [];

    public Action<HeroData, ItemPack>? OnBlueprintsForHeroAdded { get; set; }

    /// <summary>A ticket for an owned ship has become these blueprints.</summary>
    public Action<HeroTicketData, ItemPack>? OnHeroFromTicketAdded { get; set; }

    /// <summary>A second copy of a skin has become these skin parts.</summary>
    public Action<ItemPack>? OnSkinPartsAdded { get; set; }

    public int Count => Heroes.Count;
    public bool Empty => Count == 0;

    private IEnumerable<HeroUpgradeSlot> AllSlots => UpgradeSlots.Concat(RankUpgradeSlots);

    /// <summary>Picks <paramref name="take"/> elements, each as likely as any other, and keeps their order.</summary>
    public static IEnumerable<T> TakeRandom<T>(IEnumerable<T> source, int take)
    {
        T[] items = [.. source];
        for (int i = 0; i < items.Length && take > 0; i++)
        {
            if (s_random.Next(0, items.Length - i) >= take)
                continue;

            take--;
            yield return items[i];
        }
    }

    public bool Contains(int heroId) => TryGet(heroId) != null;

    // A loop makes no objects, and the factory's berths ask in every frame.
    public HeroInstance? TryGet(int heroId)
    {
        foreach (HeroInstance hero in Heroes)
        {
            if (hero.Id == heroId)
                return hero;
        }

        return null;
    }

    public HeroInstance Add(int heroId) => AddNew(heroId, HeroInstance.Create(heroId, 1));

    public HeroInstance Add(HeroTicketData ticket) => AddNew(ticket.HeroId, HeroInstance.Create(ticket));

    /// <summary>Adds the ship without asking whether one of its kind is owned already.</summary>
    public HeroInstance Add(HeroInstance heroInstance)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (heroInstance.HeroData == null)
            throw Unknown(heroInstance.Id);

        Heroes.Add(heroInstance);
        SetCallbacks(heroInstance);
        CheckNewMaxRank(heroInstance);
        PlayerSession.ReportToChannel($"ship_{heroInstance.Id}");
        GameEventManager.SendEvent(new HeroCollectedEvent(heroInstance.Id));
        if (heroInstance.IsMaxRank)
            GameEventManager.SendEvent(new FiveStarRankReachedEvent());
        PlayerSession.PostScore(LeaderboardType.Power);
        PlayerSession.PostScore(LeaderboardType.FullStars);
        Listeners.Tell(OnHeroAdded, heroInstance);
        return heroInstance;
    }

    /// <summary>Gives a new player the starting ships.</summary>
    public void AddInitial()
    {
        foreach (int heroId in HeroStorage.Const.InitialHeroes)
        {
            Add(heroId);
            PlayerProfileDefenseDeck.Add(heroId, sort: false);
        }
    }

    /// <summary>Builds a ship from blueprints and silver; null, with nothing spent, if that is not possible.</summary>
    public HeroInstance? MakeHero(int heroId, Inventory? inventory)
    {
        var data = HeroData.Get(heroId);
        if (inventory == null || data == null || Contains(heroId) || HeroPreview.Create(data, inventory) is not { CanMake: true } preview)
            return null;

        inventory.Remove(data.BlueprintId, preview.RequiredBlueprints);
        inventory.ReduceResource(CurrencyType.Silver, preview.RequiredSilver);
        return Add(heroId);
    }

    public void Remove(int heroId)
    {
        foreach (HeroDeck deck in ModeDecks.Concat(ClanBossDecks.Values.SelectMany(decks => decks)))
            deck.RemoveByHeroId(heroId, sort: false);
        Heroes.RemoveAll(hero => hero.Id == heroId);
        FreeSlotsOfDepartedShips();
    }

    public float GetSummaryPower() => Empty ? 0 : HeroPower.GetPower(Heroes);

    public int GetSummaryRank() => Heroes.Sum(hero => hero.Rank);

    public int GetSummaryUpgradeLevel() => Heroes.Sum(hero => hero.UpgradeLevel - 1);

    public List<HeroInstance> GetRandom(int amount) => [.. TakeRandom(Heroes, amount)];

    public void SetCallbacks(HeroInstance hero)
    {
        hero.OnLevelUpgrade = (before, after) => OnLevelUpgrade?.Invoke(hero.Id, before, after);
        hero.OnRankUpgrade = (before, after) => OnRankUpgrade?.Invoke(hero.Id, before, after);
    }

    /// <summary>Reports every rank step that a new ship skips beyond the player's best so far, because quests count them.</summary>
    public void CheckNewMaxRank(HeroInstance ship)
    {
        if (PlayerData.WorkingCopy is not { } player)
            return;

        for (; player.ShipRankMax < ship.Rank; player.ShipRankMax++)
        {
            int steps = HeroStorage.Const.GetUpgradeCountForRank(player.ShipRankMax + 1);
            for (; player.ShipRankUpgradeMax < steps; player.ShipRankUpgradeMax++)
                GameEventManager.SendEvent(new UpgradeShipRankEvent(INVALID_ID, -1, isMaxUpdated: true, alreadyHasRank: false));
            player.ShipRankUpgradeMax = 0;
        }
    }

    /// <summary>Drops the ships that the tables no longer know, and whatever still names a ship that is not owned.</summary>
    public void Validate()
    {
        if (!DesignTables.CanJudge(HeroStorage.Instance, "ships"))
            return;

        Heroes.RemoveAll(hero => hero?.HeroData == null);
        Heroes.ForEach(SetCallbacks);
        foreach (HeroDeck deck in ModeDecks.Concat(ChallengeDecks.Values))
            ClearUnownedPlaces(deck);
        FreeSlotsOfDepartedShips();
        ValidateUpgradeSlots();
    }

    public void ValidateUpgradeSlots()
    {
        Resize(UpgradeSlots, GameParamsStorage.Ships.UpgradeData.SlotsCount);
        Resize(RankUpgradeSlots, GameParamsStorage.Ships.RankUpgradeData.SlotsCount);
    }

    /// <summary>Lets every ship grow to <paramref name="maxLevel"/>; one that is above it keeps its level.</summary>
    public void UpdateMaxLevel(int maxLevel)
    {
        foreach (HeroInstance hero in Heroes)
            hero.MaxLevel = Math.Max(maxLevel, hero.Level);
    }

    private static ArgumentException Unknown(int heroId) => new($"Hero with id {heroId} not exist");

    private static void Resize(List<HeroUpgradeSlot> slots, int count)
    {
        while (slots.Count < count)
            slots.Add(new HeroUpgradeSlot());
        slots.RemoveRange(count, slots.Count - count);
    }

    private HeroInstance AddNew(int heroId, HeroInstance? hero)
    {
        if (hero != null && Contains(heroId))
            throw new ArgumentException($"Hero with id {heroId} already exists in the collection");
        return Add(hero ?? throw Unknown(heroId));
    }

    private void FreeSlotsOfDepartedShips()
    {
        foreach (HeroUpgradeSlot slot in AllSlots.Where(slot => !Contains(slot.HeroId)))
            slot.Reset();
    }
}
