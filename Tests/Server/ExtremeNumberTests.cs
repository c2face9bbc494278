using System.Diagnostics;
using Server;

namespace Tests;

/// <summary>Sends every operation the numbers that no game sends, with the ships and events that the game is shipped with.</summary>
public sealed class ExtremeNumberTests : ServerTest
{
    /// <summary>In seconds of this process, since a busy machine may keep any call waiting.</summary>
    private const double MOST_WORK = 1;

    private static readonly double[] s_numbers = [0, -1, double.MinValue, double.MaxValue, int.MaxValue, double.NaN];

    [SetUp]
    public void LoadRealTables() => GameContent.Load();

    [Test]
    public void NoneHoldsAnybodyUp()
    {
        Champion.Begin();
        using BareClient player = Player(), other = Player("other");
        player.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord("Extreme", level: 40));

        // All simulated players are made when somebody first asks for one of any strength.
        player.Call("CrusadeService/GetOpponent", 0, int.MaxValue);
        List<string> faults = [];
        foreach (Operation operation in Operation.All.Values.Where(operation => !operation.IsForAdministrator))
        {
            foreach (object?[] arguments in ArgumentsOf(operation))
            {
                TimeSpan before = Environment.CpuUsage.TotalTime;
                Task<ServerResponseCodes> answer = Task.Run(() => player.Call(operation.Address, arguments).Code);
                Assert.That(other.Call("InboxService/GetReceivedIndex").Code, Is.EqualTo(ServerResponseCodes.OK));
                if (!answer.Wait(TimeSpan.FromSeconds(PATIENCE)))
                    Assert.Fail($"{Describe(operation, arguments)} never ends");
                double work = (Environment.CpuUsage.TotalTime - before).TotalSeconds;
                if (work > MOST_WORK || answer.Result == ServerResponseCodes.InternalError)
                    faults.Add($"{Describe(operation, arguments)}: {answer.Result} after {work:0.0} s");
            }
        }

        Assert.That(faults, Is.Empty, "Add up in long, or give the parameter or the record's member an [UpTo] that a game never reaches");
    }

    /// <summary>All of its numbers extreme, also those in lists and records, and each by itself among ordinary ones.</summary>
    private static IEnumerable<object?[]> ArgumentsOf(Operation operation)
    {
        Type[] types = operation.Parameters;
        Type? kind = Array.Find(types, type => type.IsEnum);
        foreach (object? choice in kind == null ? [null] : Enum.GetValuesAsUnderlyingType(kind).Cast<object?>())
        {
            foreach (double number in s_numbers)
            {
                yield return [.. types.Select(type => Fill(type, number, choice))];
                for (int alone = 0; alone < types.Length; alone++)
                    yield return [.. types.Select((type, place) => Fill(type, place == alone ? number : 1, choice))];
            }
        }
    }

    private static object? Fill(Type type, double number, object? choice) => new CallFiller(leaf =>
        leaf == typeof(string) ? "" : leaf.IsEnum ? Enum.ToObject(leaf, choice ?? 0)
        : leaf == typeof(int) ? int.CreateSaturating(number) : leaf == typeof(uint) ? uint.CreateSaturating(number)
        : leaf == typeof(long) ? long.CreateSaturating(number) : leaf == typeof(float) ? (float)number
        : leaf == typeof(double) ? number : Activator.CreateInstance(leaf), longest: 0).Fill(type);

    private static string Describe(Operation operation, object?[] arguments) => $"{operation.Address}({string.Join(", ", arguments)})";
}
