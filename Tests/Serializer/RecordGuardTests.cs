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
}
