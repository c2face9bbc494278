namespace Bench;

/// <summary>
/// What the game's layer adds to the engine's: forms, the label, and a list that recycles its rows beside one that makes them all.
/// </summary>
public sealed class WindowBench : IBenchmark
{
    private const int FORMS = 500, ROWS = 5000;
    private const float STEP = 1 / 60f, SCROLL_STEP = 20;

    private const string ROW = """
        <sprite sprite="kit/row" w="800" h="96" is="{0}" {1}>
          <row inset="0" pad="20 8" gap="16">
            <sprite sprite="icons/gold" size="48"/>
            <label is="UILabel" text="Captain" w="fill" lines="1"/>
            <label is="UILabel" text="48,200" w="200" lines="1"/>
          </row>
        </sprite>
        """;

    public string Name => "Windows";

    public void Run(Report report)
    {
        TypeCatalog.Add(typeof(WindowBench).Assembly);
        GameContent.Load();
        for (TaskBase loading = new LoadUITask().Run(); !loading.HasFinished;)
            App.Step(STEP);

        IdleForms(report);
        Labels(report);
        Lists(report);
        report.Measure("a dialog opens, is drawn and closes", () =>
        {
            UICore.Instance.ShowWindow<DialogWindow>(dialog => dialog.Text = $"Leave battle {Time.frame}?");
            App.Step(STEP);
            UICore.Instance.HideAllWindows();
        }, "16 ms");
    }

    private static SceneObject Show(string xml) => EngineObject.Clone(Templates.FromXml(xml), UICore.Instance.ParentOfWindows.transform);

    private static void IdleForms(Report report)
    {
        report.Measure("an empty frame", () => App.Step(STEP));
        SceneObject forms = Show($"<object><object is='Form' repeat='{FORMS}'/></object>");
        report.Measure($"with {FORMS} idle forms", () => App.Step(STEP), "+0.1 ms, 0 B");
        EngineObject.DestroyNow(forms);
    }

    private static void Labels(Report report)
    {
        foreach ((string kind, string coin) in ((string, string)[])[(nameof(Label), ""), (nameof(UILabel), ""),
            (nameof(UILabel), "[Symbol_Gold]")])
        {
            SceneObject sheet = Show($"<box><label is='{kind}' w='300'/></box>");
            Label label = sheet.InChildren<Label>()!;
            string[] texts = [$"Salvage of [38D6FF]Thin Harbour[-]: {coin}120", $"Repairs: {coin}48,200"];
            report.Measure($"a frame with a new text in a {kind}{(coin.Length > 0 ? ", with a symbol" : "")}", () =>
            {
                label.text = texts[Time.frame % 2];
                App.Step(STEP);
            });
            EngineObject.DestroyNow(sheet);
        }
    }

    private static void Lists(Report report)
    {
        SceneObject recycling = Show(ListOf("is='RankingList' free='true' _scrollView='#self'", nameof(RankingRow), "field='_node'"));
        RankingList list = recycling.InChildren<RankingList>()!;
        list.AddData(Enumerable.Range(0, ROWS).Select(place => new ScrollableItemData<int>(place)));
        list.UpdateList();
        Scroll(report, recycling, "recycled", "0.5 ms");
        Scroll(report, Show(ListOf("gap='16'", nameof(Form), $"repeat='{ROWS / 10}'")), "all made, a tenth as many");

        static string ListOf(string attributes, string rowClass, string rowAttributes) =>
            $"<box><scroll w='800' h='900' {attributes}>{ROW.Replace("{0}", rowClass).Replace("{1}", rowAttributes)}</scroll></box>";
    }

    private static void Scroll(Report report, SceneObject sheet, string how, string budget = "")
    {
        ScrollView view = sheet.InChildren<ScrollView>()!;
        App.Step(STEP);
        report.Measure($"scrolling {ROWS:N0} rows, {how}", () =>
        {
            if (view.amount.y >= 1)
                view.SetVertical(0);
            view.MoveBy(Vector3.up * SCROLL_STEP);
            App.Step(STEP);
        }, budget);
        report.Row("its row objects", $"{view.All<Form>(inactive: true).Count(form => form is not RankingList)}");
        EngineObject.DestroyNow(sheet);
    }

    private sealed class RankingList : ScrollableList<ScrollableItemData<int>, RankingRow>;

    private sealed class RankingRow : ScrollableListNode<ScrollableItemData<int>>
    {
        private static readonly string[] s_names = [.. Enumerable.Range(0, ROWS).Select(place => $"Captain {place}")];

        public override void SetContent(ScrollableItemData<int> data) => InChildren<Label>()!.text = s_names[data.Data];
    }
}
