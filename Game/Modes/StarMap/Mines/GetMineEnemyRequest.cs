namespace Game.Modes;

/// <summary>Asks the server for somebody who could hold a mine. When it knows nobody of such a power, a bot takes the place.</summary>
public sealed class GetMineEnemyRequest(int minPower, int maxPower) : RemoteCallRequestTask
{
    public int MinPower => minPower;
    public int MaxPower => maxPower;
    public PlayerInfo? PlayerInfo { get; private set; }

    protected override void Request() => MinesServiceProxy.RemoteInstance.GetEnemy(minPower, maxPower, (enemy, code) =>
    {
        PlayerInfo = code switch
        {
            ServerResponseCodes.OK => enemy,
            ServerResponseCodes.NoData => MapEnemies.CreateBot(RandomStatic.Next(minPower, maxPower + 1)),
            _ => null,
        };
        bool hasBot = code == ServerResponseCodes.NoData && PlayerInfo != null;
        FinishRequest(hasBot ? ServerResponseCodes.OK : code);
    });
}
