/*
 * Sets up a small world in which a mission can be started, fought to a chosen end and paid out.
 * InstallTables gives the mission descriptions one and the same reward, and FillTheTanks hands out
 * stamina before each test. A test calls Fight, which goes through Campaign.StartMission, End and
 * BattleCore.Shutdown, or enters a battle by itself and calls End alone. The helpers work on the
 * shared player Me, his inventory and the lists of recorded events and logs.
 */
using static Tests.Records;

namespace Tests;

/// <summary>Base of tests that fight through the controller: a player with stamina, and missions that pay.</summary>
public abstract class ModeTest : PlayerTest
{
    protected const MissionDifficulty NORMAL = MissionDifficulty.Normal, HARD = MissionDifficulty.Hard, VETERAN = MissionDifficulty.Veteran;
    protected const int DAY = DailyTimeLimit.SECONDS_IN_DAY;
    protected const int STAMINA = 100, COST = 6, SILVER = 28;
    protected const int BLUEPRINT = TestData.PLUMBLINE;

    protected static MissionData First => MissionData.Get(1001)!;
    protected static int Stamina => Inventory.GetResource(CurrencyType.Stamina);

    /// <summary>The record as it would be saved. Merely asking about a mission makes its entry, so all are made first.</summary>
    protected static byte[] Record
    {
        get
        {
            foreach (MissionData mission in MissionStorage.Instance.Items)
                Me.GetMissionStats(mission);
            return Rududa.Serialize(Me);
        }
    }

    [SetUp]
    public void FillTheTanks()
    {
        // The gift ignores the cap so that the full 100 arrives, and the lists are cleared after
        // it so that a test sees only what it causes itself.
        Inventory.AddResource(CurrencyType.Stamina, STAMINA, ignoreCap: true);
        Events.Clear();
        Logged.Clear();
    }

    protected static ItemBundleData Bundle(ItemDropType type, params ItemDropData[] drops) => new() { DropType = type, Items = [.. drops] };

    protected static MissionStats.MissionStatsData Stats(MissionDifficulty difficulty = NORMAL) =>
        Me.GetMissionStats(First).GetStats(difficulty);

    protected static void MarkWon(MissionDifficulty difficulty, params int[] missionIds)
    {
        // The wins go straight to the player's record in the order of the ids, without a battle.
        foreach (int id in missionIds)
            Me.OnMissionComplete(MissionData.Get(id)!, difficulty, 3);
    }

    /// <summary>Fights the battle that was entered to this end, and leaves the controller waiting.</summary>
    protected static BattleResult End(BattleEndType end) => HeadlessBattleDriver.Start()!.Finish(battle =>
    {
        // The player is the attacker, so Victory sinks the defender's wave, and an end that is
        // neither Quit nor Victory sinks the agressor's.
        if (end == BattleEndType.Quit)
            battle.QuitBattle();
        else
            BattleEndCommands.SinkWave(battle, end == BattleEndType.Victory ? BattleSide.Defender : BattleSide.Agressor);
    });

    protected static BattleResult Fight(BattleEndType end, MissionData? mission = null, MissionDifficulty difficulty = NORMAL)
    {
        // A refused start fails the test here, before End looks for a battle to drive.
        Assert.That(Campaign.StartMission(mission ?? First, difficulty), Is.True);
        BattleResult result = End(end);
        BattleCore.Shutdown();
        return result;
    }

    /// <summary>The logged errors, except those about the texts that the test world lacks.</summary>
    protected List<string> TakeErrors() => TakeLogged(LogKind.Error).FindAll(text => !text.Contains("localization/"));

    protected override void InstallTables()
    {
        base.InstallTables();
        new BattleSceneStorage().Install();
        foreach (MissionDescription description in MissionStorage.Instance.Items.SelectMany(mission => mission.Descriptions))
        {
            // The kinds of reward hold different items, so the inventory tells which kind was
            // paid: SILVER, 28 of it, stands for Items, LOGBOOK for RaidItems, ORE for TrophyItems
            // and 10 GOLD for FirstTimeNotRadarTrophies.
            Fill(description, new
            {
                m_reward = new MissionRewardData
                {
                    PlayerExperience = 6,
                    Experience = 30,
                    Items = Bundle(ItemDropType.Chance, TestItems.Drop(TestItems.SILVER, count: SILVER)),
                    RaidItems = Bundle(ItemDropType.Chance, TestItems.Drop(TestItems.LOGBOOK)),
                    TrophyItems = Bundle(ItemDropType.Chance, TestItems.Drop(TestItems.ORE)),
                    FirstTimeNotRadarTrophies = Bundle(ItemDropType.Chance, TestItems.Drop(TestItems.GOLD, count: 10)),
                },
            });
        }
    }
}
