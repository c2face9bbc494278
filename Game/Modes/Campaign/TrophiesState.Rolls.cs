namespace Game.Modes;

// How many trophies a chest holds, and how they are drawn.
public sealed partial class TrophiesState
{
    private const int FEWEST_SLOTS = 3;
    private const int MOST_SLOTS = 5;

    public static bool IsFourthTrophyAvailable => PlayerData.Current.VIPLevel >= Config.FourthTrophyVip;
    public static bool IsFifthTrophyAvailable => PlayerData.Current.VIPLevel >= Config.FifthTrophyVip;

    /// <summary>The slots that are shown, locked ones included.</summary>
    public static int TotalSlotCount =>
        IsFourthTrophyAvailable || MissionData.Get(Config.UnlockTrophySlotsMissionId) is not { } gate ||
        PlayerData.Current.IsMissionComplete(gate, MissionDifficulty.Normal)
            ? MOST_SLOTS
            : FEWEST_SLOTS;

    /// <summary>The slots that are filled.</summary>
    public static int AvailableSlotCount =>
        Math.Min(IsFifthTrophyAvailable ? MOST_SLOTS : IsFourthTrophyAvailable ? FEWEST_SLOTS + 1 : FEWEST_SLOTS, TotalSlotCount);

    private static CampaignConfig Config => GeneralData.Current.CampaignConfig;

    /// <summary>A copy of the bundle that drops one trophy for each slot.</summary>
    public static ItemBundleData GetChest(ItemBundleData bundle)
    {
        ItemBundleData chest = bundle.Clone();
        chest.Limit = AvailableSlotCount;
        return chest;
    }

    /// <summary>Rolls one trophy for each slot. The bundle itself stays as it is.</summary>
    /// <param name="blueprintStepChance">Keeps the share of blueprints from a bundle by weight within the campaign's limits.</param>
    public static List<SecureItemPack> GetReward(ItemBundleData bundle, bool blueprintStepChance)
    {
        ItemBundleData chest = GetChest(bundle);
        if (chest.DropType == ItemDropType.All)
            return chest.Items.ConvertAll(drop => new SecureItemPack(drop.ItemId, drop.RollCount()));
        if (!blueprintStepChance || chest.DropType != ItemDropType.Weight)
            return chest.RollDrop(stackSameItems: false);

        chest.Limit = 1;
        return [.. Enumerable.Range(0, AvailableSlotCount).SelectMany(_ => DrawSteered(chest))];
    }

    /// <summary>The most valuable first.</summary>
    public static int AddExpItemsComparator(AddExpData a, AddExpData b) => b.Value.CompareTo(a.Value);

    private static List<SecureItemPack> DrawSteered(ItemBundleData chest)
    {
        int recent = PlayerData.Current.GetBlueprintDropCount();
        DropType filter = recent < MissionStorage.Const.BlueprintDropMin ? DropType.OnlyBlueprints
            : recent > MissionStorage.Const.BlueprintDropMax ? DropType.ExceptBlueprints
            : DropType.Regular;
        List<SecureItemPack> drawn = chest.RollDrop(dropType: filter);
        if (drawn.Count == 0)
            drawn = chest.RollDrop();

        drawn.ForEach(pack => PlayerData.Current.AddBlueprintDrop(pack.ItemData?.IsBlueprint == true));
        return drawn;
    }

    private static List<SecureItemPack> GetDatabanks(int playerExperience)
    {
        List<AddExpData> logbooks = [.. AddExpStorage.Instance.Items.Where(logbook => logbook.Value > 0)];
        logbooks.Sort(AddExpItemsComparator);

        List<SecureItemPack> packs = [];
        int budget = GameParamsStorage.Player.GetSupplyPointExpForLevel(PlayerData.Current.Level);
        foreach (AddExpData logbook in logbooks.Where(logbook => logbook.Value <= budget))
        {
            packs.Add(new SecureItemPack(logbook.Id, budget / logbook.Value));
            budget %= logbook.Value;
        }

        if (playerExperience > 0)
            packs.Add(new SecureItemPack(CurrencyStorage.Const.TeamExpId_Tooltip, playerExperience));
        return packs;
    }
}
