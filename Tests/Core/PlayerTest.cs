/*
 * Prepares a player for each test and offers shortcuts to the record, its items and its ships.
 * StartPlayer fills the tables, sets the clock and only then creates the record, since the record
 * is built from both; after that it removes what a new player is given and starts to collect
 * events. Restart goes through a similar order with the saved profile. A derived class may
 * override InstallTables, which runs for the first start and for each restart, whereas a SetUp
 * method of its own runs once, after StartPlayer.
 */
using static Tests.Records;

namespace Tests;

/// <summary>
/// Base of tests that need a player: the test world's tables, a fixed clock, and a new record with two ships and no items.
/// </summary>
public abstract class PlayerTest : EngineTest
{
    protected const int GUNNER = 1001, TUNER = 1002, PURSER = 1003;

    protected static PlayerData Me => PlayerData.Current;
    protected static Inventory Inventory => Me.Inventory;
    protected static HeroCollection Ships => Me.HeroCollection;
    protected static HeroInstance Windlass => Ships.TryGet(TestData.WINDLASS)!;

    /// <summary>The game events since the test began.</summary>
    protected List<GameEventBase> Events { get; } = [];

    [SetUp]
    public void StartPlayer()
    {
        InstallTables();
        TimeManager.SetTime(START_TIME);
        BeginWithEveryShip();
        Me.TimeZone = 0;
        Me.PlayerProfileStorage = new PlayerProfileStorage();
        // The tests count items from zero, so whatever the new record came with is removed.
        Inventory.GetItems().ForEach(Inventory.RemoveAll);
        // NUnit by default runs all tests of a class on one object, so the list may still hold
        // events of the test before. It is emptied just before the handler is added, which also
        // keeps the events of the preparation out.
        Events.Clear();
        GameEventManager.AddHandler(Events.Add);
    }

    /// <summary>
    /// Events.Add makes a new delegate here, but delegates with the same target and method are
    /// equal, so the one from StartPlayer is found and removed.
    /// </summary>
    [TearDown]
    public void StopListening() => GameEventManager.RemoveHandler(Events.Add);

    protected static void Give(int itemId, int count = 1) => Inventory.Add(new ItemPack(itemId, count));

    protected static void PassTime(int seconds) => TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + seconds);

    /// <summary>Saves, forgets everything that is not in the profile's files, and starts again.</summary>
    /// <param name="meanwhile">Runs before the record is read, to change tables or files.</param>
    protected bool Restart(int secondsLater = 0, Action? meanwhile = null)
    {
        // The time has to be read before the app starts anew, and is set again before the record
        // is read, so that timers see the time that passed. A negative number turns the clock
        // back.
        int time = TimeManager.CurrentTimeGMT0 + secondsLater;
        // Saving comes first because the new start reads the record from the profile's files,
        // which keepProfile leaves in place.
        DataSync.LocalSaveAll();
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);
        InstallTables();
        TimeManager.SetTime(time);
        meanwhile?.Invoke();
        return PlayerStart.Begin();
    }

    /// <summary>The test world, with the prices and ladders that growing needs.</summary>
    protected virtual void InstallTables()
    {
        TestData.Install();
        // The compiler doesn't check the member names of these anonymous objects against the
        // tables, so a field renamed in the game has to be renamed here as well.
        Fill(HeroStorage.Const, new { m_rankToBlueprintForTicketCount = Table((1, 10), (5, 50)) });
        Fill(
            HeroData.Get(TestData.WINDLASS), new { m_blueprintId = TestData.WINDLASS, m_skins = new[] { new { Icon = "windlass_skin" } } });
        Fill(HeroData.Get(TestData.PLUMBLINE), new { m_blueprintId = TestData.PLUMBLINE });
        Fill(GameParamsStorage.Player, new
        {
            m_maxLevel = 100, m_levelToExp = Table((2, 100), (3, 200)), m_playerLevelToRegenStamina = Table((2, 10), (3, 20)),
            m_maxVIPLevel = 15, m_expToVIPLevel = Table((100, 1), (200, 2)),
        });

        var step = new { m_level = 1, m_timeMin = 30, m_start = 5, m_start2 = 7, m_speedBuff = 10, m_completeBuff = 30 };
        // Upgrades and rank upgrades share this one description: three slots, the third of which
        // asks for VIP level 3, and a single step.
        var factory = new { m_slotsCount = 3, m_vipLevelForSlot = new[] { 0, 0, 3 }, m_costConfigs = new[] { step } };
        Fill(GameParamsStorage.Ships, new { m_upgradeData = factory, m_rankUpgradeData = factory });
        InstallCrew();
    }

    private static void InstallCrew()
    {
        // Twenty equal steps, as many as m_maxLevel allows levels, serve both ranks.
        var costs =
            new { m_boostCoeff = 0.6f, m_costConfigs = Enumerable.Repeat(new { m_time = 60, m_startCost = 50, m_completeCost = 100 }, 20) };
        var constants = new
        {
            m_maxLevel = 20, m_levelsPerCycle = 10, m_rank1 = costs, m_rank2 = costs,
            m_expCurrencyId = TestItems.IdOf(CurrencyType.CrewExp), m_smallExpPackId = TestItems.CREW_PACK, m_smallExpPackSize = 100,
        };
        Make<CrewStorage>(new { m_constants = constants }).Install(
            Make<CrewMemberData>(new { m_id = GUNNER, m_maxActiveAbilityBonus = 10 }),
            Make<CrewMemberData>(new { m_id = TUNER, m_rank = 2, m_maxActiveAbilityBonus = 20 }),
            Make<CrewMemberData>(new { m_id = PURSER, m_perk = CrewMemberPerk.TacticalAbilities, m_maxDamageResistBonus = 5 }));
    }
}
