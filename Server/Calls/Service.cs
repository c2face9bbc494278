using System.Net;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>The base of services. Each public method of a subclass is an operation, at the address <c>Class/Method</c>.</summary>
public abstract class Service
{
    protected const ServerResponseCodes OK = ServerResponseCodes.OK;
    protected const ServerResponseCodes NO_DATA = ServerResponseCodes.NoData;

    /// <summary>A rule says no.</summary>
    protected const ServerResponseCodes REFUSED = ServerResponseCodes.LogicError;

    protected const int HOUR = 3600;

    /// <summary>Both are set before the operation runs; each call has an instance of its own.</summary>
    public ServerState State { get; set; } = null!;

    /// <inheritdoc cref="State"/>
    public Caller Caller { get; set; } = null!;

    /// <summary>What the caller has committed last. Of anybody else, <see cref="ServerState.Population"/> tells what he may know.</summary>
    protected StoredRecord? OwnRecord => State.Records.Find(Caller.ClientId);
}

/// <summary>Who calls.</summary>
/// <param name="ClientId">Proven by the session; invalid in operations that need none.</param>
/// <param name="Reached">This server's address, as the caller has reached it.</param>
/// <param name="From">Where the call comes from.</param>
/// <param name="Session">Null in operations that need none.</param>
public sealed record Caller(int ClientId, SharedConsts.OS Platform, HostString Reached, IPAddress From, Session? Session)
{
    public ServerAddressData ServerAddress => new() { webAddress = $"{Reached}", secureAddress = "" };
}

/// <summary>Marks an operation, or all of a service, that anybody may call.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class WithoutSessionAttribute : Attribute;

/// <summary>
/// Marks an operation, or all of a service, that needs neither the configuration nor the design tables. It is carried out from the first
/// moment on, while all others wait for both.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class EarlyAttribute : Attribute;

/// <summary>
/// Marks an operation, or all of a service, that changes nothing for anybody but the caller. Any other needs a player who has committed a
/// record, since accounts cost nothing, and thousands of them could fill clans and mailboxes.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class WithoutRecordAttribute : Attribute;
