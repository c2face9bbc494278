/*
 * Turns gains of special items into their effects: ships, skin parts, currencies, titles, battle
 * pass and VIP progress. Create lists the handlers, each a test on the item with callbacks for
 * adding and, for some, removing or counting. A handler often answers a gain with another
 * Inventory.Add, so its product is matched against the same list again. Handlers look up the
 * records they need and return early when one is missing, often with a log entry, instead of
 * throwing. The class keeps no state of its own; whatever changes belongs to the player's data.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Core;

/// <summary>What happens to items that are more than a count. All of it acts on the player's working copy.</summary>
internal static partial class KindHandlers
{
    /// <summary>
    /// Read anew at each access, so a handler works on whichever player data is current when it
    /// runs.
    /// </summary>
    private static PlayerData Player => PlayerData.Current;
    private static Inventory Inventory => Player.Inventory;

    /// <summary>The order matters: the first handler that does not pass a gain on ends it.</summary>
    public static Inventory.Handler[] Create() =>
    [
        new(item => item is HeroTicketData, HandleHeroTicket),
        new(item => item is CampaignProgressData, ProcessCampaignProgressPurchase),
        new(item => item is HeroSkinData skin && !Owns(skin), HandleFirstHeroSkins, itemPackPredicate: pack => pack.Count > 1),
        new(item => item is HeroSkinData skin && Owns(skin), HandleExcessHeroSkin),
        new(item => item.Id == CurrencyStorage.Const.DynamicCurrency, AddDynamicCurrency, RemoveDynamicCurrency, GetDynamicCurrency),
        new(item => CrewStorage.Const.IsExpPack(item.Id), HandleCrewExp),
        new(item => item is PlayerTitleData, AddTitleReward, RemoveTitleReward, addItemToInventory: true),
        new(item => item.Id == CurrencyStorage.Const.BattlepassPremiumId, HandleBattlepassPremium),
        new(item => item.Id == CurrencyStorage.Const.BattlepassExpId, HandleBattlepassExp, onGetCount: _ => GetBattlePassExp()),
        new(item => item.Id == CurrencyStorage.Const.VipPointsId, HandleVipPoints),
        new(item => CurrencyStorage.GetResourceType(item.Id, out _), HandleStoreFreeze, addItemToInventory: true),
    ];

    /// <summary>Whether a skin has the parts that further copies become, and a ship that wears it.</summary>
    public static bool IsValidSkin(
        IItemPack skinPack, [NotNullWhen(true)] HeroSkinData? skinData, [NotNullWhen(false)] out string? errorMessage)
    {
        // The tests run from the record to its part to its ship, and the first that fails gives
        // the message. A skin index equal to the number of skins passes: with 3 skins, index 3 is
        // valid and 4 is not.
        errorMessage = skinData == null ? $"Skin with id {skinPack.Id} not found"
            : !CurrencyData.Exist(skinData.SkinBlueprintId)
                ? $"Skin with id {skinPack.Id}({skinData.Name}) doesn't have a valid skin part"
            : skinData.HeroData is not { } hero || hero.Skins.Count < skinData.SkinIndex
                ? $"Hero {skinData.HeroData?.Name} doesn't have skin '{skinData.Name}' with id {skinPack.Id}"
            : null;
        // Both NotNullWhen promises rest on this: without a message the skin was found, and with
        // one the caller has a text to log.
        return errorMessage == null;
    }

    /// <summary>
    /// The first ticket of an unowned ship becomes the ship; each further ticket becomes
    /// blueprints.
    /// </summary>
    private static void HandleHeroTicket(ItemPack pack, bool notify)
    {
        var ticket = HeroTicketData.Get(pack.Id);
        if (ticket?.HeroData is not { } data)
        {
            // A missing ticket and a ticket without a ship both end here, before anything is
            // changed.
            KzLog.Error(ticket == null ? $"Ticket with id {pack.Id} not found" : $"Ticket with id {pack.Id} doesn't have a valid hero");
            return;
        }

        HeroCollection ships = Player.HeroCollection;
        // Ownership must be read before the next line adds the ship. Three tickets leave 3 spare
        // for an owned ship, but 2 for a new one.
        int spare = ships.Contains(data.Id) ? pack.Count : pack.Count - 1;
        HeroInstance ship = ships.TryGet(data.Id) ?? ships.Add(ticket);
        // A single ticket for a new ship ends here, so it pays no blueprints or silver and
        // OnHeroFromTicketAdded is not told.
        if (spare < 1)
            return;
        if (data.Blueprint == null)
        {
            // A ship added above stays; only the conversion of the spare tickets is dropped.
            KzLog.Error($"Hero {data.Id} doesn't have a valid blueprint");
            return;
        }

        // The rate depends on the ticket's rank, not the ship's. At 10 blueprints per ticket, 2
        // spare tickets give 20. The silver below is paid once, however many are spare.
        int perTicket = HeroStorage.Const.GetBlueprintsCountForTicketForRank(ticket.Rank);
        var blueprints = new ItemPack(data.BlueprintId, Saturating.Multiply(perTicket, spare));
        Inventory.Add(blueprints, notify: notify);
        Inventory.AddResource(CurrencyType.Silver, GetSilverToReach(ship, ticket.Rank));
        Listeners.Tell(ships.OnHeroFromTicketAdded, ticket, blueprints);
    }

    /// <summary>A ticket of a higher rank than the owned ship also pays the silver for the steps between them.</summary>
    private static int GetSilverToReach(HeroInstance ship, int ticketRank)
    {
        // Stays 0 when the ship already has the ticket's rank or a higher one, as the loop then
        // never starts.
        int silver = 0;
        for (int rank = ship.Rank; rank < Math.Min(ticketRank, UnitInstanceBase.MAX_RANK); rank++)
        {
            // Steps already taken count only in the ship's present rank. A ship of rank 2 with 1
            // step done and a ticket of rank 4 pay rank 2 from step 1 and rank 3 from step 0.
            int steps = HeroStorage.Const.GetUpgradeCountForRank(rank + 1);
            for (int step = rank == ship.Rank ? ship.RankUpgradeCount : 0; step < steps; step++)
                silver = Saturating.Add(silver, HeroStorage.Const.GetSilverForRankUpgrade(rank, step));
        }

        return silver;
    }

    private static void ProcessCampaignProgressPurchase(ItemPack pack, bool notify)
    {
        // The pack's count plays no part, as completing an episode is not a quantity. Without a
        // GameCore instance nothing happens and nothing is logged.
        if (CampaignProgressData.Get(pack.Id) is { } progress && EpisodeData.Get(progress.EpisodeId) is { } episode)
            GameCore.Instance?.PurchaseEpisodeProgress(episode, progress.MissionDifficulty);
        else
            KzLog.Error($"Campaign progress {pack.Id} names no episode");
    }

    /// <summary>
    /// Goes by ship and skin index, not by a count of the skin item.
    /// </summary>
    private static bool Owns(HeroSkinData skin) => Player.HasHeroSkin(skin.HeroId, skin.SkinIndex);

    private static void HandleFirstHeroSkins(ItemPack pack, bool notify)
    {
        // Checked before the split, so an invalid skin adds neither the first copy nor the rest.
        if (GetValidSkin(pack) == null)
            return;

        // The first copy makes the skin owned, which sends the others on to become skin parts.
        Inventory.Add(new ItemPack(pack.Id), notify: notify);
        // A pack of 5 goes on as 1 and then 4. The single copy fails the count test of this
        // handler, and the 4 meet the one for owned skins.
        Inventory.Add(new ItemPack(pack.Id, pack.Count - 1), notify: notify);
    }

    private static void HandleExcessHeroSkin(ItemPack pack, bool notify)
    {
        if (GetValidSkin(pack) is not { } skin)
            return;

        // Two further copies of a skin that requires 30 parts give 60 parts.
        var parts = new ItemPack(skin.SkinBlueprintId, Saturating.Multiply(skin.SkinRequiredBlueprints, pack.Count));
        Inventory.Add(parts, notify: notify);
        Player.HeroCollection.OnSkinPartsAdded?.Invoke(parts);
    }

    private static HeroSkinData? GetValidSkin(ItemPack pack)
    {
        var skin = HeroSkinData.Get(pack.Id);
        if (IsValidSkin(pack, skin, out string? errorMessage))
            return skin;

        // Logged here, so callers only need to stop on null.
        KzLog.Error(errorMessage);
        return null;
    }

    /// <summary>
    /// The item stands for whichever currency the schedule names now. Adding, removing and counting
    /// all resolve it first, so the amount is kept under the real currency.
    /// </summary>
    private static void AddDynamicCurrency(ItemPack pack, bool notify)
    {
        if (GetScheduledCurrency() is { } currency)
            Inventory.AddResource(currency, pack.Count, notify: notify);
    }

    /// <summary>
    /// Reports 0 removed when no currency is scheduled.
    /// </summary>
    private static int RemoveDynamicCurrency(ItemPack pack, bool notify) =>
        GetScheduledCurrency() is { } currency ? Inventory.ReduceResource(currency, pack.Count, notify) : 0;

    private static int GetDynamicCurrency(int itemId) => GetScheduledCurrency() is { } currency ? Inventory.GetResource(currency) : 0;

    private static CurrencyType? GetScheduledCurrency()
    {
        DynamicCurrencyEntry? entry = GeneralData.Current.DynamicCurrencyConfig.GetCurrentSchedule(TimeManager.CurrentTimeGMT0);
        // An entry that names DynamicCurrency itself is refused, as it would only lead back to the
        // placeholder. A null entry fails this pattern too.
        if (entry is { Currency: not CurrencyType.DynamicCurrency })
            return entry.Currency;

        KzLog.Error(entry == null ? "Dynamic currency isn't assigned right now" : "Invalid dynamic currency setting");
        return null;
    }

    private static void HandleCrewExp(ItemPack pack, bool notify)
    {
        if (!IsCurrency(pack, "Currency"))
            return;

        // The size of a pack depends on the VIP level at the time of the gain. Three packs of size
        // 100 become 300 of the experience currency.
        int size = CrewStorage.Const.GetExpPackSize(pack.Id, Player.VIPLevel);
        Inventory.Add(new ItemPack(CrewStorage.Const.ExpCurrencyId, Saturating.Multiply(size, pack.Count)), notify: notify);
    }

    /// <summary>
    /// Avatars come first, then frames; an unknown title yields an empty sequence, so both callers
    /// do nothing.
    /// </summary>
    private static IEnumerable<int> GetTitleRewards(ItemPack pack) =>
        PlayerTitleData.Get(pack.Id) is { } title ? title.AvatarIds.Concat(title.FrameIds) : [];

    private static void AddTitleReward(ItemPack pack, bool notify)
    {
        // Gives one of each, whatever the pack's count.
        foreach (int id in GetTitleRewards(pack))
            Inventory.Add(new ItemPack(id), notify: notify);
    }

    /// <summary>Takes the title's avatars and frames. The title itself stays, so nothing counts as removed.</summary>
    private static int RemoveTitleReward(ItemPack pack, bool notify)
    {
        foreach (int id in GetTitleRewards(pack))
            Inventory.RemoveAll(id);
        return 0;
    }

    private static void HandleBattlepassPremium(ItemPack pack, bool notify)
    {
        // Without a season, or with premium already held, the gain has no effect.
        if (!IsCurrency(pack, "Item") || GeneralData.Current.Battlepass.CurrentSeason is not { } season || Player.Battlepass.HasPremium)
            return;

        // Set before the rewards are added, so a reward that led back to this handler would stop
        // at the check above.
        Player.Battlepass.HasPremium = true;
        Inventory.AddRange(season.PremiumBuyRewards);
    }

    private static void HandleBattlepassExp(ItemPack pack, bool notify)
    {
        if (IsCurrency(pack, "Item"))
            Player.Battlepass.AddExperience(pack.Count);
    }

    /// <summary>
    /// Counts all experience of the season, not just that within the level. Level 4 at 1000 per
    /// level with 250 on top gives 4250. Without a season it is 0.
    /// </summary>
    private static int GetBattlePassExp() => GeneralData.Current.Battlepass.CurrentSeason is { } season
        ? Saturating.Add(Player.Battlepass.Experience, Saturating.Multiply(season.LevelExp, Player.Battlepass.Level))
        : 0;

    private static void HandleVipPoints(ItemPack pack, bool notify)
    {
        if (IsCurrency(pack, "Item"))
            Player.AddVIPExperience(pack.Count);
    }

    /// <summary>
    /// Shows the gained amount to each store offer slot and leaves the balance alone. Dynamic
    /// currency, VIP points and battle pass experience also have a CurrencyType, but entries of
    /// their own come earlier in the list.
    /// </summary>
    private static void HandleStoreFreeze(ItemPack pack, bool notify)
    {
        if (PlayerData.WorkingCopy is not { } player || !CurrencyStorage.GetResourceType(pack.Id, out CurrencyType currency))
            return;

        foreach (IAPStoreOfferSlotState offer in player.IAPStore.OfferSlots)
            offer.CheckCurrencyValue(currency, pack.Count);
    }

    /// <summary>
    /// The kind is only a word for the log; the test is whether the currency table has the id.
    /// </summary>
    private static bool IsCurrency(ItemPack pack, string kind)
    {
        if (CurrencyData.Exist(pack.Id))
            return true;

        KzLog.Error($"{kind} with id {pack.Id} not found");
        return false;
    }
}
