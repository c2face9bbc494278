/*
 * Guards two rules of the server by going through what its code and operations really contain. One
 * test asks the code index which source files use the methods that find or parse a stored record,
 * and compares them with a list. The other calls the operations open to a player who has no
 * record, and compares the rows that mention another player before and after each call. An
 * operation added later is therefore covered without a change here.
 */
using Builder;
using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

/// <summary>Whoever has only registered changes nothing for others, and nobody reads another player's record.</summary>
[Category("Guard")]
public sealed class UnsavedPlayerTests : ServerTest
{
    /// <summary>What reads a player's own record for him, makes the public copy, or serves the administrator.</summary>
    private static readonly string[] s_readers =
    [
        "Server/Administration/PlayerFiles.cs", "Server/Calls/Service.cs", "Server/Population/PublicPlayers.cs",
        "Server/Services/DataSyncService.cs", "Server/Services/ZedivoService.cs", "Server/Store/RecordStore.cs",
    ];

    [Test]
    public void NobodyReadsAnothersRecord()
    {
        string[] reading = [nameof(RecordStore.Find), nameof(RecordStore.BytesOf), nameof(StoredRecord.Parse)];
        // EquivalentTo ignores order but works both ways: it fails on a new reader and also on a
        // listed file that has stopped reading.
        IEnumerable<string> readers = new[] { typeof(RecordStore), typeof(StoredRecord) }.SelectMany(CodeIndex.Of("Server").UsesOf)
            .Where(use => reading.Contains(use.Name)).Select(use => use.Place.file).Distinct();

        Assert.That(readers, Is.EquivalentTo(s_readers),
            "Ask State.Population for what others may know of a player, and add to PublicPlayer what is missing there");
    }

    /// <summary>An operation marked with <see cref="WithoutRecordAttribute"/> keeps to the caller, and all others refuse him.</summary>
    [Test]
    public void NoOperationLetsHimReachAnybody()
    {
        GameContent.Load();
        using BareClient nobody = Player("nobody"), player = SavedPlayer("player");
        // Rows are compared from call to call, so whatever a job wrote in between would be blamed
        // on the operation just called.
        State.Jobs.Dispose();
        List<string> before = RowsAbout(player.ClientId);
        // Every int becomes the saved player's id, which aims any operation that takes an id at
        // him.
        var filler = new CallFiller(leaf => leaf == typeof(string) ? "text" : leaf == typeof(int) ? player.ClientId
            : Activator.CreateInstance(leaf), longest: 1);

        using IDisposable all = Assert.EnterMultipleScope();
        foreach (Operation operation in Operation.All.Values
            .Where(operation => operation is { NeedsSession: true, IsForAdministrator: false }))
        {
            ServerResponseCodes code = nobody.Call(operation.Address, [.. operation.Parameters.Select(type => filler.Fill(type))]).Code;
            if (operation.NeedsRecord)
                Assert.That(code, Is.EqualTo(LogicError), operation.Address);

            List<string> after = RowsAbout(player.ClientId);
            Assert.That(after, Is.EqualTo(before), $"{operation.Address} may not be marked [WithoutRecord]");
            // The scope lets the loop go on after a failure, so the baseline moves along and one
            // change isn't blamed on all later operations.
            before = after;
        }
    }

    /// <summary>Whatever the server's tables say of a player.</summary>
    private List<string> RowsAbout(int clientId)
    {
        List<string> tables = State.Database.Query("SELECT name FROM sqlite_master WHERE type = 'table'", row => row.GetString(0));
        // SQLite hands integers out as long, and a boxed int never equals a boxed long, hence the
        // cast. A row counts if any of its columns holds the number.
        return [.. tables.SelectMany(table => State.Database.Query(
            $"SELECT * FROM {table}", row => Enumerable.Range(0, row.FieldCount).Select(row.GetValue).ToArray())
            .Where(row => row.Contains((long)clientId)).Select(row => $"{table}: {string.Join(" | ", row)}"))];
    }
}
