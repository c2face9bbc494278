/*
 * Compares the shipped content with itself: most expected values come from a second path through
 * the game code, so rebalancing the tables seldom calls for new numbers here. The set-up runs
 * before each test, which lets the ship test change crew levels on the current player freely. The
 * two Figures overloads work as a pair, one reading a ship instance and the other the battle unit
 * made from it.
 */
namespace Tests;

/// <summary>Items, ships and the save, with the tables and the configuration that the game is shipped with.</summary>
[Category("Content")]
public sealed class RealTablesTests : EngineTest
{
    private static PlayerData Me => PlayerData.Current;

    [SetUp]
    public void StartPlayer()
    {
        GameContent.Load();
        PlayerStart.Begin();
    }

    [Test]
    public void GiftsAfterThePurchaseHaveNameAndIconAndPayAllTheyList()
    {
        foreach (int id in GeneralData.Current.RemoteConfig.FirstGoldPurchaseRewardBundleItemIDs)
        {
            ItemBundleData bundle = ItemBundleData.Get(id)!;
            Assert.That(new[] { bundle.Name, bundle.Icon }, Has.None.Empty);
            // The comparison is by position and count, so a bundle entry that is dropped, merged
            // or moved during processing fails here.
            Assert.That(ItemHelper.Process(new SecureItemPack(id)).Select(pack => pack.Id),
                Is.EqualTo(bundle.Items.Select(entry => entry.ItemId)));
        }
    }

    [Test]
    public void EveryShipEntersBattleWithTheFiguresOfItsCard()
    {
        Me.Crew.Members.ForEach(member => member.Level = 5);
        // Levels are written straight into the members, so the buff is recalculated before any
        // ship takes over this crew.
        Me.Crew.UpdateCrewBuff();
        foreach (HeroInstance owned in Me.HeroCollection.Heroes)
        {
            HeroInstance ship = HeroInstance.Create(owned.Id, 50, 4, 45, 9, 10, 3)!;
            ship.Crew = Me.Crew;
            ship.SkinIndex = ship.HeroData!.Skins.Count;
            Unit unit = new Player("own", BattleSide.Agressor).AddUnit(ship, BattlePos.Front);

            // The arrays are matched index by index, each pair within 1. A figure added to one
            // overload needs its counterpart at the same index in the other.
            Assert.That(Figures(unit), Is.EqualTo(Figures(ship)).Within(1), ship.Name);
        }
    }

    [TestCase(700)]
    [TestCase(5000)]
    [TestCase(30000)]
    public void AGeneratedFleetHasFourDifferentShipsAndThePowerAskedFor(float power)
    {
        List<HeroInstance> fleet = HeroGenerator.ConvertArmyToHeroes(HeroGenerator.Default.GetArmyWithPower(power))!;

        Assert.That(fleet.Select(ship => ship.Id), Is.Unique);
        // The power may miss by 1 below but run 10% over: asking for 700 accepts 699 to 770.
        Assert.That(HeroPower.GetPower(fleet), Is.InRange(power - 1, power * 1.1f));
    }

    [Test]
    public void TheBuilderDumpsAndDamagesARealSave()
    {
        string save = DataSync.PlayerData!.FullDataPath;

        (int Code, string[] Lines) dump = Programs.Run("Builder", "serializer", "dump", save, nameof(PlayerData));
        (int Code, string[] Lines) damage = Programs.Run("Builder", "serializer", "damage", save, nameof(PlayerData), "--times", "200");

        Assert.That(dump.Lines, Has.One.EqualTo($"1 \"name\" Name = \"{Me.Name}\""));
        Assert.That(damage.Lines, Has.One.Contains("gave a value"));
        Assert.That(damage.Code, Is.Zero);
    }

    private static float[] Figures(HeroInstance ship) =>
    [
        ship.GetParam(UnitParam.MaxHealth), ship.GetParam(UnitParam.MaxShield), ship.GetParam(UnitParam.CritChance),
        ship.GetParam(UnitParam.CritDamage), ship.GetParam(UnitParam.DodgeChance), ship.GetParam(UnitParam.DamageResist),
        UIHelper.EvaluateAbility(ship, ship.GetAutoAbility()), UIHelper.EvaluateAbility(ship, ship.GetActiveAbility()),
    ];

    private static float[] Figures(Unit unit) =>
    [
        unit.MaxHealth, unit.MaxShield, unit.CritChance, unit.CritDamage, unit.DodgeChance, unit.DamageResist,
        UIHelper.EvaluateAbility(unit, unit.AutoAbility), UIHelper.EvaluateAbility(unit, unit.ActiveAbility),
    ];
}
