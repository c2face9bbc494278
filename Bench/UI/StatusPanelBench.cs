namespace Bench;

/// <summary>
/// The bar over every page, for a player with every ship and much to be told of, and the lobby below it while nothing changes.
/// </summary>
public sealed class StatusPanelBench : IBenchmark
{
    private const float STEP = 1 / 60f;
    private const int LEVEL = 60;

    public string Name => "Status panel";

    public void Run(Report report)
    {
        GameContent.Load();
        for (TaskBase loading = new LoadUITask().Run(); !loading.HasFinished;)
            App.Step(STEP);

        PlayerStart.Begin();
        PlayerData player = PlayerData.Current;
        player.Level = LEVEL;
        foreach (
            HeroData hero in HeroStorage.Instance.Items.Where(hero => hero.Blueprint != null && !player.HeroCollection.Contains(hero.Id)))
            player.HeroCollection.Add(hero.Id);
        player.Tutorial.SetAllProgressCompleted();

        UICore.Instance.ShowWindow<LobbyWindow>();
        UICore.Instance.ShowWindow<StatusPanel>();
        for (int frame = 0; frame < 60; frame++)
            App.Step(STEP);

        StatusPanel panel = UICore.Instance.GetWindow<StatusPanel>();
        report.Measure("the panel is brought up to date, badges too", () =>
        {
            panel.UpdateContent();
            panel.UpdateNotifications();
        }, "2 ms");
        report.Measure("a frame of the lobby in which nothing changes", () => App.Step(STEP), "0 B between the ticks of a second");
    }
}
