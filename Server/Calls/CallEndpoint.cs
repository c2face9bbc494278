using System.Buffers;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>
/// All that surrounds an operation: framing, session, signatures, failures and the trace. Whatever a call has to wait for, it keeps no
/// thread meanwhile: too many of them would hold up those that could begin.
/// </summary>
public sealed class CallEndpoint(ServerState state, ServerControl control, LogFile? trace)
{
    /// <summary>
    /// Calls with more bytes take turns to be read: no game sends one often, and several at once would keep the processors from all others.
    /// They have arrays of their own, since the shared pool would keep one for each thread that has used it.
    /// </summary>
    private const int LARGE_CALL = 1 << 20;

    private const int LONGEST_PIECE = 1 << 15;

    /// <summary>Calls with more elements in a list take turns. Together they would keep the database from everybody else.</summary>
    private const int LONG_LIST = 100;

    private readonly ConcurrentDictionary<int, Turns> m_turns = new();
    private readonly Turns m_turnOfLong = new(1), m_turnOfLarge = new(1);

    private readonly ArrayPool<byte> m_largeArrays = ArrayPool<byte>.Create(HttpPort.MAX_BODY_BYTES, maxArraysPerBucket: 1);

    /// <summary>
    /// This server's address as the caller knows it, which his request names. The one at which it came in is no use to him behind a router.
    /// </summary>
    public static HostString AddressOf(HttpContext http) => new(http.Request.Host.Host, http.Request.Host.Port ?? 80);

    public async Task Serve(HttpContext http, Passage passage, string address)
    {
        if (!Operation.All.TryGetValue(address, out Operation? operation))
            http.Response.StatusCode = StatusCodes.Status404NotFound;
        else if (http.Request.ContentLength is not { } length)
            http.Response.StatusCode = StatusCodes.Status411LengthRequired;
        else if (length > HttpPort.MAX_BODY_BYTES)
            http.Response.StatusCode = StatusCodes.Status413PayloadTooLarge;
        else
            await Serve(http, passage, operation, (int)length);
    }

    private static int NumberIn(HttpContext http, string header) =>
        int.TryParse(http.Request.Headers[header], out int number) ? number : -1;

    private async Task Serve(HttpContext http, Passage passage, Operation operation, int length)
    {
        long started = Stopwatch.GetTimestamp();
        Fault? fault = control.TakeFault(operation);
        Reply<Call> call = await Read(http, operation, length);
        if (fault?.Kind == FaultKind.Code)
            call = fault.Code;
        RawReply reply = call.Result is { } sound ? await Run(sound, passage, http.RequestAborted) : call.Code;
        Session? session = call.Result?.Caller.Session;
        trace?.Write(FormattableString.Invariant(
            $"{operation.Address} {(session != null ? "signed" : "plain")} {reply.Code} in={length} out={reply.Body.Length} ") +
            FormattableString.Invariant($"{Stopwatch.GetElapsedTime(started).TotalMilliseconds:0.0}ms"));
        if (fault?.Kind == FaultKind.Lose)
        {
            http.Abort();
            return;
        }

        if (!reply.IsShared)
            passage.Add(reply.Body.Length);
        await Send(http.Response, reply, session, damage: fault?.Kind == FaultKind.Damage);
    }

    private async Task<Reply<Call>> Read(HttpContext http, Operation operation, int length)
    {
        ArrayPool<byte> arrays = length <= LARGE_CALL ? ArrayPool<byte>.Shared : m_largeArrays;
        byte[] buffer = arrays.Rent(length);
        try
        {
            await http.Request.Body.ReadExactlyAsync(buffer.AsMemory(0, length), http.RequestAborted);
            using Turns.Turn ofLarge = length > LARGE_CALL ? await m_turnOfLarge.Take(http.RequestAborted) : default;
            return Read(http, operation, new ArraySegment<byte>(buffer, 0, length));
        }
        finally
        {
            arrays.Return(buffer);
        }
    }

    private Reply<Call> Read(HttpContext http, Operation operation, ArraySegment<byte> body)
    {
        var platform = (SharedConsts.OS)NumberIn(http, SharedConsts.HEADER_OS);
        if (!operation.IsForAdministrator && (platform == SharedConsts.OS.iOS ? state.IsInMaintenanceForIOS : state.IsInMaintenance))
            return ServerResponseCodes.Maintenance;

        int parameterBytes = NumberIn(http, SharedConsts.HEADER_DATA_LENGTH);
        if (Trailer.Read(body, parameterBytes) is not { } trailer)
            return ServerResponseCodes.DataCorruption;

        // The signature comes first: a version that was only damaged on its way must not end the game.
        Session? session = operation.NeedsSession ? state.Sessions.Find(trailer.SessionId) : null;
        if (session != null && (session.ClientId != trailer.ClientId
            || !SecurityUtils.IsSigned(session.Key, body, http.Request.Headers[SharedConsts.HEADER_DATA_INTEGRITY])))
        {
            return ServerResponseCodes.DataCorruption;
        }

        if (trailer.Version != state.Options.Version)
            return state.Options.HasBackup ? ServerResponseCodes.LowerVersion : ServerResponseCodes.VersionMismatch;
        if (operation.NeedsSession && session == null)
            return ServerResponseCodes.ExpiredSessionId;
        if (operation.IsForAdministrator && session != null && session.ClientId != Administrator.ID)
            return ServerResponseCodes.LogicError;
        if (operation.NeedsRecord && !state.Records.Has(session!.ClientId))
            return ServerResponseCodes.LogicError;
        if (operation.ReadArguments(body.Array!, parameterBytes) is not { } arguments)
            return ServerResponseCodes.DataCorruption;

        var caller = new Caller(
            session?.ClientId ?? SharedConsts.INVALID_CLIENT_ID, Enum.IsDefined(platform) ? platform : default, AddressOf(http),
            http.Connection.RemoteIpAddress!, session);
        return new Call(operation, caller, arguments);
    }

    private async Task<RawReply> Run(Call call, Passage passage, CancellationToken gone)
    {
        if (!call.Operation.IsEarly)
            await state.Publisher.Ready.WaitAsync(gone);
        if (!call.Operation.NeedsSession)
            return Invoke(call, passage);

        bool isLong = call.Arguments.Any(argument => argument is IList { Count: > LONG_LIST } and not Array);
        using Turns.Turn own = await m_turns.GetOrAdd(call.Caller.ClientId, _ => new Turns(1)).Take(gone);
        using Turns.Turn ofLong = isLong ? await m_turnOfLong.Take(gone) : default;
        return Invoke(call, passage);
    }

    private RawReply Invoke(Call call, Passage passage)
    {
        passage.IsWorking = true;
        try
        {
            if (call.Operation.NeedsSession)
                state.Accounts.See(call.Caller.ClientId, call.Caller.From);
            return call.Operation.Invoke(state, call.Caller, call.Arguments);
        }
        catch (Exception error)
        {
            state.Log.Write($"{call.Operation.Address} failed for client {call.Caller.ClientId}: {error}");
            return ServerResponseCodes.InternalError;
        }
        finally
        {
            passage.IsWorking = false;
        }
    }

    private async Task Send(HttpResponse response, RawReply reply, Session? session, bool damage)
    {
        response.Headers[SharedConsts.HEADER_SERVER_RESPONSE] = $"{(int)reply.Code}";
        if (reply.Code == ServerResponseCodes.LowerVersion)
            response.Headers[SharedConsts.HEADER_SERVER_VERSION] = state.Options.Version;
        if (reply.Code == ServerResponseCodes.OK && session != null)
            response.Headers[SharedConsts.HEADER_DATA_INTEGRITY] = SecurityUtils.Sign(session.Key, reply.Body);

        byte[] body = !damage ? reply.Body : reply.Body is [var first, .. var rest] ? [(byte)~first, .. rest] : [byte.MaxValue];
        response.ContentLength = body.Length;

        // The configuration is large, and in one piece it would be copied for everybody who is getting it.
        for (int sent = 0; sent < body.Length; sent += LONGEST_PIECE)
            await response.Body.WriteAsync(body.AsMemory(sent, Math.Min(LONGEST_PIECE, body.Length - sent)));
    }

    /// <summary>One that may be carried out.</summary>
    private sealed record Call(Operation Operation, Caller Caller, object?[] Arguments);
}
