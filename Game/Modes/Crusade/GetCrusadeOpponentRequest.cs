namespace Game.Modes;

/// <summary>Asks the server for a player whose fleet has such a power. Where there is none, a fleet is made up here.</summary>
public sealed class GetCrusadeOpponentRequest(int minPower, int maxPower) : SimpleRequestTask
{
    public int MinPower => minPower;
    public int MaxPower => maxPower;

    /// <summary>Null until the request has succeeded, and after an answer without a body.</summary>
    public PlayerInfo? PlayerInfo { get; private set; }

    protected override void Request() => CrusadeServiceProxy.RemoteInstance.GetOpponent(minPower, maxPower, (player, code) =>
    {
        PlayerInfo = code switch
        {
            ServerResponseCodes.OK => player,
            ServerResponseCodes.NoData => MapEnemies.CreateBot(RandomStatic.Next(minPower, maxPower + 1)),
            _ => null,
        };
        bool isSuccess = code == ServerResponseCodes.OK || PlayerInfo != null;
        FinishRequest(isSuccess ? RequestTaskResult.Success : RequestTaskResult.Failure);
    });
}
