using System.Net;
using Server;

namespace Bench;

/// <summary>What it costs to know a player with all ships whom nobody has asked for yet, with his fleets.</summary>
public sealed class OpponentBench : IBenchmark
{
    private const int PLAYER = 1001;

    public string Name => "Server: opponents";

    public void Run(Report report)
    {
        GameContent.Load();
        PlayerStart.Begin();
        HeroCollection ships = PlayerData.Current.HeroCollection;
        foreach (HeroData ship in HeroStorage.Instance.Items.Where(ship => ship.MatchmackingReady && !ships.Contains(ship.Id)))
            ships.Add(ship.Id);

        DirectoryInfo folder = Directory.CreateTempSubdirectory("emberwake-bench-");
        var options = new ServerOptions(VersionNumber.ServerVersionString, Task.FromResult(RemoteContent.Load()));
        using (var log = new LogFile(Path.Combine(folder.FullName, "server.log")))
        using (var server = new GameServer(new ServerSite(folder.FullName, IPAddress.Loopback), options, log))
            Measure(report, server.State);
        folder.Delete(recursive: true);
    }

    private static void Measure(Report report, ServerState state)
    {
        PublicPlayers players = state.Get<PublicPlayers>();
        state.Records.Commit(PLAYER, StoredRecord.Parse(Rududa.Serialize(PlayerData.Current))!);
        report.Row("of what the server has made of his record", $"{Measurement.Of(() =>
        {
            players.Forget(PLAYER);
            _ = players.Find(PLAYER)!.Info;
        })}");
        report.Row("of the record itself", $"{Measurement.Of(() => _ = new PublicCopy(state.Records.Find(PLAYER)!))}");
    }
}
