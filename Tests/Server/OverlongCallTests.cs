using System.Text;
using Server;

namespace Tests;

/// <summary>Sends every text and every list of every operation too long.</summary>
[Category("Guard")]
public sealed class OverlongCallTests : ServerTest
{
    private const char FILLING = 'x';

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

        var filler = new CallFiller(
            type => type == typeof(string) ? s_text : type == typeof(int) ? receiver.ClientId : Activator.CreateInstance(type),
            longest: Operation.LONGEST_LIST + 100);
        Operation[] operations = [.. Operation.All.Values.Where(operation => operation.IsForAdministrator == byAdministrator)];
        foreach (Operation operation in operations)
        {
            player.Call(operation.Address, [.. operation.Parameters.Select(type => filler.Fill(type))]);
            Assert.That(other.Call("InboxService/GetReceivedIndex").Code, Is.EqualTo(ServerResponseCodes.OK), operation.Address);
        }

        Assert.That(operations, Has.Length.GreaterThan(20));
        Assert.That(Overlong(), Is.Empty);
        Assert.That(State.Database.Number("SELECT count(*) FROM posts"), Is.AtMost(Operation.LONGEST_LIST));
    }

    /// <summary>The columns in which a longer text stands than any call may bring, as a text or within a record.</summary>
    private List<string> Overlong()
    {
        string tooLong = new(FILLING, Operation.LONGEST_TEXT + 1);
        List<(string Table, string Column)> columns = State.Database.Query("""
            SELECT tables.name, columns.name FROM sqlite_master tables, pragma_table_info(tables.name) columns WHERE tables.type = 'table'
            """, row => (row.GetString(0), row.GetString(1)));
        return
        [
            .. from column in columns
               let bytes = $"CAST({column.Column} AS BLOB)"
               where State.Database.Number(
                   $"SELECT count(*) FROM {column.Table} WHERE instr({bytes}, $1) OR instr({bytes}, $2)",
                   Encoding.UTF8.GetBytes(tooLong), Encoding.Unicode.GetBytes(tooLong)) > 0
               select $"{column.Table}.{column.Column}",
        ];
    }
}
