using System.Reflection;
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
        using BareClient player = byAdministrator ? new BareClient(Address) : Player();
        if (byAdministrator)
            player.Administrate(TestServer.ADMINISTRATOR, TestServer.PASSWORD);

        Operation[] operations = [.. Operation.All.Values.Where(operation => operation.IsForAdministrator == byAdministrator)];
        foreach (Operation operation in operations)
        {
            player.Call(operation.Address, [.. operation.Parameters.Select(type => Fill(type, receiver.ClientId))]);
            Assert.That(other.Call("InboxService/GetReceivedIndex").Code, Is.EqualTo(ServerResponseCodes.OK), operation.Address);
        }

        Assert.That(operations, Has.Length.GreaterThan(20));
        Assert.That(Overlong(), Is.Empty);
        Assert.That(State.Database.Number("SELECT count(*) FROM posts"), Is.AtMost(Operation.LONGEST_LIST));
    }

    /// <summary>A value with all its texts and lists too long, also those within.</summary>
    private static object? Fill(Type type, int receiver, int depth = 0)
    {
        if (type == typeof(string))
            return s_text;
        if (type.IsValueType)
            return type == typeof(int) ? receiver : Activator.CreateInstance(type);
        if (type.IsArray)
            return Array.CreateInstance(type.GetElementType()!, 0);
        if (typeof(IList).IsAssignableFrom(type))
            return FillList(type, receiver, depth);
        if (type.IsGenericType || depth > 3)
            return null;

        if (type.IsAbstract)
            return KindsOf(type).Select(kind => Fill(kind, receiver, depth)).FirstOrDefault();

        object record = Activator.CreateInstance(type, nonPublic: true)!;
        foreach (PropertyInfo member in type.GetProperties().Where(member => member.IsDefined(typeof(MemberAttribute)) && member.CanWrite))
            member.SetValue(record, Fill(member.PropertyType, receiver, depth + 1));
        return record;
    }

    /// <summary>One of each kind that the list may hold, and then the first again until there are too many.</summary>
    private static IList FillList(Type type, int receiver, int depth)
    {
        Type element = type.GenericTypeArguments[0];
        var list = (IList)Activator.CreateInstance(type)!;
        Type[] kinds = KindsOf(element);
        foreach (Type kind in depth == 0 ? kinds : kinds[..1])
            list.Add(Fill(kind, receiver, depth + 1));
        while (depth == 0 && list.Count <= Operation.LONGEST_LIST + 100)
            list.Add(element.IsValueType ? Activator.CreateInstance(element) : Activator.CreateInstance(kinds[0], nonPublic: true));
        return list;
    }

    private static Type[] KindsOf(Type type) =>
        [.. type.GetCustomAttributes<AsAttribute>().Select(kind => kind.Type).Append(type).Where(kind => !kind.IsAbstract)];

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
