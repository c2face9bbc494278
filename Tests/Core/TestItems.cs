/*
 * Builds the item tables for the tests and gives their ids names. Install fills one storage after
 * another: currencies, equipment, bundles, recipes and finally skins, titles, avatars and frames.
 * The entries refer to each other by id, so an id changed in one table must be changed wherever it
 * is used. Expected numbers in the tests depend on the prices and counts given here.
 */
using static Tests.Records;

namespace Tests;

/// <summary>The item tables of the test world, with a little of every kind. <see cref="TestData.Install"/> puts them in force.</summary>
public static class TestItems
{
    public const int SILVER = 11490, GOLD = 11456, PREMIUM_PASS = 11334, CAPPED = 12001, CREW_PACK = 12002, SKIN_PART = 18101;
    public const int ORE = 21001, PLATE = 21002, VALVE = 21003, ENGINE = 21004;
    public const int LOGBOOK = 31001, CHEST = 51001, LENDER = 51002, SERVER_BUNDLE = 1001687;
    public const int PLUMBLINE_TICKET = 41614, SKIN = 61001, TITLE = 71001;
    public const int FREE_AVATAR = 81001, TITLE_AVATAR = 81002, FREE_FRAME = 91001, TITLE_FRAME = 91002;

    /// <summary>
    /// Silver and gold have fixed ids; the other currencies are numbered from 11100 by their enum
    /// value.
    /// </summary>
    public static int IdOf(CurrencyType type) => type switch
    {
        CurrencyType.Silver => SILVER,
        CurrencyType.Gold => GOLD,
        _ => 11100 + (int)type,
    };

    /// <summary>
    /// Minimum and maximum are equal, so the count of a drop is not left to chance.
    /// </summary>
    public static ItemDropData Drop(int itemId, int chance = 100, int count = 1) =>
        new() { ItemId = itemId, Chance = chance, MinCount = count, MaxCount = count };

    public static CraftData Recipe(int id, int itemId, int silver, params ItemPack[] ingredients) =>
        Make<CraftData>(new { m_id = id, m_itemId = itemId, m_cost = silver, m_ingredients = ingredients });

    /// <summary>
    /// The recipes build on each other. A PLATE takes 3 ORE and a VALVE takes 7, so an ENGINE comes
    /// to 10 ORE. Its silver adds up to 1000 + 100 + 3 * 10 = 1130. Changing one recipe shifts
    /// these sums.
    /// </summary>
    public static void Install()
    {
        InstallCurrencies();
        new EquipmentStorage().Install(new[] { ORE, PLATE, VALVE, ENGINE }.Select(id => new EquipmentData { Id = id }));
        new AddExpStorage().Install(new AddExpData { Id = LOGBOOK, Value = 60 });
        new HeroTicketStorage().Install(new HeroTicketData { Id = PLUMBLINE_TICKET, HeroId = TestData.PLUMBLINE });
        new CampaignProgressStorage().Install();
        new ItemBundleStorage().Install(
            new ItemBundleData { Id = CHEST, Items = [Drop(GOLD, count: 5), Drop(ORE)] },
            new ItemBundleData { Id = LENDER, Icon = "gift", ToolBundleId = SERVER_BUNDLE });

        // Both ingredients of the engine are made of ore in the end.
        new CraftStorage().Install(
            Recipe(1001, PLATE, 10, new ItemPack(ORE, 3)),
            Recipe(1002, VALVE, 100, new ItemPack(PLATE, 2), new ItemPack(ORE)),
            Recipe(1003, ENGINE, 1000, new ItemPack(VALVE), new ItemPack(PLATE)));
        InstallLooks();
    }

    private static void InstallCurrencies()
    {
        var storage = new CurrencyStorage();
        var constants = (CurrencyStorage.Constants)storage.GetConstants();
        constants.BattlepassPremiumId = PREMIUM_PASS;

        // Each constant is tried out to learn which currency it names.
        foreach (System.Reflection.PropertyInfo constant in typeof(CurrencyStorage.Constants).GetProperties())
        {
            // A fresh object is used for each constant, so that a single one is set to 0. A
            // currency whose id then reads 0 must take it from this constant. This requires that
            // constants which are not set do not read 0.
            var probe = new CurrencyStorage.Constants();
            constant.SetValue(probe, 0);
            foreach (CurrencyType type in Enum.GetValues<CurrencyType>().Where(type => probe.GetId(type) == 0))
                constant.SetValue(constants, IdOf(type));
        }

        // The ship ids are listed among the currencies because blueprints are held and counted as
        // items under the id of their ship.
        int[] ids =
            [.. Enum.GetValues<CurrencyType>().Select(IdOf), PREMIUM_PASS, CREW_PACK, SKIN_PART, TestData.WINDLASS, TestData.PLUMBLINE];
        storage.Install([.. ids.Select(id => new CurrencyData { Id = id }), new CurrencyData { Id = CAPPED, InventoryCap = 10 }]);
    }

    private static void InstallLooks()
    {
        // The skin adds 60 health, a sum that tests of ship parameters count on.
        new HeroSkinStorage().Install(new HeroSkinData
        {
            Id = SKIN, HeroId = TestData.WINDLASS, SkinBlueprintId = SKIN_PART, SkinRequiredBlueprints = 40,
            HasBonusStats = true, BonusStats = [new SkinBuffValue { Param = UnitParam.MaxHealth, Value = 60 }],
        });
        // The title names the avatar and the frame that are not marked as default, so each table
        // has one free entry and one tied to the title.
        new PlayerTitleStorage()
            .Install(new PlayerTitleData { Id = TITLE, Color = "ff0000ff", AvatarIds = [TITLE_AVATAR], FrameIds = [TITLE_FRAME] });
        new AvatarStorage().Install(new AvatarData { Id = FREE_AVATAR, IsDefaultAvatar = true }, new AvatarData { Id = TITLE_AVATAR });
        new FrameStorage().Install(new FrameData { Id = FREE_FRAME, IsDefaultFrame = true }, new FrameData { Id = TITLE_FRAME });
    }
}
