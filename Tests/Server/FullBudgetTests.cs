using Server;

namespace Tests;

/// <summary>
/// A player who has filled his share of the disk calls every operation again and again, each time with something new. One that goes on
/// storing has forgotten to ask the <see cref="DailyBudget"/>.
/// </summary>
public sealed class FullBudgetTests : ServerTest
{
    private const int CALLS = 30, MOST_ROWS = 25;

    [SetUp]
    public void LoadRealTables() => GameContent.Load();

    [Test]
    public void NoOperationGoesOnStoring()
    {
        Champion.Begin();
        using BareClient player = Player();
        player.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord("Ada", level: 60));
        while (State.Get<DailyBudget>().TryTake(player.ClientId, 1))
        {
        }

        List<string> storing = [];
        foreach (Operation operation in Operation.All.Values.Where(operation => operation.NeedsSession && !operation.IsForAdministrator))
        {
            // Some take the ids of players, others small numbers.
            foreach (int first in (int[])[1, Population.FIRST_ID])
            {
                // The first call of all may found clans or a division.
                Call(first);
                int before = CountRows();
                for (int number = first + 1; number <= first + CALLS; number++)
                    Call(number);
                if (CountRows() - before > MOST_ROWS)
                    storing.Add($"{operation.Address}: {CountRows() - before} rows");
            }

            void Call(int number) => player.Call(
                operation.Address, [.. operation.Parameters.Select(new CallFiller(type => Make(type, number), longest: 0).Fill)]);
        }

        Assert.That(storing, Is.Empty, "These go on storing. Ask DailyBudget.TryTake before, and refuse what it refuses");
    }

    private static object? Make(Type type, int number) =>
        type == typeof(string) ? $"a text {number}" : type == typeof(int) || type == typeof(uint) || type == typeof(long)
            ? Convert.ChangeType(number, type) : Activator.CreateInstance(type);

    private int CountRows() => State.Database
        .Query("SELECT name FROM sqlite_master WHERE type = 'table'", row => row.GetString(0))
        .Sum(table => State.Database.Number($"SELECT count(*) FROM {table}"));
}
