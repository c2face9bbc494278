/*
 * Validates the slots, offers, first-purchase gifts and advertisements of the real-money store.
 * Run checks what all slots share, then sends each offer to Check and the remaining settings to
 * CheckGifts. Offer conditions are judged by evaluating them against invented players: EagerPlayer
 * has fixed, generous figures and shows when an offer opens that should stay closed, while
 * AnyPlayer draws random figures and shows whether the offer can open at all. Both answer the
 * expression's variables and calls through IContext, so a new variable or function may need a
 * fitting answer there.
 */
using System.Text.RegularExpressions;

namespace Builder;

/// <summary>The real-money store: ids, products and pictures exist, and no offer disturbs a player's first missions.</summary>
public sealed partial class RealMoneyStoreCheck : IContentCheck
{
    private const int SMALLEST_PRICE = 1, SET_PLACES = 4;

    /// <summary>Their reward is all that they bring. The others bring a prize of their own.</summary>
    private static readonly GameAds.Type[] s_payingAdvertisements =
        [GameAds.Type.Stamina, GameAds.Type.Silver, GameAds.Type.Gold, GameAds.Type.Trial];

    public void Run(ContentBuild build)
    {
        IAPStoreData store = GeneralData.Current.IAPStore;
        List<IAPStoreRegularSlot> regular = [.. store.Slots, .. store.DestroyerSlots];
        IAPSlotBase[] all = [.. regular, .. store.OfferSlots, .. store.ContextSlots];
        // DistinctBy keeps the first slot of each id, so Except leaves the later ones, which are
        // reported.
        foreach (IAPSlotBase slot in all.Except(all.DistinctBy(slot => slot.SlotId)))
            build.Error(slot, $"another slot of the store has the id {slot.SlotId}");
        foreach (IAPSlotBase slot in all.Where(slot => FindProduct(slot) is null))
            build.Error(slot, $"slot {slot.SlotId} sells a product that IAPProductsData doesn't have");
        List<IAPStoreSlot> subscriptions = [.. all.OfType<IAPStoreSlot>().Where(slot => slot.SlotType == IAPStoreSlotType.Subscription)];
        foreach (IAPStoreSlot slot in subscriptions.Where(slot => slot.SubscriptionDays < 2))
            build.Error(slot, $"the subscription of slot {slot.SlotId} must last two days or more");
        int gold = CurrencyStorage.GetResourceId(CurrencyType.Gold);
        // A subscription without an item compares null with the gold id and is reported as well.
        foreach (IAPStoreSlot slot in subscriptions.Where(slot => slot.SubscriptionItem?.Id != gold))
            build.Error(slot, $"the subscription of slot {slot.SlotId} must pay gold every day: nothing else can be collected");

        HashSet<string> icons = [.. build.Files(Atlas.FOLDER + "store_items").Select(file => file.Name)];
        // Only a null IconStr is exempt; an empty one is looked up like any other name.
        foreach (IAPStoreRegularSlot slot in regular.Where(slot => slot.IconStr is { } icon && !icons.Contains(icon)))
            build.Error(slot, $"ui/atlases/store_items has no sprite \"{slot.IconStr}\"");

        store.OfferSlots.ForEach(offer => Check(build, store, offer));
        CheckGifts(build, store);
    }

    /// <summary>A stand-in for slots that cost no money, which need no product.</summary>
    private static IAPProduct? FindProduct(IAPSlotBase slot) => slot.Price is IAPPrice price
        ? GeneralData.Current.IAPProductsData.Products.Find(product => product.ServerProductId == price.ServerProductId)
        : new IAPProduct { UsdValue = int.MaxValue };

    private static void Check(ContentBuild build, IAPStoreData store, IAPStoreOfferSlot offer)
    {
        // Modes that aren't listed get an empty array and so need no picture here.
        string[] pictures = offer.MBannerMode switch
        {
            BannerMode.Item => [offer.ContentIcon1],
            BannerMode.DoubleItem => [offer.ContentIcon1, offer.ContentIcon2],
            BannerMode.Subscription => ["subscription"],
            _ => [],
        };
        foreach (string picture in pictures.Where(picture => !ServedRecords.HasTexture(build, IAPStoreOfferSlot.GetContentPath(picture))))
            build.Error(offer, $"offer {offer.SlotId} shows \"{picture}\", which is no picture below ui/textures/offers/content");
        if (offer.IsManualBackground && !ServedRecords.HasTexture(build, offer.GetBackgroundPath(false)))
            build.Error(offer, $"offer {offer.SlotId} has no background \"{offer.BackgroundIcon}\"");
        if (FindProduct(offer)?.UsdValue <= SMALLEST_PRICE && store.OfferSlots.Count(other => other.GroupId == offer.GroupId) > 1)
            build.Error(offer, $"offer {offer.SlotId} is too cheap to go on sale beside others of its group; give it a GroupId of its own");
        if (offer.IsOfferFromSet && offer.SetOfferSlotIndex is < 1 or > SET_PLACES)
            build.Error(offer, $"the set has no place {offer.SetOfferSlotIndex} for offer {offer.SlotId}");
        if (offer.OfferType == IAPStoreOfferType.Set && !ShowsShips(offer))
            build.Error(offer,
                $"offer {offer.SlotId} of the set must name a ship's ticket, or a bundle with exactly two, as its BannerItemId");
        if (offer.Item.ItemData is ItemBundleData bundle && bundle.Items.Exists(entry => IsChest(entry.ItemId)))
            build.Error(offer, $"offer {offer.SlotId} shows a chest, which is opened at the purchase; "
                + $"give bundle {bundle.Id} goods in its place");
        // The trials below need an expression that can be evaluated, so checks that don't depend
        // on the condition belong above this return.
        if (Expression.FindFault(offer.ConditionExpression) != null)
            return;

        var condition = new Expression(offer.ConditionExpression);
        // Only the mission is lowered here, and the other figures keep their generous defaults.
        // lastMission >= 107 is false for 106 and passes; lastMission >= 106 is true and is
        // reported.
        if (condition.EvaluateToBool(new EagerPlayer { LastMission = 106 }))
            build.Error(offer, $"offer {offer.SlotId} may open before the seventh mission is won; ask for lastMission >= 107");

        // Some goods have no condition: they lie on a shelf of the VIP store and never come up by themselves.
        bool isOnShelf = offer.OfferType == IAPStoreOfferType.VipStoreOnly && offer.ConditionExpression.Trim() is "" or "0";
        // Shelf goods are left out because a condition of 0 can't be met by any trial, though the
        // goods are on sale.
        if (!isOnShelf && !AnyPlayer.CanMeet(condition, offer.ConditionExpression))
            build.Error(offer, $"no player can ever see offer {offer.SlotId}: its condition contradicts itself, or asks for no event");

        // For this player getShipRank answers 1, so a condition that asks for rank 0 stays closed
        // and passes. On the shelf no condition holds the ship back, so it is reported without a
        // trial.
        if (SlotChecker.TryGetShipId(offer, out _, out _)
            && (isOnShelf || condition.EvaluateToBool(new EagerPlayer { HasAllShips = true })))
        {
            build.Error(offer, $"offer {offer.SlotId} sells a ship to players who have it, and would only get blueprints; "
                + "ask for getShipRank(…) = 0");
        }

        // What only the VIP store sells stands on its shelf, and doesn't come up by itself.
        if (offer.OfferType != IAPStoreOfferType.VipStoreOnly
            && (condition.EvaluateToBool(new EagerPlayer { HasJustBought = true })
                || (offer.IsTimeLimited && condition.EvaluateToBool(new EagerPlayer { HasJustMissed = true }))))
        {
            // The two moments are tried separately. t_purchaseCount = 0 keeps the offer from a
            // buyer, but a player who let it run out still has 0 purchases, so a time-limited
            // offer must also look at its expiry.
            build.Error(offer, $"offer {offer.SlotId} is back as soon as it has ended; "
                + "ask for t_purchaseCount and t_isExpired, or for the hours since either");
        }
    }

    /// <summary>
    /// An item counts as a chest when any configuration in the four lists has it as its ItemId.
    /// </summary>
    private static bool IsChest(int itemId)
    {
        ContainersData chests = GeneralData.Current.ContainersData;
        return ((List<ContainerConfig>[])[chests.SilverContainers, chests.GoldContainers, chests.EventContainers, chests.SkinContainers])
            .Any(position => position.Exists(chest => chest.ItemId == itemId));
    }

    /// <summary>
    /// Ticket entries are counted, not different ships, so a bundle that lists the same ticket
    /// twice passes, while one with a single ticket or three doesn't.
    /// </summary>
    private static bool ShowsShips(IAPStoreOfferSlot offer) =>
        HeroTicketData.Exist(offer.BannerItemId) ||
        (ItemBundleData.Get(offer.BannerItemId) is { } bundle && bundle.Items.Count(entry => HeroTicketData.Exist(entry.ItemId)) == 2);

    /// <summary>The gifts after the first purchase are shown before they are given, so they can't be left to luck.</summary>
    private static void CheckGifts(ContentBuild build, IAPStoreData store)
    {
        RemoteConfig config = GeneralData.Current.RemoteConfig;
        foreach (int id in config.FirstGoldPurchaseRewardBundleItemIDs)
        {
            // Fixed contents means that each entry has a chance of at least 100 and equal bounds:
            // 5 to 5 passes, 5 to 6 doesn't. A bundle inside the bundle is refused whatever it
            // holds.
            if (ItemBundleData.Get(id) is not { IsEmpty: false, DropType: ItemDropType.Chance } bundle ||
                bundle.Items.Exists(entry => entry.Chance < 100 || entry.MinCount != entry.MaxCount
                    || entry.ItemData is null or ItemBundleData))
                build.Error(config, $"FirstGoldPurchaseRewardBundleItemIDs names {id}, which is no bundle with fixed contents");
        }

        int[] named = [config.FirstGoldPurchaseSlotID, config.StandaloneDailySpecialPackMassPurchaseSlotID,
            .. config.StandaloneDailySpecialPackSlotIDs];
        foreach (int id in named.Where(id => store.GetSlotBySlotId(id) == null))
            build.Error(config, $"the real-money store lacks slot {id}");
        foreach (GameAds.Data advertisement in GeneralData.Current.AdsStorage.Items.Where(advertisement => advertisement.MaxTryCount > 0))
        {
            bool pays = advertisement.Reward.Count > 0;
            // The comparison catches both directions: a paying type without a reward, and any
            // other type with one.
            if (pays != s_payingAdvertisements.Contains(advertisement.Type))
                build.Error(advertisement, $"the advertisement {advertisement.Type} pays {(pays ? "what no player is shown" : "nothing")}");
        }
    }

    /// <summary>Whoever may come along, with figures near those that a condition names.</summary>
    private sealed partial class AnyPlayer(Random chance, int[] figures) : IContext
    {
        /// <summary>
        /// One hit proves that a condition can be met, but missing every time is only strong
        /// evidence. A condition that needs many exact figures at once may be reported although
        /// some rare player would meet it.
        /// </summary>
        private const int TRIES = 100_000;

        /// <summary>
        /// Remembers the figure drawn for each variable or call, so a name read twice in one
        /// condition gives the same answer. With the figures 0, 1, 106, 107 and 108, a draw is 0
        /// with a chance of 1/3 + 2/3 × 1/5 = 7/15.
        /// </summary>
        private readonly Dictionary<string, int> m_figures = [];

        public static bool CanMeet(Expression condition, string text)
        {
            // Calls are cut out first, so that their arguments don't count as figures to compare
            // with. A text with level >= 30 and getShipRank(5) = 0 gives 0, 1, 29, 30 and 31. The
            // neighbours let strict and inclusive comparisons both be met.
            int[] figures = [0, 1, .. Literal.Matches(Call.Replace(text, "")).Select(found => int.Parse(found.Value, null))
                .SelectMany(figure => new[] { figure - 1, figure, figure + 1 }).Where(figure => figure > 1).Distinct()];
            // The fixed seed makes the draws repeatable. All the players share this one generator;
            // one seeded anew for each player would draw the same figures every time.
            var chance = new Random(1);
            return Enumerable.Range(0, TRIES).Any(_ => condition.EvaluateToBool(new AnyPlayer(chance, figures)));
        }

        public RpnOperand GetVar(string id) => new(Figure(id));

        /// <summary>
        /// An activity that no configured event has answers 0 instead of a random figure, so a
        /// condition that depends on it is found impossible. The arguments are part of the name, so
        /// calls with different arguments get separate figures.
        /// </summary>
        public RpnOperand CallFunc(string id, RpnOperand[] args) => new(id == "hasEventWithActivity" && !IsHeld(args[0].StrValue) ? 0
            : Figure($"{id} {string.Join(' ', args.AsEnumerable())}"));

        /// <summary>
        /// A name that isn't an EventActivity fails to parse and counts as not held.
        /// </summary>
        private static bool IsHeld(string activity) => GeneralData.Current.GameplayEventsData.AllEventsList.Exists(
            live => Enum.TryParse(activity, out EventActivity known) && live.HasActivityType(known));

        // One player doesn't change while the condition is read. Most conditions ask for several things that he has not done yet.
        private int Figure(string name) => m_figures.TryGetValue(name, out int known) ? known
            : m_figures[name] = chance.Next(3) == 0 ? 0 : figures[chance.Next(figures.Length)];

        /// <summary>
        /// Without parentheses allowed inside, this matches only innermost calls, and one
        /// replacement pass doesn't remove a call around them.
        /// </summary>
        [GeneratedRegex(@"\w+\([^()]*\)")] private static partial Regex Call { get; }
        /// <summary>
        /// Nine digits fit into an int, so int.Parse can't overflow. Longer numbers aren't matched
        /// at all.
        /// </summary>
        [GeneratedRegex(@"\b\d{1,9}\b")] private static partial Regex Literal { get; }
    }

    /// <summary>Has everything that an offer could wish for.</summary>
    private sealed class EagerPlayer : IContext
    {
        /// <summary>
        /// Large enough to pass the usual lower bounds, but for the same reason it fails an upper
        /// bound such as x &lt; 100.
        /// </summary>
        private const int PLENTY = 1_000_000;

        public int LastMission { get; init; } = PLENTY;

        /// <summary>The offer has been sold, some time after it ran out once. The goods still lie in the mail.</summary>
        public bool HasJustBought { get; init; }

        public bool HasAllShips { get; init; }

        /// <summary>The offer's time has run out.</summary>
        public bool HasJustMissed { get; init; }

        /// <summary>
        /// Names that aren't listed get PLENTY. A variable for which a high figure closes offers
        /// needs a line of its own, or the trials will miss an offer that opens too early.
        /// </summary>
        public RpnOperand GetVar(string id) => new(id switch
        {
            "lastMission" => LastMission,
            "t_purchaseCount" or "purchases" => HasJustBought ? 1 : 0,
            "t_isExpired" => HasJustMissed ? 1 : 0,
            "lastHardMission" => 0,
            "dayOfGame" => 10,
            "level" => 50,
            _ => PLENTY,
        });

        /// <summary>
        /// Unlike variables, unlisted calls answer 0, so hours counted since a purchase read as
        /// just now. After a purchase the expiry lies long back, which exposes an offer that waits
        /// only for the hours since it expired.
        /// </summary>
        public RpnOperand CallFunc(string id, RpnOperand[] args) => new(id switch
        {
            "hasEventWithActivity" or "isEvent" => 1,
            "getShipRank" when HasAllShips => 1,
            "getHoursSinceExpired" when HasJustBought => PLENTY,
            _ => 0,
        });
    }
}
