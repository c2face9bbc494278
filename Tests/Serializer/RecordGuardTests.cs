namespace Tests;

public sealed class RecordGuardTests
{
    [Test]
    public async Task EveryRecordOfTheGameCanBeStored()
    {
        var faults = await Rududa.ValidateTypes(typeof(GameStart).Module);
        Assert.That(faults.Count, Is.Zero, string.Join('\n', faults));
    }
}
