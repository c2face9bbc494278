using Builder;

namespace Tests;

[Category("Guard")]
public sealed class RecordGuardTests : EngineTest
{
    // Star conditions and encounters live in the tables only, and the root of a mission tree is never a mission.
    private static readonly string[] s_neverStored =
        ["ConditionState: no As", "type 'Game.Data.Condition'", "EncounterData: no As", "MissionTreeNode: no As"];

    // Where one of these is declared, only its own members are meant to travel; of the items, the server defines bundles only.
    private static readonly string[] s_storedAsBase =
        ["of ItemData names", "of SecureItemPack names", "of PlayerInfo names", "of PlayerLeaderboardInfo names",
            "of ClanDescriptionBase names"];

    /// <summary>What the server calls otherwise than the game, where it reads a part of the player's record.</summary>
    private static readonly Dictionary<string, string> s_gameNames = new()
    {
        ["PlayerSummary"] = "PlayerData", ["StoredFleet"] = "PlayerData", ["StoredStock"] = "PlayerData",
        ["PlayerFiles.FreshRecord"] = "PlayerData",
        ["StoredDestroyerState"] = "DestroyerState", ["StoredClanBossState"] = "ClanBossState", ["StoredCodeHunt"] = "CyberpunkEventState",
        ["StoredSubscriptions"] = "SubscriptionStates", ["StoredSubscription"] = "SubscriptionState",
        ["List<StoredSubscription>"] = "List<SubscriptionState>",
        ["Heroes"] = "HeroCollection", ["ClanBoss"] = "ClanBossState", ["CodeHunt"] = "CyberpunkEvent",
        ["PersonalCode"] = "PersonalCyberpunkCode",
    };

    [Test]
    public async Task EveryRecordOfTheGameCanBeStored()
    {
        // Units ask the design tables while they are made and read.
        TestData.Install();
        IReadOnlyList<string> found = await Rududa.ValidateTypes(typeof(GameStart).Module);
        List<string> faults = [.. found.Where(fault => !s_neverStored.Concat(s_storedAsBase).Any(fault.Contains))];
        Assert.That(faults.Count, Is.Zero, string.Join('\n', faults));
    }

    [Test]
    public void SavedNumbersAreTheNotedOnes() => Assert.That(SerializerAcceptVerb.Describe(new SavedNumbers(App.projectPath!)), Is.Null);

    [Test]
    public void TheServerReadsThePlayersRecordUnderTheNumbersOfTheGame()
    {
        string folder = Path.Combine(App.projectPath!, "Tests", "SavedNumbers");
        HashSet<string> saved = [.. Directory.GetFiles(folder, "Game.*.txt").SelectMany(File.ReadLines)];
        IEnumerable<string> read =
            new[] { "Server.Administration.txt", "Server.Store.txt" }.SelectMany(file => File.ReadLines(Path.Combine(folder, file)));

        Assert.That(read.Where(line => !saved.Contains(InGame(line))), Is.Empty, "The game saves nothing of that name under that number");

        static string InGame(string line) => string.Join(' ', line.Split(' ').Select(word => s_gameNames.GetValueOrDefault(word, word)));
    }
}
