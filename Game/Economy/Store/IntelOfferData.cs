using System.Globalization;
using System.Text.RegularExpressions;

namespace Game.Economy;

/// <summary>What the server recommends to offer this player, and how the placeholders in offers are filled from it.</summary>
public sealed partial class IntelOfferData
{
    public const string RECOMMENDED_BLUEPRINT = "recBlp";
    public const string RECOMMENDED_BLUEPRINT_NN = "recBlpNN";

    // Placeholders with the place in the list, as in "recRes(0)".
    private const string RECOMMENDED_RESOURCE = "recRes";
    private const string RECOMMENDED_CURRENCY = "recCur";
    private const string RECOMMENDED_ITEM = "recItm";

    /// <summary>Above this VIP level, gold comes first.</summary>
    private const int HIGHEST_VIP_LEVEL_WITHOUT_GOLD = 9;

    private static readonly SeededRandom s_random = new(nameof(IntelOfferData));

    private static Dictionary<int, int>? s_heroTicketIdByBlueprintId;

    private List<int>? m_recommendedCurrencies, m_recommendedItems, m_recommendedOrderedResources;

    /// <summary>The ship that each blueprint belongs to.</summary>
    public static Dictionary<int, int> HeroTicketIdByBlueprintId => s_heroTicketIdByBlueprintId ??= HeroStorage.Instance.Items
        .Where(hero => hero.Blueprint != null)
        .DistinctBy(hero => hero.BlueprintId)
        .ToDictionary(hero => hero.BlueprintId, hero => hero.Id);

    /// <summary>Currencies and items, the most wanted first.</summary>
    [Member(1), Key("res")] public List<int> OrderedResources { get; set; } = [];

    [Member(2), Key("ships")] public List<IntelOfferShip> Ships { get; set; } = [];

    /// <summary>A second recommendation, by blueprint ids.</summary>
    [Member(3), Key("ships_nn")] public List<IntelOfferShip> ShipsNN { get; set; } = [];

    private static IAPStoreData Store => GeneralData.Current.IAPStore;

    public List<int> GetRecommendedCurrencies() => m_recommendedCurrencies ??= OrderedResources.FindAll(CurrencyData.Exist);

    public List<int> GetRecommendedItems() => m_recommendedItems ??= OrderedResources.FindAll(id => !CurrencyData.Exist(id));

    public List<int> GetRecommendedOrderedResources() => m_recommendedOrderedResources ??=
        OrderedResources.Count == 0 ? Store.DefaultIntelOfferResources.ConvertAll(pack => pack.Id)
        : PlayerData.Current.VIPLevel <= HIGHEST_VIP_LEVEL_WITHOUT_GOLD ? [.. OrderedResources]
        : [CurrencyStorage.Const.GoldId, .. OrderedResources.Where(id => id != CurrencyStorage.Const.GoldId)];

    /// <summary>Draws one of the ships that may be offered, or -1. What was not shown lately is likelier.</summary>
    /// <param name="priority">The server's.</param>
    /// <param name="priorityCoeff">By how much the days since its last offer multiply it.</param>
    public int GetRecommendedShip(out float priority, out float priorityCoeff, out float probability) =>
        Draw(Ships, id => id, out priority, out priorityCoeff, out probability);

    /// <inheritdoc cref="GetRecommendedShip"/>
    /// <exception cref="KeyNotFoundException">No ship has one of the blueprints.</exception>
    public int GetRecommendedShipNN(out float priority, out float priorityCoeff, out float probability) =>
        Draw(ShipsNN, id => HeroTicketIdByBlueprintId[id], out priority, out priorityCoeff, out probability);

    /// <summary>Reads a placeholder such as "recCur(2)": the third of the recommended currencies.</summary>
    public bool TryGetItemId(string intelOfferItemId, out int itemId)
    {
        itemId = ItemStorage.INVALID_ID;
        Match match = Placeholder().Match(intelOfferItemId);
        List<int>? list = match.Groups[1].Value switch
        {
            RECOMMENDED_CURRENCY => GetRecommendedCurrencies(),
            RECOMMENDED_ITEM => GetRecommendedItems(),
            RECOMMENDED_RESOURCE => GetRecommendedOrderedResources(),
            _ => null,
        };
        if (list == null || !int.TryParse(match.Groups[2].Value, NumberStyles.None, CultureInfo.InvariantCulture, out int place) ||
            place >= list.Count)
            return false;

        itemId = list[place];
        return true;
    }

    [GeneratedRegex(@"^(.+)\((\d+)\)$")]
    private static partial Regex Placeholder();

    private static int Draw(
        List<IntelOfferShip> ships, Func<int, int> getShipId, out float priority, out float priorityCoeff, out float probability)
    {
        priority = 0;
        priorityCoeff = 0;
        probability = 0;
        var randomizer = new WeightedRandomizer<IntelOfferShip>();
        foreach (IntelOfferShip ship in ships.Where(ship => Store.IntelOfferEnabledShips.Contains(getShipId(ship.ShipId))))
            randomizer.Set(ship, ship.Priority * GetCoeff(getShipId(ship.ShipId)));
        if (randomizer.Pick(s_random.NextDouble()) is not { } drawn)
            return -1;

        int shipId = getShipId(drawn.ShipId);
        priority = drawn.Priority;
        priorityCoeff = GetCoeff(shipId);
        probability = (float)(randomizer.GetWeight(drawn) / randomizer.GetWeightSum());
        return shipId;
    }

    private static float GetCoeff(int shipId) =>
        Store.ShipDaysAgoToCoeff.Evaluate(IAPStoreState.Instance.IntelOffers_GetShipDaysAgo(shipId));
}

/// <summary>A recommended ship.</summary>
public sealed class IntelOfferShip
{
    [Member(1), Key("id")] public int ShipId { get; set; }
    [Member(2), Key("priority")] public float Priority { get; set; }
}
