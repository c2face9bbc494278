namespace Tests;

public sealed class RecordGuardTests
{
    // Star conditions and encounters live in the tables only, and the root of a mission tree is never a mission.
    private static readonly string[] s_neverStored =
        ["ConditionState: no As", "type 'Game.Data.Condition'", "EncounterData: no As", "MissionTreeNode: no As"];

    [Test]
    public async Task EveryRecordOfTheGameCanBeStored()
    {
        var found = await Rududa.ValidateTypes(typeof(GameStart).Module);
        List<string> faults = [.. found.Where(fault => !s_neverStored.Any(fault.Contains))];
        Assert.That(faults.Count, Is.Zero, string.Join('\n', faults));
    }
}
