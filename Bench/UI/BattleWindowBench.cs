namespace Bench;

/// <summary>The HUD's refresh and the fleet's page, each beside the same values written straight into their widgets.</summary>
public sealed class BattleWindowBench : IBenchmark
{
    private const int SHIPS = 60;
    private const float STEP = 1 / 60f;

    public string Name => "Battle windows";

    public void Run(Report report)
    {
        GameContent.Load();
        for (TaskBase loading = new LoadUITask().Run(); !loading.HasFinished;)
            App.Step(STEP);
        PlayerStart.Begin();

        // As the loading screen does in a run that has a window.
        UIResourcesContainer.GetContainer()!.LoadAll();
        Hud(report);
        Deck(report);
    }

    private static void Hud(Report report)
    {
        using BattleRunner runner = SampleBattles.Start(BattleType.Campaign_Mission, waves: 3);
        BattleHud hud = UICore.Instance.GetWindow<BattleHud>();
        hud.BattleInstance = runner.Battle;
        hud.Show(Window.WindowMode.NotAnimated);
        report.Measure("the HUD reads a battle and refreshes", hud.UpdateContent, "0.1 ms, 0 B");

        List<UISlicedProgressBar> bars = hud.All<UISlicedProgressBar>();
        List<Label> labels = hud.All<Label>();
        report.Measure("its bars and labels, written bare", () =>
        {
            foreach (UISlicedProgressBar bar in bars)
                bar.SetValue(0.5f);
            foreach (Label label in labels)
                label.text = "7";
        });
        App.Step(STEP);
        hud.Hide(Window.WindowMode.NotAnimated);
    }

    private static void Deck(Report report)
    {
        List<HeroInstance> owned = PlayerData.Current.HeroCollection.Heroes;
        owned.AddRange(HeroStorage.Instance.Items.Where(hero => hero.Blueprint != null).Select(hero => HeroInstance.Create(hero.Id, 1)!));
        while (owned.Count < SHIPS)
            owned.Add(owned[^20].Clone());

        // Where nothing is drawn, pictures are decoded on the spot instead of by workers.
        Backend.Use(Backend.window, new NullGpu { wantsDraws = true }, Backend.speaker);
        Rendering.picturesMayBeLate = true;

        // A player comes from the lobby, which has read the missions and stands before its stage.
        UICore.Instance.GetWindow<LobbyBackgroundWindow>();
        UICore.Instance.ShowWindow<LobbyWindow>();
        for (int frame = 0; frame < 30; frame++)
            App.Step(STEP);
        UICore.Instance.HideAllWindows();

        DeckWindow page = UICore.Instance.GetWindow<DeckWindow>();
        MissionData mission = SampleModes.Mission;
        report.Once($"first opening of the fleet's page with {SHIPS} ships", () =>
        {
            Show();
            page.RefreshPanels();
        }, "30 ms");
        report.Once("the next frame, which adds cards", () => App.Step(STEP), "16 ms");
        Backend.UseNull();
        while (page.ShipWidgets.Count < SHIPS)
            App.Step(STEP);
        page.Hide(Window.WindowMode.NotAnimated);
        report.Measure($"the fleet's page opens with {SHIPS} ships, is drawn and closes", () =>
        {
            Open();
            page.Hide(Window.WindowMode.NotAnimated);
        }, "16 ms");

        Open();
        DeckShipWidget[] free = [.. page.ShipWidgets.Where(card => !card.IsSelected).Take(2)];
        Label[] labels = [.. free[0].All<Label>(), .. free[1].All<Label>()];

        // Or the automatic save would write the added ships in the middle of the frames.
        DataSync.CommitAll();
        report.Measure("a frame of the page", () => App.Step(STEP));
        MeasureWithFrame("with a tap", () => page.OnFleetShipClick(free[0]), "+2 ms");
        page.GetSelectedDeck().RemoveByHeroId(free[0].Ship!.Id, sort: false);
        MeasureWithFrame("with a drop", () => page.AddToDeck(free[Time.frame % 2], 0), "+8 ms");
        MeasureWithFrame("with the labels of two cards written bare", () =>
            Array.ForEach(labels, label => label.text = Figures.Grouped(Time.frame % 2)));
        page.Hide(Window.WindowMode.NotAnimated);

        void Show()
        {
            page.InitCampaign_Mission(mission, MissionDifficulty.Normal);
            page.Show(Window.WindowMode.NotAnimated);
        }

        void Open()
        {
            Show();
            App.Step(STEP);
        }

        void MeasureWithFrame(string what, Action change, string budget = "") => report.Measure(what, () =>
        {
            change();
            App.Step(STEP);
        }, budget);
    }
}
