using System.Buffers;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>All that surrounds an operation: framing, session, signatures, failures and the trace.</summary>
public sealed class CallEndpoint(ServerState state, ServerControl control, LogFile? trace)
{
    /// <summary>
    /// Calls with more bytes take turns: no game sends one often, and several at once would fill the memory.
    /// </summary>
    private const int LARGE_CALL = 1 << 20;

    private const int LONGEST_PIECE = 1 << 15;

    /// <summary>Whoever sends more slowly would hold up the other large calls.</summary>
    private static readonly TimeSpan s_timeToSend = TimeSpan.FromSeconds(20);

    /// <summary>Calls with more elements in a list take turns too. Together they would keep the database from everybody else.</summary>
    private const int LONG_LIST = 100;

    private readonly ConcurrentDictionary<int, Lock> m_turns = new();
    private readonly Lock m_turnOfLong = new();
    private readonly SemaphoreSlim m_turnsOfLarge = new(1);

    /// <summary>The shared pool would keep a large array for each thread that has used one.</summary>
    private readonly ArrayPool<byte> m_largeArrays = ArrayPool<byte>.Create(HttpPort.MAX_BODY_BYTES, maxArraysPerBucket: 1);

    /// <summary>The address under which the request came in; a server that binds all addresses has no other that it could name.</summary>
    public static IPEndPoint AddressOf(HttpContext http)
    {
        IPAddress address = http.Connection.LocalIpAddress!;
        return new IPEndPoint(address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address, http.Connection.LocalPort);
    }

    public async Task Serve(HttpContext http, string address)
    {
        if (!Operation.All.TryGetValue(address, out Operation? operation))
            http.Response.StatusCode = StatusCodes.Status404NotFound;
        else if (http.Request.ContentLength is not { } length)
            http.Response.StatusCode = StatusCodes.Status411LengthRequired;
        else if (length > HttpPort.MAX_BODY_BYTES)
            http.Response.StatusCode = StatusCodes.Status413PayloadTooLarge;
        else if (length <= LARGE_CALL)
            await Serve(http, operation, (int)length, ArrayPool<byte>.Shared, CancellationToken.None);
        else
            await ServeInTurn(http, operation, (int)length);
    }

    private static int NumberIn(HttpContext http, string header) =>
        int.TryParse(http.Request.Headers[header], out int number) ? number : -1;

    private async Task ServeInTurn(HttpContext http, Operation operation, int length)
    {
        await m_turnsOfLarge.WaitAsync(http.RequestAborted);
        try
        {
            using var late = new CancellationTokenSource(s_timeToSend);
            await Serve(http, operation, length, m_largeArrays, late.Token);
        }
        catch (OperationCanceledException)
        {
            http.Abort();
        }
        finally
        {
            m_turnsOfLarge.Release();
        }
    }

    private async Task Serve(HttpContext http, Operation operation, int length, ArrayPool<byte> arrays, CancellationToken late)
    {
        long started = Stopwatch.GetTimestamp();
        Fault? fault = control.TakeFault(operation);
        Session? session = null;
        RawReply reply;
        byte[] buffer = arrays.Rent(length);
        try
        {
            await http.Request.Body.ReadExactlyAsync(buffer.AsMemory(0, length), late);
            reply = fault?.Kind == FaultKind.Code ? fault.Code
                : Answer(http, operation, new ArraySegment<byte>(buffer, 0, length), out session);
        }
        finally
        {
            arrays.Return(buffer);
        }

        trace?.Write(FormattableString.Invariant(
            $"{operation.Address} {(session != null ? "signed" : "plain")} {reply.Code} in={length} out={reply.Body.Length} ") +
            FormattableString.Invariant($"{Stopwatch.GetElapsedTime(started).TotalMilliseconds:0.0}ms"));
        if (fault?.Kind == FaultKind.Lose)
            http.Abort();
        else
            await Send(http.Response, reply, session, damage: fault?.Kind == FaultKind.Damage);
    }

    /// <param name="session">The one whose key has signed the call.</param>
    private RawReply Answer(HttpContext http, Operation operation, ArraySegment<byte> body, out Session? session)
    {
        session = null;
        var platform = (SharedConsts.OS)NumberIn(http, SharedConsts.HEADER_OS);
        if (!operation.IsForAdministrator && (platform == SharedConsts.OS.iOS ? state.IsInMaintenanceForIOS : state.IsInMaintenance))
            return ServerResponseCodes.Maintenance;

        int parameterBytes = NumberIn(http, SharedConsts.HEADER_DATA_LENGTH);
        if (Trailer.Read(body, parameterBytes) is not { } trailer)
            return ServerResponseCodes.DataCorruption;

        // The signature comes first: a version that was only damaged on its way must not end the game.
        if (operation.NeedsSession && state.Sessions.Find(trailer.SessionId) is { } named)
        {
            if (named.ClientId != trailer.ClientId
                || !SecurityUtils.IsSigned(named.Key, body, http.Request.Headers[SharedConsts.HEADER_DATA_INTEGRITY]))
                return ServerResponseCodes.DataCorruption;
            session = named;
        }

        if (trailer.Version != state.Options.Version)
            return state.Options.HasBackup ? ServerResponseCodes.LowerVersion : ServerResponseCodes.VersionMismatch;
        if (operation.NeedsSession && session == null)
            return ServerResponseCodes.ExpiredSessionId;
        if (operation.IsForAdministrator && session != null && session.ClientId != Administrator.ID)
            return ServerResponseCodes.LogicError;
        if (operation.ReadArguments(body.Array!, parameterBytes) is not { } arguments)
            return ServerResponseCodes.DataCorruption;

        var caller = new Caller(
            session?.ClientId ?? SharedConsts.INVALID_CLIENT_ID, Enum.IsDefined(platform) ? platform : default, AddressOf(http),
            http.Connection.RemoteIpAddress!, session);
        return Run(operation, caller, arguments);
    }

    private RawReply Run(Operation operation, Caller caller, object?[] arguments)
    {
        try
        {
            if (!operation.NeedsSession)
                return operation.Invoke(state, caller, arguments);

            state.Accounts.See(caller.ClientId);
            lock (m_turns.GetOrAdd(caller.ClientId, _ => new Lock()))
            {
                if (!arguments.Any(argument => argument is IList { Count: > LONG_LIST } and not Array))
                    return operation.Invoke(state, caller, arguments);

                lock (m_turnOfLong)
                    return operation.Invoke(state, caller, arguments);
            }
        }
        catch (Exception error)
        {
            state.Log.Write($"{operation.Address} failed for client {caller.ClientId}: {error}");
            return ServerResponseCodes.InternalError;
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
}
