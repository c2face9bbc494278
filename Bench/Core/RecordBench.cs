namespace Bench;

/// <summary>What keeping the record of a player who has seen most of the game costs the main thread.</summary>
public sealed class RecordBench : IBenchmark
{
    private const float STEP = 1 / 60f;

    public string Name => "Record";

    public void Run(Report report)
    {
        GameContent.Load();
        GameCore.Create();
        for (TaskBase loading = new LoadUITask().Run(); !loading.HasFinished;)
            App.Step(STEP);
        PlayerStart.Begin();
        report.Once("run start-as veteran", () => Dev.Play("run start-as veteran"), "5 s");

        PlayerData player = PlayerData.Current;
        DataSync.Enabled = true;
        DataSync.Base<PlayerData>.RemoteSendData = (_, reply) => reply(true, ServerResponseCodes.OK);
        report.Row("the record of a veteran", $"{Rududa.Serialize(player).Length / 1024} KB");

        // The clock in the record moves with every second, so each automatic pass finds a change.
        report.Measure("an automatic pass commits it, and takes the answer", () =>
        {
            player.MaxTimeGMT0++;
            DataSync.CommitAll();
        }, "10 ms");
        report.Measure("a save of it", () =>
        {
            player.MaxTimeGMT0++;
            DataSync.LocalSaveAll();
        });
        report.Measure("finding nothing to save", DataSync.LocalSaveAll);
    }
}
