/*
 * Spoils sound test items in one way at a time and expects the item checks to report that and
 * nothing else. EachBreachIsReported runs once for each key of s_breaches: it completes the data,
 * makes sure that no check complains, applies the change and looks at the report again. Currency
 * constants have a test of their own. The changes go straight into the storages, and Check
 * supplies a build with just the files that the checks look for.
 */
using Builder;
using static Tests.TestItems;

namespace Tests;

public sealed class ItemCheckTests : PlayerTest
{
    private static readonly IContentCheck[] s_checks =
        [new MatchmakingCheck(), new SkinsCheck(), new BundlesCheck(), new RecipesCheck(), new SellingCheck(), new HoldDelayCheck(),
            new DefaultLooksCheck()];

    /// <summary>
    /// The key is part of the expected message and also tells the test cases apart. The value makes
    /// the change. Its lookups run only when it is called, so the test data need not exist yet when
    /// this table is built.
    /// </summary>
    private static readonly Dictionary<string, Action> s_breaches = new()
    {
        ["m_matchmakingReady"] = () => Records.Fill(HeroData.Get(TestData.WINDLASS), new { m_rank = 2 }),
        ["no currency 404"] = () => HeroSkinData.Get(SKIN)!.SkinBlueprintId = 404,
        ["too few for skin 1"] = () => HeroData.Get(TestData.WINDLASS)!.Skins.Clear(),
        ["write MaxShield"] = () => HeroSkinData.Get(SKIN)!.BonusStats[0].Param = UnitParam.Shield,
        ["All cannot be rolled"] = () => ItemBundleData.Get(CHEST)!.DropType = ItemDropType.All,
        ["use Chance"] = () => GeneralData.Current.ItemStorage.Items = [new ItemBundleData { Id = 1001687, DropType = ItemDropType.All }],
        ["contains itself"] = () => ItemBundleData.Get(CHEST)!.Items.Add(Drop(CHEST)),
        ["nested bundle twice"] = () => ItemBundleData.Get(LENDER)!.Items.AddRange([Drop(CHEST), Drop(CHEST)]),
        ["no item 404"] = () => ItemBundleData.Get(CHEST)!.Items.Add(Drop(404)),
        ["exactly one piece"] = () => Records.Fill(CraftData.Get(1001), new { m_count = 2 }),
        ["silver is no ingredient"] = () => CraftData.Get(1001)!.Ingredients[0].Id = SILVER,
        ["a recipe already"] = () => TestData.Add(CraftStorage.Instance, Recipe(1009, PLATE, 1, new ItemPack(ORE))),
        ["needed to make itself"] = () => CraftData.Get(1001)!.Ingredients[0].Id = ENGINE,
        ["would earn Lampglass"] = () =>
        {
            ItemData.Get(PLATE)!.SellingPrice = 50;
            ItemData.Get(ORE)!.SellingPrice = 1;
        },
        ["SellingCount must be"] = () => ItemData.Get(PLATE)!.SellingCount = 0,
        ["m_holdDelay"] = () => AddExpStorage.Const.HoldDelay.Add(5, 0.1f),
        ["FrameData must be free"] = () => ItemData.Get<FrameData>(FREE_FRAME)!.IsDefaultFrame = false,
        ["no sprite \"gone\""] = () => ItemData.Get(FREE_AVATAR)!.Icon = "gone",
        ["the title names"] = () => PlayerTitleData.Get(TITLE)!.FrameIds.Add(404),
    };

    private static IEnumerable<string> Breaches => s_breaches.Keys;

    [TestCaseSource(nameof(Breaches))]
    public void EachBreachIsReported(string message)
    {
        // The test data needs a hold delay and icons that exist before it passes. "plain" is the
        // name of the two pictures that Check supplies.
        AddExpStorage.Const.HoldDelay.Add(0, 0.4f);
        ItemData.Get(FREE_AVATAR)!.Icon = ItemData.Get(FREE_FRAME)!.Icon = "plain";
        Assert.That(Check(s_checks), Is.Empty);

        s_breaches[message]();

        // Every line must hold the message, so a change that upsets a second rule fails. Not.Empty
        // is needed because All would accept an empty report.
        Assert.That(Check(s_checks), Is.Not.Empty.And.All.Contains(message));
    }

    [Test]
    public void CurrencyConstantsMustBeSetDistinctAndDrawable()
    {
        CurrencyStorage.Const.TritiumId = SILVER;
        CurrencyStorage.Const.GoldId = CAPPED;

        // The symbol table made by Check holds [Symbol_Silver] alone, so gold's symbol must be
        // missed and silver's must not.
        Assert.That(Check(new CurrenciesCheck()), Has.One.Contains("TritiumId and SilverId").And.One.Contains("GoldId must be 11456")
            .And.One.Contains("TeamExpId_Tooltip is -1").And.One.Contains("[Symbol_Gold]").And.None.Contains("[Symbol_Silver]"));
    }

    private static IReadOnlyList<string> Check(params IContentCheck[] checks)
    {
        string[] files = ["ui/atlases/avatars_atlas/plain.svg", "ui/atlases/frames_atlas/plain.svg", "builtin/data/label_symbols.table"];
        // Every file gets the same text. It matters for the symbol table, while the pictures are
        // there for their names.
        var build = new ContentBuild(files.Select(path => SourceFile.FromText(path, "[Symbol_Silver]")));
        Array.ForEach(checks, check => check.Run(build));
        return build.Report.lines;
    }
}
