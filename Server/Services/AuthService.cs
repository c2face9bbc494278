/*
 * Gives a player an account and then a session, in three calls that build on each other. Reg finds
 * or creates the account for a platform id and answers its key. AuthRequest issues a challenge
 * together with addresses and settings, and AuthChallangeResponse opens the session once the
 * response to that challenge fits the account's key. Bans are checked in both of the later calls.
 */
namespace Server;

/// <summary>Registration and login.</summary>
[WithoutSession, Early]
public sealed class AuthService : Service
{
    private const int MAX_PLATFORM_ID = 256;
    /// <summary>
    /// Added to the account's own perks in the answer to AuthRequest, on a server for developers;
    /// they are not stored here.
    /// </summary>
    private const GameMasterPerks DEVELOPER_PERKS =
        GameMasterPerks.FpsVisible | GameMasterPerks.TemperatureVisible | GameMasterPerks.LogsEnabled;

    public Reply<PlayerKey> Reg(string? platformId, string? platformLegacyId, string? platformName, UserMetaData? userMetaData)
    {
        // Whoever has no id of their own would share one account with everybody else who hasn't.
        if (platformId is null or "" or RegistrationRequestTask.PLATFORM_PREFIX or { Length: > MAX_PLATFORM_ID })
            return ServerResponseCodes.AuthError;

        bool isKnown = State.Accounts.IsKnown(platformId);
        // On a shared server a platform id alone doesn't always get the key of an existing
        // account; TellsKey decides. A new id passes on to the budget.
        if (State.IsShared && isKnown && !State.Accounts.TellsKey(platformId))
            return ServerResponseCodes.AuthError;

        DailyBudget budget = State.Get<DailyBudget>();
        // Only a new account is charged, to the caller's address, and by the length of its id: 30
        // letters cost ROW + 30. A returning player is never held back by the budget.
        if (!isKnown && !budget.TryRegister(Caller.From, DailyBudget.ROW + platformId.Length))
            return ServerResponseCodes.AuthError;

        (Account account, bool isNew) = State.Accounts.Register(platformId, State.Now);
        // Register's own answer is used rather than isKnown, since two calls with the same new id
        // may both have found it unknown.
        if (isNew)
        {
            State.Log.Write($"New account {account.ClientId}");
            budget.Welcome(account.ClientId, Caller.From);
        }

        return new PlayerKey { clientId = account.ClientId, key = account.Key, IsNewAccount = isNew, ServerId = ServerState.ID };
    }

    public Reply<AuthResponse> AuthRequest(int clientId)
    {
        if (State.Accounts.Find(clientId) is not { } account)
            return ServerResponseCodes.UnknownClientId;

        ClientConfig config = State.Publisher.Client;
        // Made before the ban is looked at, because both answers carry it.
        byte[] challenge = State.Sessions.Challenge(clientId);
        // A ban ends in the very second of BannedTill, as equal times no longer count.
        // AuthChallangeResponse draws the same line.
        if (account.BannedTill > State.Now)
        {
            return new(ServerResponseCodes.Banned,
                new AuthResponse { Challange = challenge, ClientConfig = config, banReason = account.BanReason });
        }

        // The addresses repeat the one at which this caller reached the server, so they suit his
        // network whatever the server is bound to.
        return new AuthResponse
        {
            Challange = challenge,
            WebServerAddrs = $"{Caller.Reached}",
            ChatServerSocketAddrs = $"{Caller.Reached.Host}:{State.ChatPort}",
            ChatServerWebsocketUrl = $"ws://{Caller.Reached}{ChatServer.WEBSOCKET_PATH}",
            ClientConfig = config,
            ChatMute = account.MutedTill > State.Now,
            ChatMutedTill = account.MutedTill,
            GMPerks = State.Options.IsForDevelopers ? account.Perks | DEVELOPER_PERKS : account.Perks,
        };
    }

    public Reply<SessionData> AuthChallangeResponse(int clientId, byte[]? resp)
    {
        if (State.Accounts.Find(clientId) is not { } account)
            return ServerResponseCodes.UnknownClientId;

        if (!State.Sessions.TakeResponse(clientId, account.Key, resp))
            return ServerResponseCodes.WrongChallangeResponse;

        // Comes only after the right response, which shows that the caller holds the key.
        State.Accounts.KeepKey(clientId);
        SessionData session = State.Sessions.Open(clientId, State.IsShared ? account.Key : null);

        // Looked up only now: he may have been banned since his challenge, or at this moment.
        if (State.Accounts.Find(clientId)?.BannedTill <= State.Now)
            return session;

        // Also reached when the account has vanished meanwhile: comparing null with a number is
        // false. The session is already open by now and must be taken back.
        State.Sessions.Forget(clientId);
        return ServerResponseCodes.Banned;
    }

    public Reply<ServerAddressData> GetServerAddress() => Caller.ServerAddress;
}
