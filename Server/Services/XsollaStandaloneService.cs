namespace Server;

/// <summary>The standalone build's payment service. Purchases are simulated here, so a request is taken and no token follows.</summary>
[WithoutRecord]
public sealed class XsollaStandaloneService : Service
{
    public ServerResponseCodes ReceiveUserJWT(int clientId) => clientId == Caller.ClientId ? OK : REFUSED;
}
