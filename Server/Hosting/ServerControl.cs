using System.Collections.Concurrent;
using System.Globalization;

namespace Server;

public enum FaultKind
{
    /// <summary>The call takes effect, but its answer never arrives.</summary>
    Lose,

    /// <summary>The call takes effect, and one byte of its answer is flipped.</summary>
    Damage,

    /// <summary>The call is not carried out, and answered with a given code.</summary>
    Code,
}

/// <summary>What is to go wrong with the next call of an operation.</summary>
public sealed record Fault(FaultKind Kind, ServerResponseCodes Code = default);

/// <summary>The lines that move the server's clock and make it fail on purpose.</summary>
public sealed class ServerControl(ServerState state)
{
    private const string HELP = "clock +SECONDS, event NAME, mail KIND, points N, forget-sessions, maintenance on|off, lose OPERATION, "
        + "damage OPERATION, code OPERATION N, war prepare|battle, boss N";

    private const int A_MINUTE = 60;

    private readonly ConcurrentDictionary<Operation, Fault> m_faults = new();

    /// <returns><see cref="ServerProcess.DONE"/>, or what is wrong with the line.</returns>
    public string Run(string line)
    {
        switch (line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            case ["clock", var text] when int.TryParse(text, CultureInfo.InvariantCulture, out int seconds):
                return MoveClock(seconds);
            case ["event", var name]:
                Game.Data.Calendar calendar = state.Content.Calendar;
                return calendar.Find(name) is { } entry
                    ? MoveClock(entry.Get(entry.GetLatest(state.Now).Number + 1).Start + A_MINUTE - state.Now)
                    : $"The calendar has no entry \"{name}\"{ContentReport.Suggest(name, calendar.Names)}";
            case ["mail", var kind]:
                return SendToAll(kind);
            case ["points", var text] when int.TryParse(text, CultureInfo.InvariantCulture, out int points) && points >= 0:
                state.Get<GrandArenaStore>().SetPoints(points);
                return ServerProcess.DONE;
            case ["forget-sessions"]:
                state.Sessions.ForgetAll();
                return ServerProcess.DONE;
            case ["maintenance", var mode and ("on" or "off")]:
                state.IsInMaintenance = state.IsInMaintenanceForIOS = mode == "on";
                return ServerProcess.DONE;
            case ["lose", var name]:
                return Plan(name, new Fault(FaultKind.Lose));
            case ["damage", var name]:
                return Plan(name, new Fault(FaultKind.Damage));
            case ["code", var name, var text] when int.TryParse(text, CultureInfo.InvariantCulture, out int code):
                return Plan(name, new Fault(FaultKind.Code, (ServerResponseCodes)code));
            case ["war", var phase and ("prepare" or "battle")]:
                EClanWarState next = phase == "battle" ? EClanWarState.Battle : EClanWarState.Preparing;
                return MoveClock(WarPhase.Next(state, next).Start + A_MINUTE - state.Now);
            case ["boss", var text] when int.TryParse(text, CultureInfo.InvariantCulture, out int number) && number > 0:
                foreach (Clan clan in state.Get<Clans>().All.Where(clan => clan.HasRealMember))
                    state.Get<ClanBosses>().SetLevel(clan.Id, number - 1);
                return ServerProcess.DONE;
            default:
                return $"The server knows these lines: {HELP}";
        }
    }

    public Fault? TakeFault(Operation operation) => m_faults.TryRemove(operation, out Fault? fault) ? fault : null;

    private string MoveClock(int seconds)
    {
        state.MoveClock(seconds);
        state.Publisher.Publish();
        return ServerProcess.DONE;
    }

    private string SendToAll(string kind)
    {
        var samples = new SampleRecords(state);
        if (samples.Make(kind) == null)
            return $"The inbox has no record \"{kind}\"{ContentReport.Suggest(kind, SampleRecords.Kinds)}";

        foreach (int clientId in state.Accounts.All())
            state.Inbox.Append(InboxStream.Of(clientId), samples.Make(kind)!);
        return ServerProcess.DONE;
    }

    /// <summary>A name that several services have means each of them, unless it stands behind its service and a slash.</summary>
    private string Plan(string name, Fault fault)
    {
        Operation[] named = [.. Operation.All.Values.Where(operation => operation.Address == name || operation.Method.Name == name)];
        Array.ForEach(named, operation => m_faults[operation] = fault);
        return named.Length > 0 ? ServerProcess.DONE : $"There is no operation \"{name}\"";
    }
}
