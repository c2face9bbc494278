/*
 * Times the sorting of a large collection into decks, the building of the fleet generators and the
 * making of one bot fleet. Run first installs 200 designs under consecutive ids, and GrownShips
 * must come after that, because it creates its ships by those ids. The installed table is global
 * and is dropped at the end.
 */
namespace Bench;

public sealed class FleetBench : IBenchmark
{
    private const int SHIPS = 200;
    private const int FIRST_ID = 11001;

    public string Name => "Ships: sorting and bot fleets";

    public void Run(Report report)
    {
        GameContent.Load();
        HeroStorage.Instance.Install(Enumerable.Range(FIRST_ID, SHIPS).Select(Design));
        HeroCollection collection = GrownShips();

        report.Measure(
            "200 ships with a full crew, sorted by power", () => collection.GetDefaultDecks(SHIPS / HeroDeckBase.DeckSize), "1 ms");
        report.Measure("all 101 generator tables", BuildGenerators, "50 ms");
        report.Measure("a bot fleet of power 5,000", () => HeroGenerator.Default.GetArmyWithPower(5000));

        // The packed table returns for the benchmarks that follow.
        EngineObject.DestroyNow(HeroStorage.Instance);
    }

    private static HeroData Design(int id)
    {
        var design = new HeroData();
        (string, object)[] values =
        [
            ("m_id", id), ("m_matchmakingReady", true),
            ("m_autoModuleId", 11001), ("m_protectionModuleId", 21001), ("m_activeModuleId", 31001), ("m_passiveModuleId", 41001),
        ];
        // The fields are found by name through reflection, so a field renamed in HeroData must be
        // renamed here too.
        foreach ((string name, object value) in values)
            Fields.Find(typeof(HeroData), name)!.Set(design, value);
        return design;
    }

    /// <summary>
    /// One generator for each hero level and one for the highest mob level. The 101 in the label
    /// therefore holds as long as heroes have 100 levels.
    /// </summary>
    private static void BuildGenerators()
    {
        for (int level = 1; level <= HeroStorage.Const.MaxLevel; level++)
            _ = new HeroGenerator(level);
        _ = new HeroGenerator(MobStorage.Const.MaxLevel);
    }

    private static HeroCollection GrownShips()
    {
        var crew = new Crew();
        crew.ValidateMembers();
        crew.Members.ForEach(member => member.Level = 10);

        var collection = new HeroCollection();
        for (int i = 0; i < SHIPS; i++)
        {
            // 37 and 100 share no factor, so the levels run through 1 to 100 in mixed order, twice
            // over 200 ships: 1, 38, 75, 12 and so on.
            int level = 1 + i * 37 % 100;
            collection.Add(HeroInstance.Create(FIRST_ID + i, level, 1 + i % 5, level, 1 + i % 15, 1 + i % 10, 1 + i % 7)!).Crew = crew;
        }

        return collection;
    }
}
