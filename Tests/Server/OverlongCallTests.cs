/*
 * Calls the server's operations with arguments built from their parameter types, then searches the
 * columns of the database for what was stored. One test sends texts and lists beyond the limits,
 * once for the player's operations and once for the administrator's. The other sends a text that
 * changes the direction of writing and expects it only in the columns of s_own. Both take the
 * operations from Operation.All, so a new one is covered without a change here, and both end in
 * ColumnsWith.
 */
using System.Text;
using Server;

namespace Tests;

/// <summary>Sends every text and every list of every operation too long, and then texts that would turn what stands around them.</summary>
[Category("Guard")]
public sealed class OverlongCallTests : ServerTest
{
    private const char FILLING = 'x';
    /// <summary>
    /// U+202E is the right-to-left override: what follows it is drawn backwards, and so would be
    /// the text that stands behind it on the same line.
    /// </summary>
    private const string TURNED = "\u202Enrut";

    /// <summary>Where only the sender himself or the administrator reads a text.</summary>
    private static readonly string[] s_own =
    [
        "records.bytes", "posts.id", "posts.bytes", "accounts.platform_id", "accounts.key_for", "accounts.network_id",
        "accounts.network_name",
    ];

    /// <summary>Long enough that a whole one would show in a table, and short enough that a record of them fits into a call.</summary>
    private static readonly string s_text = new(FILLING, 4 * Operation.LONGEST_TEXT);

    [TestCase(false)]
    [TestCase(true, TestName = "by the administrator")]
    public void NoneIsStored(bool byAdministrator)
    {
        using BareClient other = Player("other"), receiver = Player("receiver");
        using BareClient player = byAdministrator ? new BareClient(Address) : SavedPlayer();
        if (byAdministrator)
            player.Administrate(TestServer.ADMINISTRATOR, TestServer.PASSWORD);

        // An int becomes the id of a real player, so that operations which address somebody find
        // him. Other types get what their parameterless constructor makes.
        var filler = new CallFiller(
            type => type == typeof(string) ? s_text : type == typeof(int) ? receiver.ClientId : Activator.CreateInstance(type),
            longest: Operation.LONGEST_LIST + 100);
        Operation[] operations = [.. Operation.All.Values.Where(operation => operation.IsForAdministrator == byAdministrator)];
        foreach (Operation operation in operations)
        {
            player.Call(operation.Address, [.. operation.Parameters.Select(type => filler.Fill(type))]);
            // Asking another player's connection after each call ties a failure to the operation
            // that caused it.
            Assert.That(other.Call("InboxService/GetReceivedIndex").Code, Is.EqualTo(ServerResponseCodes.OK), operation.Address);
        }

        // Without operations the checks below would pass and prove nothing.
        Assert.That(operations, Has.Length.GreaterThan(20));
        // One letter above the limit is enough to look for: a longer run contains it, and a text
        // cut to LONGEST_TEXT doesn't.
        Assert.That(ColumnsWith(new string(FILLING, Operation.LONGEST_TEXT + 1)), Is.Empty,
            "So much comes only through a parameter with [LongText], or within bytes. Cut it before it is stored");
        Assert.That(State.Database.Number("SELECT count(*) FROM posts"), Is.AtMost(Operation.LONGEST_LIST));
    }

    [Test]
    public void NoneThatTurnsReachesOthers()
    {
        GameContent.Load();
        Champion.Begin();
        using BareClient player = Player(), receiver = SavedPlayer("receiver");
        // Operations take records as bytes, which the filler leaves without the text, so a record
        // with the turning name is sent first.
        player.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord(TURNED, level: 60));
        var filler = new CallFiller(
            type => type == typeof(string) ? TURNED : type == typeof(int) ? receiver.ClientId : Activator.CreateInstance(type), longest: 0);
        foreach (Operation operation in Operation.All.Values.Where(operation => !operation.IsForAdministrator))
            player.Call(operation.Address, [.. operation.Parameters.Select(type => filler.Fill(type))]);

        Assert.That(ColumnsWith(TURNED).Except(s_own), Is.Empty, "PublicText makes a text fit for others");
    }

    /// <summary>The columns in which it stands, as a text or within a record.</summary>
    private List<string> ColumnsWith(string text)
    {
        List<(string Table, string Column)> columns = State.Database.Query("""
            SELECT tables.name, columns.name FROM sqlite_master tables, pragma_table_info(tables.name) columns WHERE tables.type = 'table'
            """, row => (row.GetString(0), row.GetString(1)));
        // As blobs both sides are compared byte by byte, so a text is also found in the middle of
        // a serialized record. It is looked for in UTF-8 and in UTF-16, since a record may hold
        // either.
        return
        [
            .. from column in columns
               let bytes = $"CAST({column.Column} AS BLOB)"
               where State.Database.Number(
                   $"SELECT count(*) FROM {column.Table} WHERE instr({bytes}, $1) OR instr({bytes}, $2)",
                   Encoding.UTF8.GetBytes(text), Encoding.Unicode.GetBytes(text)) > 0
               select $"{column.Table}.{column.Column}",
        ];
    }
}
