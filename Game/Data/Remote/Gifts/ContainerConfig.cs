namespace Game.Data;

/// <summary>When the free openings of a chest come back.</summary>
public enum ContainerRefreshType { Cooldown = 0, Daily = 1 }

/// <summary>A chest: what it costs, what it drops, and its <see cref="PremiumDropList">premium schedule</see>.</summary>
public sealed partial class ContainerConfig
{
    private const string SCALE = "(400, 400, 400)";
    private const string START_ROTATION = "(11, 135, 343)";
    private const string START_OFFSET = "(0, 0, 0)";

    [Member(1), Key("config_id")] public int Id { get; set; }

    /// <summary>What an opening gives, a bundle as a rule.</summary>
    [Member(11), Key("itemId")] public int ItemId { get; set; }

    /// <summary>On the gold chest: what a player's second opening gives instead.</summary>
    [Member(25), Key("secondDropItem")] public int SecondDropItemId { get; set; } = ItemStorage.INVALID_ID;

    /// <summary>One opening in so many gives a random ship; 0 for none.</summary>
    [Member(21), Key("purchasesForShip")] public int PurchasesForShip { get; set; }

    // Prices, for one opening and for packs of them.
    [Member(14), Key("price")] public SyncPriceBase Price { get; set; } = new FreePrice();
    [Member(17), Key("packCount")] public int PackCount { get; set; } = 10;
    [Member(18), Key("packPrice")] public SyncPriceBase PackPrice { get; set; } = new FreePrice();
    [Member(28), Key("largePackCount")] public int LargePackCount { get; set; } = 50;
    [Member(29), Key("largePackPrice")] public SyncPriceBase LargePackPrice { get; set; } = new FreePrice();

    // Free openings. A cooldown is in seconds and begins with the last of them; 0 brings none back.
    [Member(22), Key("freeCount")] public int FreeCount { get; set; } = 1;
    [Member(23), Key("refreshType")] public ContainerRefreshType RefreshType { get; set; }
    [Member(15), Key("cooldown")] public int Cooldown { get; set; }

    // The premium item of a chest without a schedule. The chance is in percent.
    [Member(12), Key("premiumItemId")] public int PremiumItemId { get; set; }
    [Member(13), Key("premiumItemChance")] public int PremiumItemChance { get; set; }
    [Member(24), Key("minPurchasesForPremium")] public int MinPurchasesForPremium { get; set; }

    [Member(27), Key("premiumDropList")] public List<ItemDropData> PremiumDropList { get; set; } = [];

    /// <summary>Whether each step holds for a day, from <see cref="StartDay"/> on, and not for a number of openings.</summary>
    [Member(36), Key("distribute_premium_items_by_days")] public bool DistributePremiumItemsByDays { get; set; }

    [Member(37), Key("start_day")] public DateTime StartDay { get; set; }

    /// <summary>Changing it makes every player's way to the premium item begin anew.</summary>
    [Member(30), Key("prem_rev")] public int PremiumCounterRev { get; set; }

    [Member(31), Key("hide_progress_bar")] public bool HideProgressBar { get; set; }

    // Texts.
    [Member(26), Key("desc")] public LocalizedString Description { get; set; } = new();
    [Member(32), Key("desc2")] public LocalizedString Description2 { get; set; } = new();
    [Member(33), Key("rates")] public LocalizedString DropRatesDescription { get; set; } = new();

    /// <summary>The look of the premium ship. Any but 0 also describes the chest by <see cref="SkinDescription"/>.</summary>
    [Member(34), Key("skin_index")] public int PremiumItemSkinIndex { get; set; }

    [Member(35), Key("skin_desc")] public LocalizedString SkinDescription { get; set; } = new();

    // The premium ship's model beside the chest.
    [Member(38), Key("display_ship_model")] public bool DisplayShipModel { get; set; }
    [Member(39), Key("ship_scale_v3")] public string ShipScaleV3 { get; set; } = SCALE;
    [Member(40), Key("ship_start_rot_v3")] public string ShipStartRotationV3 { get; set; } = START_ROTATION;
    [Member(41), Key("ship_start_offset_v3")] public string ShipStartOffsetV3 { get; set; } = START_OFFSET;

    public Vector3 ShipScale => ShipScaleV3.ParseStringToVector3(new Vector3(400, 400, 400));
    public Vector3 ShipStartRotation => ShipStartRotationV3.ParseStringToVector3(new Vector3(11, 135, 343));
    public Vector3 ShipStartOffset => ShipStartOffsetV3.ParseStringToVector3();

    /// <summary>Copies the chest without its identity: id, start day and what players have counted against it.</summary>
    public ContainerConfig Clone()
    {
        var copy = (ContainerConfig)MemberwiseClone();
        copy.Id = 0;
        copy.PremiumCounterRev = 0;
        copy.HideProgressBar = false;
        copy.StartDay = default;
        copy.Price = (SyncPriceBase)Price.Clone();
        copy.PackPrice = (SyncPriceBase)PackPrice.Clone();
        copy.LargePackPrice = (SyncPriceBase)LargePackPrice.Clone();
        copy.Description = Description.Clone();
        copy.Description2 = Description2.Clone();
        copy.DropRatesDescription = DropRatesDescription.Clone();
        copy.SkinDescription = SkinDescription.Clone();
        copy.PremiumDropList = PremiumDropList.ConvertAll(step => step.Clone());
        return copy;
    }
}
